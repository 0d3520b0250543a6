/*
 * Shows the overlay's shadow and skip button and shuts touches out around one rectangle. The
 * constructor takes the parts from a prefab and leaves them switched off. SetGroup notes what
 * fades along, then FadeIn and FadeOut drive shadow and group through ChangeAlpha, with the button
 * sliding in the same tween. HideFast stops the tween and empties the group.
 */
#include "tutorials/TutorialView.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Camera.h"
#include "foundation/resources/Res.h"
#include "interface/MobileAdaptationScreen.h"
#include "interface/buttons/YarButton.h"

namespace Games {

using Engine::Rect, Engine::Vec2;

static constexpr Vec2 SkipButtonHiddenPos{0, -180}, SkipButtonVisiblePos{0, 0};

TutorialView::TutorialView() : object(Res::Prefabs->Instantiate("Tutorial")) {
    shadow = object->Need<Engine::SpriteRenderer>("Shadow");
    // Kept before it is set to 0, as the prefab's value is the full strength that ChangeAlpha
    // scales.
    shadowAlpha = shadow->GetAlpha();
    shadow->SetAlpha(0);
    const Engine::SceneObject* canvas = object->Need("Canvas");
    for (int i = 0; i < 4; i++) panels[i] = canvas->Need("PointerLockPanel " + std::to_string(i + 1))->GetRect();
    skipPanel = canvas->Need("SkipButtonPanel")->GetRect();
    auto* button = skipPanel->GetObject().Need<YarButton>("SkipButton");
    button->SetText(Game::Texts->Get("TutorialSkipButtonLabel"));
    button->OnClickListeners.Add(this, &TutorialView::OnSkipClick);
    skipPanel->SetAnchoredPosition(SkipButtonHiddenPos);
    SetActive(false);
}

TutorialView::~TutorialView() {
    if (object) object->Destroy();
}

void TutorialView::SetActive(bool on) {
    object->SetActive(on);
    if (on) Fit();
}

void TutorialView::Fit() {
    const Rect view = Engine::Camera::GetView();
    // With a sprite size of 200 by 100 the picture is 2 by 1, and a view of 16 by 9 needs a scale
    // of 8 by 9.
    const Vec2 picture = shadow->GetSprite() ? shadow->GetSprite()->size / 100 : Vec2(1, 1);
    shadow->GetTransform().SetPosition(view.Center());
    shadow->GetTransform().SetLocalScale({view.width / picture.x, view.height / picture.y, 1});
}

// ---- Fading

void TutorialView::SetGroup(std::vector<ITransparent*> children) {
    // The present transparency counts as full, so call this while the children are not faded. The
    // pointers are not owned and must stay valid until the group is replaced or cleared.
    group.clear();
    for (ITransparent* child : children) group.push_back({child, child->GetTransparency()});
}

void TutorialView::ChangeAlpha(float alpha) {
    shadow->SetAlpha(alpha * shadowAlpha);
    // A child noted at 0.8 gets 0.4 halfway through.
    for (const Fading& f : group) f.child->SetTransparency(alpha * f.alpha);
}

void TutorialView::FadeIn(bool showSkipButton, float duration) {
    tween.Reset();
    tween->FromTo(Engine::Call<void(float)>(this, &TutorialView::ChangeAlpha), 0, 1, duration);
    MoveSkipButton(showSkipButton, duration);
}

void TutorialView::FadeOut(float duration) {
    tween.Reset();
    tween->FromTo(Engine::Call<void(float)>(this, &TutorialView::ChangeAlpha), 1, 0, duration);
    MoveSkipButton(false, duration);
}

void TutorialView::MoveSkipButton(bool show, float duration) {
    // Does nothing when the button is already headed there. Callers reset the tween first, as the
    // slide is added to it.
    if (std::exchange(skipVisible, show) == show) return;
    auto move = [this](Vec2 to) { skipPanel->SetAnchoredPosition(to); };
    const Vec2 from = show ? SkipButtonHiddenPos : SkipButtonVisiblePos,
               to = show ? SkipButtonVisiblePos : SkipButtonHiddenPos;
    tween->FromTo(Engine::Call<void(Vec2)>(move), from, to, duration).SetEase(EaseType::SineOut);
}

void TutorialView::HideFast() {
    tween.Reset();
    // Emptied first, so that ChangeAlpha touches the shadow alone and no child.
    group.clear();
    ChangeAlpha(0);
    skipPanel->SetAnchoredPosition(SkipButtonHiddenPos);
    skipVisible = false;
    SetActive(false);
}

// ---- Touches

bool TutorialView::IsOverSkipButton(Vec2 p) const {
    // False as soon as the button begins to leave, true while it still slides in.
    if (!skipVisible) return false;
    const Rect& rect = skipPanel->GetRect();
    return rect.Contains(skipPanel->InverseTransformPoint(MobileAdaptationScreen::UIPosToWorld(p)));
}

void TutorialView::SetOpening(const Rect& opening) {
    const Vec2 size = MobileAdaptationScreen::Canvas()->GetSize(), half = size / 2;
    Rect open = opening.Intersect({-half.x, -half.y, size.x, size.y});
    if (open.width <= 0 || open.height <= 0) open = {half.x, -half.y, 0, size.y};  // the left one covers all
    // Insets from the canvas edges; right and top are negated because offsets from the upper right
    // corner point inwards when negative.
    auto dock = [&](int panel, float left, float bottom, float right, float top) {
        panels[panel]->SetAnchors({0, 0}, {1, 1});
        panels[panel]->SetOffsets({left, bottom}, {-right, -top});
    };
    // On a canvas of 1000 by 600, an opening at -100, -50 of 200 by 100 gives left and right 400,
    // below and above 250. Panel 0 then ends 600 short of the right edge and so covers the left
    // 400.
    const float left = open.x + half.x, right = half.x - open.Right(), below = open.y + half.y,
                above = half.y - open.Top();
    dock(0, 0, 0, size.x - left, 0);
    dock(1, size.x - right, 0, 0, 0);
    dock(2, 0, 0, 0, size.y - below);
    dock(3, 0, size.y - above, 0, 0);
}

}  // namespace Games
