#include "engine/Renderer.h"
#include "engine/DrawList.h"
#include "engine/Fields.h"

namespace Engine {

void Renderer::SetColor(Color to) { color = to; }
void Renderer::SetHighlight(float to) { look.highlight = to; }
void Renderer::SetGrayscale(float to) { look.grayscale = to; }
void Renderer::SetGrayWeights(Vec3 to) { look.grayWeights = to; }
void Renderer::SetShine(float to) { look.shine = to; }

void Renderer::Enabled() { DrawList::Add(this); }
void Renderer::Disabled() { DrawList::Remove(this); }

void Renderer::Describe(Fields& f) {
    f("Color", color)("Layer", layer)("Order", order)("Masked", masked)("CutOut", cutOut);
    f("Highlight", look.highlight)("Grayscale", look.grayscale)("Shine", look.shine);
}

}  // namespace Engine
