#pragma once
#include "foundation/clips/AnimUnity.h"
#include "match3/board/M3View.h"
#include <optional>

namespace Games {

/// A view driven by an animator: the template's child "Anim".
class AnimView : public M3View {
public:
    std::optional<AnimUnity> Anim;

    void CreateSceneObject() override {
        M3View::CreateSceneObject();
        if (Engine::SceneObject* anim = SceneObject->Find("Anim")) Anim.emplace(anim);
    }
};

}  // namespace Games
