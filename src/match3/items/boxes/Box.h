#pragma once
#include "match3/items/boxes/BoxBase.h"

namespace Games {

/// A crate of up to five layers.
class Box final : public BoxBase {
public:
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    void OnLayerBroken();
};

}  // namespace Games
