#pragma once
#include "engine/Math.h"

namespace Games {

class M3View;
class YarTween;

/// The flight of something that is thrown into a cell: up to an apex at half time, then down.
class ThrowArc {
public:
    /// Local positions; the view keeps the depth of the start.
    static void Fly(YarTween* tween, M3View* view, Engine::Vec3 from, Engine::Vec3 to, float duration);
};

}  // namespace Games
