#include "engine/Batch.h"

namespace Engine {

void Batch::Sprite(const Engine::Sprite&, const Affine&, const Paint&) {}
void Batch::Sprite(const Engine::Sprite&, const Affine&, const Rect&, DrawMode, float, const Paint&) {}
void Batch::Quad(const Texture*, const Affine&, const Rect&, const Rect&, const Paint&) {}
void Batch::Quad(const Texture*, const Vec2 (&)[4], const Rect&, const Paint&) {}
void Batch::Mesh(const Texture*, std::span<const Point>, std::span<const std::uint16_t>, const Paint&) {}

}  // namespace Engine
