#pragma once
#include "match3/items/boxes/BoxBase.h"

namespace Games {

/// A strongbox of up to three layers. It can't be tapped while one breaks.
class BoxSuper final : public BoxBase {
public:
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    void ShowPower();
    void OnLayerBroken();
};

}  // namespace Games
