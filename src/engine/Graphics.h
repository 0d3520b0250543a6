#pragma once
#include "engine/Picture.h"

namespace Engine {

class Texture;

/// The graphics card. Everything is drawn into a picture of its own first, so that it is the same with and without a display.
class Graphics {
public:
    static void Forget(Texture& texture);
};

}  // namespace Engine
