/*
 * Passes the glow, greyness and grey weights held in a component on to a graphic. The static call
 * takes the setter on the graphic's own object and does nothing if there is none.
 */
#include "interface/buttons/GrayscaleSetter.h"
#include "engine/Fields.h"

namespace Games {

static Engine::Registered<GrayscaleSetter> registered("GrayscaleSetter");

void GrayscaleSetter::Apply(Engine::Renderer* to) const {
    if (!to) return;
    to->SetHighlight(HighlightPower);
    to->SetGrayscale(GrayscalePower);
    // The default weights add up to 1: .21 + .72 + .07.
    to->SetGrayWeights({RPower, GPower, BPower});
}
void GrayscaleSetter::ApplyWithReplacingMaterial(Engine::Renderer* to) {
    if (auto* setter = to->GetObject().Get<GrayscaleSetter>()) setter->Apply(to);
}
void GrayscaleSetter::Describe(Engine::Fields& f) {
    f("HighlightPower", HighlightPower)("GrayscalePower", GrayscalePower);
    f("RPower", RPower)("GPower", GPower)("BPower", BPower);
}

}  // namespace Games
