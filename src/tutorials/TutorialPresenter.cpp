#include "tutorials/TutorialPresenter.h"
#include "engine/Camera.h"
#include "engine/Input.h"
#include "interface/MobileAdaptationScreen.h"

namespace Games {

TutorialPresenter::TutorialPresenter() = default;
TutorialPresenter::~TutorialPresenter() {
    Reset();
    Mouse.Unlock();
}

void TutorialPresenter::SetSettings(const TutorialSettings& settings) {
    Reset();
    Settings = &settings;
    View.SetActive(true);
    for (const TutorialAreaSettings& area : settings.Areas)
        for (const TutorialAreaSettings& part : AreaPresenter::Spread(area))
            if (part.Type != AreaType::Unknown)
                Areas.push_back(std::make_unique<AreaPresenter>(View.Container(), part));
    Characters.SetData(View.Container(), settings.Characters, settings.Steps);
}

void TutorialPresenter::Reset() {
    View.SetGroup({});
    Areas.clear();
    Characters.Clear();
}

void TutorialPresenter::Follow() {
    // A level fits its camera to a new screen when it hears of it, which may be later than others do.
    if (std::exchange(Seen, Engine::Camera::GetView()) != Engine::Camera::GetView()) OnScreenChange();
    bool moved = false;
    for (const auto& area : Areas)
        if (area->HasMoved()) area->Reposition(), moved = true;
    if (moved) UpdateBlocks();
}

bool TutorialPresenter::HasLostTarget() const {
    return std::any_of(Areas.begin(), Areas.end(), [](const auto& area) { return area->HasLostTarget(); });
}

void TutorialPresenter::OnScreenChange() {
    if (!Settings || Areas.empty()) return;
    View.Fit();
    for (const auto& area : Areas) area->Reposition();
    Characters.Reposition();
    UpdateBlocks();
}

// ---- Coming and going

Engine::Async<> TutorialPresenter::Show() {
    Mouse.Lock();
    View.SetActive(true);
    std::vector<ITransparent*> fading;
    for (const auto& area : Areas) area->AddTransparent(fading);
    Characters.AddTransparent(fading);
    View.SetGroup(std::move(fading));
    UpdateBlocks();

    Fading = true;
    View.FadeIn(Settings->CanBeSkipped, ShowDuration);
    Characters.FadeIn(ShowDuration);
    Tween.Reset({this, &TutorialPresenter::OnFaded});
    Tween->Wait(ShowDuration);
    while (Fading) co_await Engine::NextFrame();

    BubbleScaling = true;
    Characters.ShowBubble({this, &TutorialPresenter::OnBubbleScaled});
    Mouse.Unlock();
}

Engine::Async<> TutorialPresenter::Hide() {
    BubbleScaling = Fading = true;
    Characters.HideBubble({this, &TutorialPresenter::OnBubbleScaled});
    // The touch that has ended it may still have to end on a button: a lock now would swallow that.
    if (Engine::Input::GetTouches().empty()) Mouse.Lock();

    View.FadeOut(HideDuration);
    Characters.FadeOut(HideDuration);
    Tween.Reset({this, &TutorialPresenter::OnFaded});
    Tween->Wait(HideDuration);
    while (Fading || BubbleScaling) co_await Engine::NextFrame();
    View.SetActive(false);
    Mouse.Unlock();
}

void TutorialPresenter::HideFast() {
    Tween.Reset();
    Reset();
    View.HideFast();
    Fading = BubbleScaling = false;
    Mouse.Unlock();
}

// ---- Touches

void TutorialPresenter::OnActiveAreaClick() {
    if (AreStepsCompleted() || BubbleScaling) return;
    BubbleScaling = true;
    Characters.HideBubble({this, &TutorialPresenter::OnBubbleHidden});
}

void TutorialPresenter::OnBubbleHidden() {
    Characters.NextStep();
    Characters.ShowBubble({this, &TutorialPresenter::OnBubbleScaled});
}

bool TutorialPresenter::IsPointInActiveAreas(Engine::Vec2 screenPoint) const {
    const Engine::Vec2 point = GameCoords::ScreenToCanvas(screenPoint);
    if (Settings->CanBeSkipped && View.IsOverSkipButton(point)) return false;
    if (Settings->EndCondition == EndCondition::OnClickAnywhere) return true;
    bool any = false;
    for (const auto& area : Areas) {
        if (!area->IsActive()) continue;
        if (area->IsPointInArea(point)) return true;
        any = true;
    }
    return !any;
}

bool TutorialPresenter::IsCellInActiveArea(int col, int row) const {
    // Any match will do where none is pointed at.
    if (Settings && Settings->EndCondition == EndCondition::OnMatch && Areas.empty()) return true;
    return std::ranges::any_of(Areas, [&](const auto& area) { return area->IsActive() && area->HasCell(col, row); });
}

void TutorialPresenter::UpdateBlocks() {
    Engine::Rect opening;
    for (const auto& area : Areas)
        if (area->IsActive()) opening = area->GetRect();
    View.SetOpening(opening);
}

}  // namespace Games
