#include "engine/Graphics.h"
#include "engine/Texture.h"

namespace Engine {

void Graphics::Forget(Texture&) {}

}  // namespace Engine
