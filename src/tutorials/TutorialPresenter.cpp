#include "tutorials/TutorialPresenter.h"
#include "engine/Camera.h"
#include "engine/Input.h"
#include "interface/MobileAdaptationScreen.h"

namespace Games {

TutorialPresenter::TutorialPresenter() = default;
TutorialPresenter::~TutorialPresenter() {
    Reset();
    mouse.Unlock();
}

void TutorialPresenter::SetSettings(const TutorialSettings& settings) {
    Reset();
    this->settings = &settings;
    seen = Engine::Camera::GetView();
    view.SetActive(true);
    for (const TutorialAreaSettings& area : settings.Areas)
        for (const TutorialAreaSettings& part : AreaPresenter::Spread(area))
            if (part.Type != AreaType::Unknown)
                areas.push_back(std::make_unique<AreaPresenter>(view.Container(), part));
    characters.SetData(view.Container(), settings.Characters, settings.Steps);
}

void TutorialPresenter::Reset() {
    view.SetGroup({});
    areas.clear();
    characters.Clear();
}

void TutorialPresenter::Follow() {
    // A level fits its camera to a new screen when it hears of it, which may be later than others do.
    const bool changed = std::exchange(seen, Engine::Camera::GetView()) != Engine::Camera::GetView();
    if (changed) {
        view.Fit();
        characters.Reposition();
    }
    bool moved = changed;
    for (const auto& area : areas)
        if (changed || area->HasMoved()) area->Reposition(), moved = true;
    if (moved) UpdateBlocks();
}

bool TutorialPresenter::HasLostTarget() const {
    return std::ranges::any_of(areas, [](const auto& area) { return area->HasLostTarget(); });
}

// ---- Coming and going

Engine::Async<> TutorialPresenter::Show() {
    mouse.Lock();
    view.SetActive(true);
    std::vector<ITransparent*> fading;
    for (const auto& area : areas) area->AddTransparent(fading);
    characters.AddTransparent(fading);
    view.SetGroup(std::move(fading));
    UpdateBlocks();

    this->fading = true;
    view.FadeIn(settings->CanBeSkipped, ShowDuration);
    characters.FadeIn(ShowDuration);
    tween.Reset({this, &TutorialPresenter::OnFaded});
    tween->Wait(ShowDuration);
    while (this->fading) co_await Engine::NextFrame();

    bubbleScaling = true;
    characters.ShowBubble({this, &TutorialPresenter::OnBubbleScaled});
    // A touch meant for what was there before would take the words away unread.
    while (bubbleScaling) co_await Engine::NextFrame();
    mouse.Unlock();
}

Engine::Async<> TutorialPresenter::Hide(bool blasts) {
    fading = true;
    for (const auto& area : areas) area->StopPointing();
    const bool opens =
        std::ranges::any_of(areas, [](const auto& area) { return area->IsActive() && area->HasTarget(); });
    // Neither a blast nor what a lit button opens waits under the dark: the bubble shrinks with the one who speaks.
    if (!blasts && !opens) {
        bubbleScaling = true;
        characters.HideBubble({this, &TutorialPresenter::OnBubbleScaled});
        while (bubbleScaling) co_await NextFrameOfHiding();
    }

    view.FadeOut(HideDuration);
    characters.FadeOut(HideDuration);
    tween.Reset({this, &TutorialPresenter::OnFaded});
    tween->Wait(HideDuration);
    while (fading) co_await NextFrameOfHiding();
    view.SetActive(false);
    mouse.Unlock();
}

Engine::Async<> TutorialPresenter::NextFrameOfHiding() {
    co_await Engine::NextFrame();
    // The touch that has ended it may still have to end on a button: a lock before that would swallow it.
    if (!Engine::Input::FindTouch(0)) mouse.Lock();
}

void TutorialPresenter::HideFast() {
    tween.Reset();
    Reset();
    view.HideFast();
    fading = bubbleScaling = false;
    mouse.Unlock();
}

// ---- Touches

void TutorialPresenter::OnActiveAreaClick() {
    if (AreStepsCompleted()) return;
    bubbleScaling = true;
    characters.HideBubble({this, &TutorialPresenter::OnBubbleHidden});
}

void TutorialPresenter::OnBubbleHidden() {
    characters.NextStep();
    characters.ShowBubble({this, &TutorialPresenter::OnBubbleScaled});
}

bool TutorialPresenter::IsPointInActiveAreas(Engine::Vec2 screenPoint) const {
    const Engine::Vec2 point = GameCoords::ScreenToCanvas(screenPoint);
    if (settings->CanBeSkipped && view.IsOverSkipButton(point)) return false;
    if (settings->EndCondition == EndCondition::OnClickAnywhere) return true;
    bool any = false;
    for (const auto& area : areas) {
        if (!area->IsActive()) continue;
        if (area->IsPointInArea(point)) return true;
        any = true;
    }
    return !any;
}

bool TutorialPresenter::IsCellInActiveArea(int col, int row) const {
    // Any match will do where none is pointed at. While the next lesson waits for the board, the last one's areas are
    // gone, and no cell is free.
    if (settings && settings->EndCondition == EndCondition::OnMatch && settings->Areas.empty()) return true;
    return std::ranges::any_of(areas, [&](const auto& area) { return area->IsActive() && area->HasCell(col, row); });
}

void TutorialPresenter::UpdateBlocks() {
    Engine::Rect opening;
    for (const auto& area : areas)
        if (area->IsActive()) opening = area->GetRect();
    view.SetOpening(opening);
}

}  // namespace Games
