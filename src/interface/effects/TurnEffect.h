#pragma once
#include "engine/Component.h"

namespace Games {

/// Turns its object without end: in the picture's plane, or over like a coin.
class TurnEffect : public Engine::Component {
public:
    float Speed = 20;  // degrees a second
    bool Flips = false;
    void Describe(Engine::Fields& f) override;

protected:
    void Enabled() override;
    void Update() override;

private:
    float angle = 0;
};

}  // namespace Games
