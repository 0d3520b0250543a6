#pragma once
#include "engine/Animator.h"
#include "engine/SceneObject.h"
#include "foundation/clips/Anim.h"

namespace Games {

/// Plays a figure whose slots are the children of an animator: each slot shows one sprite.
class AnimSpine final : public Anim {
public:
    explicit AnimSpine(Engine::SceneObject* object);
    explicit AnimSpine(Engine::Transform* transform) : AnimSpine(&transform->GetObject()) {}

    Tic& Play(std::string_view animation, Engine::Call<void()> onComplete);
    Tic& Play(std::string_view animation, float duration, Engine::Call<void()> onComplete);
    /// Puts another picture into a slot; false when there is no such slot or picture.
    bool SetAttachment(std::string_view slot, std::string_view attachmentName);
    bool SetAttachment(std::string_view slot, const Engine::Sprite* sprite);
    /// The slots keep their order among themselves.
    void SetSortingOrder(int sortingOrder);

protected:
    void Redraw(float progress) override;

private:
    Engine::Ref<Engine::Animator> skeleton;
    int order = 0;
};

}  // namespace Games
