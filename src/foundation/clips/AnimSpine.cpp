#include "foundation/clips/AnimSpine.h"

namespace Games {

AnimSpine::AnimSpine(Engine::SceneObject* object) : skeleton(object ? object->Get<Engine::Animator>() : nullptr) {}

Tic& AnimSpine::Play(std::string_view animation, Engine::Call<void()> onComplete) {
    return Play(animation, skeleton ? skeleton->GetLength(animation) : 0, std::move(onComplete));
}
Tic& AnimSpine::Play(std::string_view animation, float duration, Engine::Call<void()> onComplete) {
    if (skeleton) skeleton->Play(animation);
    return Start(0, 1, duration, std::move(onComplete));
}

bool AnimSpine::SetAttachment(std::string_view slot, std::string_view attachmentName) {
    return SetAttachment(slot, Engine::Sprites::Find(attachmentName));
}
bool AnimSpine::SetAttachment(std::string_view slot, const Engine::Sprite* sprite) {
    Engine::SceneObject* found = skeleton && sprite ? skeleton->GetObject().FindDeep(slot) : nullptr;
    auto* renderer = found ? found->Get<Engine::SpriteRenderer>() : nullptr;
    if (renderer) renderer->SetSprite(sprite);
    return renderer;
}

void AnimSpine::SetSortingOrder(int sortingOrder) {
    int moved = sortingOrder - std::exchange(order, sortingOrder);
    if (skeleton)
        skeleton->GetObject().Each<Engine::Renderer>(
            [moved](Engine::Renderer& r) { r.SetOrder(r.GetOrder() + moved); });
}

void AnimSpine::Redraw(float progress) {
    if (skeleton) skeleton->SetProgress(progress);
}

}  // namespace Games
