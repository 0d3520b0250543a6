#include "interface/blackscreen/BlackScreen.h"
#include "foundation/display/SpritesUtils.h"
#include "foundation/utils/Slab.h"

namespace Games {

static Slab<BlackScreen, 4> pool;

BlackScreen* BlackScreen::Create() { return pool.Take(); }

void BlackScreen::Made() {
    Interactive = sceneObject->Get<InteractiveObject>();
    SpriteRenderer = sceneObject->Get<Engine::SpriteRenderer>();
}

void BlackScreen::Hide(float duration, float delay, Engine::Call<void()> callback) {
    Listen(false);
    DarkScreen::Hide(duration, delay, std::move(callback));
}

void BlackScreen::Kill() {
    Listen(false);
    Stop();
    Color = ColorDef;
    OnClickListeners.Clear();
    pool.Give(this);
}

void BlackScreen::Listen(bool on) {
    if (listening == on) return;
    listening = on;
    if (!Interactive) return;
    if (on) Interactive->OnClickListeners.Add(this, &BlackScreen::OnClick);
    else Interactive->OnClickListeners.Remove(this, &BlackScreen::OnClick);
}

void BlackScreen::SetAlpha(float to) {
    DarkScreen::SetAlpha(to);
    if (Image && SpriteRenderer) SpriteRenderer->SetColor(Image->GetColor());
}

void BlackScreen::SetSpriteRenderer(bool on) {
    if (!Image || !SpriteRenderer) return;
    Image->SetEnabled(!on);
    SpriteRenderer->SetEnabled(on);
    if (!on) return sceneObject->GetTransform().SetLocalScale(1);
    SpritesUtils::StretchFullScreen(SpriteRenderer.Get());
    SpriteRenderer->SetSize({1, 1});
}

}  // namespace Games
