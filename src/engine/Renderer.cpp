#include "engine/Renderer.h"
#include "engine/DrawList.h"
#include "engine/Fields.h"
#include "engine/Material.h"

namespace Engine {

void Renderer::SetColor(Color to) { color = to; }
void Renderer::SetHighlight(float to) { look.highlight = to; }
void Renderer::SetGrayscale(float to) { look.grayscale = to; }
void Renderer::SetGrayWeights(Vec3 to) { look.grayWeights = to; }
void Renderer::SetShine(float to) { look.shine = to; }
void Renderer::SetDisplacement(float to) { look.displacement = to; }
void Renderer::SetMaterial(const Material* to) {
    look.material = to && to->GetKind() != Material::Kind::Plain ? to : nullptr;
}
void Renderer::SetMaterial(std::string_view id) { SetMaterial(Material::Find(id)); }

void Renderer::Enabled() { DrawList::Add(this); }
void Renderer::Disabled() { DrawList::Remove(this); }

void Renderer::Describe(Fields& f) {
    f("Color", color)("Layer", layer)("Order", order)("Masked", masked)("CutOut", cutOut);
    f("Highlight", look.highlight)("Grayscale", look.grayscale)("Shine", look.shine);
    std::string material = look.material ? look.material->GetName() : "";
    f("Material", material);
    if (f.IsReading()) SetMaterial(material);
}

}  // namespace Engine
