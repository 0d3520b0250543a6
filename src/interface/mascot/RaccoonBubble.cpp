/*
 * Fills a fixed row of grey icons and scales the bubble around them open and shut. An icon's
 * active flag marks its place as taken; the count beside it only tells whether there is anything
 * to show. TryAppear relies on that count, and the end of a disappearance empties the row for the
 * next use.
 */
#include "interface/mascot/RaccoonBubble.h"
#include "core/Game.h"
#include "core/TextsManager.h"

namespace Games {

void RaccoonBubbleIcons::Init(Engine::SceneObject* places) {
    icons.clear();
    for (Engine::SceneObject* place : places->GetChildren()) {
        icons.emplace_back(place->Get<Engine::Image>());
        icons.back()->SetGrayscale(1);
    }
    Clear();
}
void RaccoonBubbleIcons::Clear() {
    length = 0;
    for (auto& icon : icons) icon->GetObject().SetActive(false);
}

Engine::Image* RaccoonBubbleIcons::FindFreeIcon() {
    for (auto& icon : icons)
        if (!icon->GetObject().IsActive()) return icon.Get();
    return nullptr;
}

void RaccoonBubbleIcons::Add(std::string_view sprite) {
    Engine::Image* icon = FindFreeIcon();
    if (!icon) return;
    icon->KeepsAspect = true;
    icon->SetSprite(sprite);
    icon->SetNativeSize();
    icon->SetEnabled(true);
    icon->GetObject().SetActive(true);
    length++;
}
void RaccoonBubbleIcons::AddHatReward(const Reward&) {
    Engine::Image* icon = FindFreeIcon();
    if (!icon) return;
    // The active object takes the place while the disabled image draws nothing, so Length counts
    // it and TryAppear can open for a hat alone.
    icon->SetEnabled(false);
    icon->GetObject().SetActive(true);
    length++;
}

void RaccoonBubble::Init(Engine::SceneObject* to) {
    if (!to) return;
    view = to;
    view->SetActive(false);
    to->Need<Engine::Text>("Text")->SetText(Game::Texts->Get("RaccoonPanel_HatLosing"));
    Icons.Init(to->Find("Icons"));
}

bool RaccoonBubble::TryAppear() {
    if (Showing() || Icons.Length() == 0) return false;
    Appear();
    return true;
}
void RaccoonBubble::Appear() {
    if (!view) return;
    view->SetActive(true);
    view->GetTransform().SetLocalScale({0, 0, 1});
    tween.Reset([this] { tween.Kill(); });
    tween->Scale(view, 0, 1, AppearDuration).SetEase(EaseType::BackOut);
}
void RaccoonBubble::Disappear() {
    if (!Showing()) return;
    // The row is emptied when the shrinking ends, not before, so the icons stay in view until
    // then. Showing stays true meanwhile, and TryAppear refuses.
    tween.Reset({this, &RaccoonBubble::DisappearFast});
    tween->Scale(view, 0, DisappearDuration).SetEase(EaseType::QuadIn);
}
void RaccoonBubble::DisappearFast() {
    if (!Showing()) return;
    Icons.Clear();
    view->SetActive(false);
    tween.Kill();
}

}  // namespace Games
