#include "match3/items/fireflies/FireflyShadowView.h"
#include "match3/board/Field.h"
#include "match3/board/ShortName.h"

namespace Games {

void FireflyShadowView::Init(Engine::SceneObject* object, int number) {
    place = number;
    now = object->Get<Engine::SpriteRenderer>();
    before = object->Need<Engine::SpriteRenderer>("Tmp");
    Hide();
}

void FireflyShadowView::SetSprite(Engine::SpriteRenderer* renderer, int to) const {
    renderer->SetSprite(ShortName(to == 1 ? "m3_firefly_1_shadow_p%d" : "m3_firefly_shadow_p%d", place));
}

void FireflyShadowView::Hide() {
    now->SetEnabled(false);
    before->SetEnabled(false);
}

void FireflyShadowView::SetColor(int to) {
    color = to;
    SetSprite(now, color);
    switchAlpha = effectAlpha = 1;
    UpdateAlphas();
    now->SetEnabled(true);
}

void FireflyShadowView::SwitchColor(Field* field, int to, float delay) {
    const int old = std::exchange(color, to);
    if ((old == 1) == (to == 1) || !now->IsEnabled()) return;
    SetSprite(before, old);
    SetSprite(now, to);
    before->SetEnabled(true);
    switchAlpha = 0;
    UpdateAlphas();
    Fade(&FireflyShadowView::switchAlpha, 1, field->Settings.FireflyBasketShadowChangeDuration, delay);
}

void FireflyShadowView::PlayHideEffect(Field* field) {
    Fade(&FireflyShadowView::effectAlpha, 0, field->Settings.FireflyBasketShadowDisappearDuration, 0);
}

void FireflyShadowView::Fade(float FireflyShadowView::* alpha, float to, float duration, float delay) {
    tween.Reset();
    tween
        ->FromTo(
            [this, alpha](float value) {
                this->*alpha = value;
                UpdateAlphas();
            },
            this->*alpha, to, duration)
        .SetDelay(delay);
}

void FireflyShadowView::UpdateAlphas() {
    now->SetAlpha(switchAlpha * totalAlpha * effectAlpha);
    before->SetAlpha((1 - switchAlpha) * totalAlpha * effectAlpha);
}

void FireflyShadowView::SetDepth(int depth) {
    now->SetOrder(depth);
    before->SetOrder(depth);
}

void FireflyShadowView::SetAlpha(float alpha) {
    totalAlpha = alpha;
    if (now) UpdateAlphas();
}

void FireflyShadowView::Clear() {
    tween.Kill();
    switchAlpha = totalAlpha = effectAlpha = 1;
    if (now) Hide();
}

}  // namespace Games
