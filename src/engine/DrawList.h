#pragma once
#include "engine/Renderer.h"

namespace Engine {

/// All renderers that are switched on, brought into their order for each picture.
class DrawList {
public:
    static void Add(Renderer* renderer);
    static void Remove(Renderer* renderer);
    static void Add(SpriteMask* mask);
    static void Remove(SpriteMask* mask);
};

}  // namespace Engine
