#include "interface/blackscreen/BlackScreen.h"
#include "foundation/display/SpritesUtils.h"
#include "foundation/utils/Slab.h"

namespace Games {

static Slab<BlackScreen, 4> pool;

BlackScreen* BlackScreen::Create() { return pool.Take(); }

void BlackScreen::Made() {
    interactive = sceneObject->Get<InteractiveObject>();
    // A swipe wasn't meant for it.
    if (interactive) interactive->OnDragBegin.Add([this](const Engine::PointerEvent&) { interactive->ResetClick(); });
    spriteRenderer = sceneObject->Get<Engine::SpriteRenderer>();
}

void BlackScreen::Hide(float duration, float delay, Engine::Call<void()> callback) {
    Listen(false);
    DarkScreen::Hide(duration, delay, std::move(callback));
}

void BlackScreen::Kill() {
    Listen(false);
    Stop();
    if (auto* group = sceneObject ? sceneObject->Get<Engine::CanvasGroup>() : nullptr) group->SetAlpha(1);
    color = ColorDef;
    OnClickListeners.Clear();
    pool.Give(this);
}

void BlackScreen::Listen(bool on) {
    if (listening == on) return;
    listening = on;
    if (!interactive) return;
    if (on) interactive->OnClickListeners.Add(this, &BlackScreen::OnClick);
    else interactive->OnClickListeners.Remove(this, &BlackScreen::OnClick);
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
