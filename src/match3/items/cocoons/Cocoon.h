#pragma once
#include "match3/items/covers/ChipCover.h"

namespace Games {

/// Wraps a chip; cocoons spread while nobody hits them.
class Cocoon final : public ChipCover {
public:
    /// Grows over the cell's chip.
    void Create(Games::Cell* cell);

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

protected:
    void PlayBurst(Engine::Call<void()> onComplete) override;

private:
    void CreateComplete();
};

}  // namespace Games
