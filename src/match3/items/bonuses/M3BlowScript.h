#pragma once
#include "engine/Component.h"
#include "match3/board/Curve.h"

namespace Engine {
class SpriteRenderer;
}

namespace Games {

/// Lets the sprite of its object swell and fade along drawn curves, again and again while it is enabled; one with a
/// material that bends what lies behind does so by PropertyProgress. For view templates; the curves run over the part
/// of Duration that has passed.
class M3BlowScript : public Engine::Component {
public:
    float Duration = 1;
    Curve ScaleProgress, PropertyProgress, AlphaProgress;
    Engine::Vec3 ScalePower{1, 1, 1};
    float PropertyPower = 0;

    void Describe(Engine::Fields& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;

private:
    void Redraw();

    Engine::Ref<Engine::SpriteRenderer> renderer;
    float elapsedTime = 0;
};

}  // namespace Games
