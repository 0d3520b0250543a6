#pragma once
#include "engine/Component.h"

namespace Games {

/// Turns its object without end.
class TurnEffect : public Engine::Component {
public:
    float Speed = 20;  // degrees a second
    void Describe(Engine::Fields& f) override;

protected:
    void Update() override;

private:
    float angle = 0;
};

}  // namespace Games
