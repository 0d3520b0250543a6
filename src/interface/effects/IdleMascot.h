#pragma once
#include "engine/Component.h"
#include "engine/Math.h"
#include <string>

namespace Engine {
class Image;
}

namespace Games {

/// Keeps the picture of a character alive: it rises from behind an edge when it is shown, then breathes and blinks. Its
/// picture NAME needs a second one, NAME_blink.
class IdleMascot : public Engine::Component {
public:
    float Rise = 260;  // pixels that it comes from below
    float RiseDelay = .1f;
    float Hops = 0;  // pixels that it jumps for joy

    void Describe(Engine::Fields& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    void Blink(bool closed);
    Engine::Ref<Engine::Image> image;
    std::string open;
    Engine::Vec2 place;  // from its anchor: the screen may get another size meanwhile
    float time = 0, nextBlink = 0;
    bool closed = false;
};

}  // namespace Games
