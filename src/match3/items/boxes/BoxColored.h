#pragma once
#include "match3/items/boxes/BoxBase.h"

namespace Games {

class BoxColoredView;

/// A crate that only matches of its own colour, and whatever has none, can break.
class BoxColored final : public BoxBase {
public:
    void SetColor(int color) override;
    void SetPower(int power) override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    BoxColoredView* ColoredView() const;
};

}  // namespace Games
