#pragma once
#include "engine/Canvas.h"

namespace Games {

/// Lets a graphic turn grey and glow with the button that it is part of.
class GrayscaleSetter : public Engine::Component {
public:
    float HighlightPower = 0, GrayscalePower = 1;
    /// How bright each colour is as grey.
    float RPower = .21f, GPower = .72f, BPower = .07f;

    void Apply(Engine::Renderer* to) const;
    /// Gives a graphic the look that its own setter holds.
    static void ApplyWithReplacingMaterial(Engine::Renderer* to);
    void Describe(Engine::Fields& f) override;
};

}  // namespace Games
