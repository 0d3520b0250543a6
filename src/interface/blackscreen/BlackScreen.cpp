#include "interface/blackscreen/BlackScreen.h"
#include "foundation/display/SpritesUtils.h"
#include "foundation/utils/Slab.h"

namespace Games {

static Slab<BlackScreen, 4> pool;

BlackScreen* BlackScreen::Create() { return pool.Take(); }

void BlackScreen::Made() {
    spriteRenderer = sceneObject->Get<Engine::SpriteRenderer>();
    auto* interactive = sceneObject->Get<InteractiveObject>();
    if (!interactive) return;
    interactive->OnClickListeners.Add(this, &BlackScreen::OnClick);
    // A swipe wasn't meant for it.
    interactive->OnDragBegin.Add([interactive](const Engine::PointerEvent&) { interactive->ResetClick(); });
}

void BlackScreen::Hide(float duration, float delay, Engine::Call<void()> callback) {
    shown = false;
    DarkScreen::Hide(duration, delay, std::move(callback));
}

void BlackScreen::Kill() {
    shown = false;
    Stop();
    if (auto* group = sceneObject ? sceneObject->Get<Engine::CanvasGroup>() : nullptr) group->SetAlpha(1);
    color = ColorDef;
    OnClickListeners.Clear();
    pool.Give(this);
}

void BlackScreen::SetAlpha(float to) {
    DarkScreen::SetAlpha(to);
    if (image && spriteRenderer) spriteRenderer->SetColor(image->GetColor());
}

void BlackScreen::SetSpriteRenderer(bool on) {
    if (!image || !spriteRenderer) return;
    image->SetEnabled(!on);
    spriteRenderer->SetEnabled(on);
    if (!on) return sceneObject->GetTransform().SetLocalScale(1);
    SpritesUtils::StretchFullScreen(spriteRenderer.Get());
    spriteRenderer->SetSize({1, 1});
}

}  // namespace Games
