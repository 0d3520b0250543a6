#pragma once
#include "engine/Text.h"

namespace Games {

/// Bends the text on its object along an arc. Set in templates.
class TmpCurved : public Engine::Component {
public:
    float Radius = 1200;
    float AngularOffset = -90;  // degrees of the text's middle; -90 arches it over a circle below
    float ArcKoeff = .05f;      // degrees of arc for a pixel of line
    void Describe(Engine::Fields& f) override;

protected:
    void Enabled() override { Update(); }
    void Update() override;

private:
    Engine::Ref<Engine::Text> tmp;
};

}  // namespace Games
