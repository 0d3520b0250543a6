#pragma once
#include "foundation/effects/YarViewEffects.h"

namespace Games {

/// Lets a part of a view spring up a moment after the view itself.
class ArriveEffect : public YarViewEffect {
public:
    float From = 0, Duration = .3f;

    void Reset() override;
    void Execute() override;
    void Describe(Engine::Fields& f) override;

    ArriveEffect() = default;
    ArriveEffect(const ArriveEffect& o) : YarViewEffect(o), From(o.From), Duration(o.Duration) {}
};

}  // namespace Games
