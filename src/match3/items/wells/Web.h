#pragma once
#include "match3/items/covers/ChipCover.h"

namespace Games {

/// Holds a chip in its place.
class Web final : public ChipCover {
public:
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;

protected:
    void PlayBurst(Engine::Call<void()> onComplete) override;
};

}  // namespace Games
