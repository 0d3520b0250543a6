#pragma once
#include "foundation/clips/AnimFrames.h"
#include "match3/board/M3View.h"
#include <optional>

namespace Games {

/// Plays the pictures of its child "Anim" once, then goes.
class AnimFramesView : public M3View {
public:
    std::optional<AnimFrames> Anim;

    void Play(Engine::SceneObject* parent, Engine::Vec3 position) {
        Draw(parent, position);
        Anim->Play({this, &AnimFramesView::Kill});
    }
    void Clear() override {
        if (Anim) Anim->Stop();
        M3View::Clear();
    }
    void CreateSceneObject() override {
        M3View::CreateSceneObject();
        Engine::SceneObject* anim = SceneObject->Find("Anim");
        Anim.emplace(anim ? anim->Get<AnimFramesSprites>() : nullptr);
    }
    void ApplyDepth(int to) override {
        for (auto* child : SceneObject->GetChildren())
            if (auto* renderer = child->Get<Engine::Renderer>()) renderer->SetOrder(to);
    }
};

}  // namespace Games
