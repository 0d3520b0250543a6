#pragma once
#include "engine/Fields.h"
#include "match3/board/Curve.h"

namespace Games {

/// How chips near a blast are pushed away. The curves run over the distance (0 at the centre, 1 at the radius), Offset
/// over time.
struct ChipDeformByBlowSettings {
    float Radius = 0;  // in cells
    Curve Delay, Duration, Strength, Offset;
    void Describe(Engine::Fields& f) {
        f("Radius", Radius)("Delay", Delay.Points)("Duration", Duration.Points);
        f("Strength", Strength.Points)("Offset", Offset.Points);
    }
};

}  // namespace Games
