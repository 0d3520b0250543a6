#include "events/mini_event/PickingRubiesPanel.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/PickingRubiesPopups.h"
#include "foundation/tweens/YarTween.h"
#include "locations/Homescreen.h"
#include "locations/LocationsManager.h"
#include "wealth/rewards/Reward.h"

namespace Games {

using Type = PickingRubiesPBActionType;

PickingRubiesPanel::PickingRubiesPanel() : Panel("PickingRubiesPanel") {
    SetHidingAlign(PanelHidingAlign::Top);
    ProgressBar.OnCompleteListeners.Add(this, &PickingRubiesPanel::OnProgressBarComplete);
    ProgressBar.OnTakeListeners.Add(this, &PickingRubiesPanel::OnRewardTaken);
    Display.OnOpenedListeners.Add(this, &PickingRubiesPanel::OnDisplayOpened);
    Display.OnClickListeners.Add(this, &PickingRubiesPanel::OnDisplayClick);
}
PickingRubiesPanel::~PickingRubiesPanel() {
    RemoveShowed(this);
    if (UpdatePBTween) std::exchange(UpdatePBTween, nullptr)->Kill();
    if (!Game::YarEvents) return;  // the game closes, the events have gone before
    Game::YarEvents->Storage.OnChangeListeners.Remove(this, &PickingRubiesPanel::OnEventsChange);
    Bind(nullptr);
}

std::vector<std::string> PickingRubiesPanel::GetIdsToLoad() {
    auto ids = Panel::GetIdsToLoad();
    for (std::string& id : PickingRubiesRewardView::GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}
void PickingRubiesPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    ProgressBar.CreateSceneObject(SceneObject()->Find("Image"));
    Timer.Init(SceneObject()->FindDeep("Timer")->Find("Text")->Get<Engine::Text>());
}

// ---- Comes and goes with the home screen's panels and with the event

void PickingRubiesPanel::Appear(float duration) {
    IsShowed = true;
    Game::YarEvents->Storage.OnChangeListeners.Add(this, &PickingRubiesPanel::OnEventsChange);
    Bind(Game::YarEvents->Storage.FindFirst<PickingRubies>());
    if (Event) SlideIn(duration);
    else SceneObject()->SetActive(false);
}
void PickingRubiesPanel::SlideIn(float duration) {
    AddShowed(this);
    SceneObject()->SetActive(true);
    Timer.Start(Event->EndTime());
    Panel::Appear(duration);
}
void PickingRubiesPanel::Disappear(float duration) {
    if (std::exchange(IsShowed, false)) Game::YarEvents->Storage.OnChangeListeners.Remove(this, &PickingRubiesPanel::OnEventsChange);
    Bind(nullptr);
    RemoveShowed(this);
    Timer.Stop();
    Panel::Disappear(duration);
}

void PickingRubiesPanel::OnEventsChange() {
    PickingRubies* running = Game::YarEvents->Storage.FindFirst<PickingRubies>();
    if (running == Event) return;
    Bind(running);
    if (Event) SlideIn(PanelsSettings::AppearDuration);
}
void PickingRubiesPanel::OnEventDestroy() {
    Bind(nullptr);
    RemoveShowed(this);
    Timer.Stop();
    if (MouseListening) {
        SetMouseListening(false);
        SetKeysListening(false);
    }
    Panel::Disappear(PanelsSettings::DisappearDuration);
}

void PickingRubiesPanel::Bind(PickingRubies* to) {
    if (PickingRubies* from = std::exchange(Event, to)) {
        from->OnDestroyListeners.Remove(this, &PickingRubiesPanel::OnEventDestroy);
        from->OnNumberOfCollectChangeListeners.Remove(this, &PickingRubiesPanel::OnCollectChange);
    }
    if (UpdatePBTween) std::exchange(UpdatePBTween, nullptr)->Kill();
    StopEffect();
    ProgressBar.Clear();
    if (!Event) return;
    Event->OnDestroyListeners.Add(this, &PickingRubiesPanel::OnEventDestroy);
    Event->OnNumberOfCollectChangeListeners.Add(this, &PickingRubiesPanel::OnCollectChange);
    ProgressBar.SetIcon(Event->Settings.Match3.Icon);
    ProgressBar.AddStep(NextStep(Type::RedrawFast));
    ProgressBar.Play();
}

void PickingRubiesPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    auto* button = SceneObject()->Get<InteractiveObject>();
    if (on) button->OnClickListeners.Add(this, &PickingRubiesPanel::OnClick);
    else button->OnClickListeners.Remove(this, &PickingRubiesPanel::OnClick);
}
void PickingRubiesPanel::OnClick() {
    if (Event && !playsEffect) PickingRubiesMainPopup::Open(*Event);
}

// ---- Progress

PickingRubiesPBStep PickingRubiesPanel::NextStep(Type type) const {
    const PickingRubiesRewardSettings* next = Event->FindNextReward();
    if (!next) return {type};
    YarEventRewardInfo info = Event->GetRewardInfo(*next);
    return {type, next, info.Amount, info.Total};
}
void PickingRubiesPanel::OnCollectChange() {
    // Points are added first and hidden right after.
    if (UpdatePBTween) return;
    UpdatePBTween = YarTween::Create();
    UpdatePBTween->DoAfter({this, &PickingRubiesPanel::UpdateProgressBar}, 0);
}
void PickingRubiesPanel::UpdateProgressBar() {
    std::exchange(UpdatePBTween, nullptr)->Kill();
    if (playsEffect) return;  // it is redrawn afterwards
    ProgressBar.AddStep(NextStep(Type::Redraw));
    ProgressBar.Play();
}

bool PickingRubiesPanel::TryPlayProgressEffects() {
    if (!Event || !MouseListening) return false;
    if (UpdatePBTween || playsEffect || ProgressBar.IsPlaying()) return true;
    for (const auto& tier : Event->Settings.Rewards)
        if (Event->GetRewardInfo(tier).Acceptable) {
            HiddenRewards.push_back(&tier);
            Event->TakeReward(tier);
        }
    if (!HiddenRewards.empty()) return PlayTakeRewardsEffect(), true;
    Event->SetDisabledToComplete(false);
    Event->TryComplete();
    return false;
}

void PickingRubiesPanel::PlayTakeRewardsEffect() {
    playsEffect = true;
    Locker.Lock();
    Event->SetDisabledToComplete(true);
    auto* home = dynamic_cast<Homescreen*>(Game::Locations->Current());
    Display.Open(home ? home->Panels() : nullptr);
}
void PickingRubiesPanel::OnDisplayOpened() {
    for (std::size_t i = 0; i < HiddenRewards.size(); i++) {
        const PickingRubiesRewardSettings* tier = HiddenRewards[i];
        if (i > 0) ProgressBar.AddStep({Type::Redraw, tier, 0, tier->Amount});
        ProgressBar.AddStep({Type::PlayProgress, tier, tier->Amount, tier->Amount});
        ProgressBar.AddStep({Type::TakeReward, tier, tier->Amount, tier->Amount});
        const PickingRubiesRewardSettings* next = i + 1 < HiddenRewards.size() ? HiddenRewards[i + 1] : Event->FindNextReward();
        if (next != tier) ProgressBar.AddStep({Type::RedrawFast, nullptr, 0, next->Amount});
    }
    ProgressBar.Play();
}

static void Reveal(const PickingRubiesRewardSettings& tier) {
    if (tier.Reward)
        for (const auto& item : tier.Reward->Items) item->ShowValue();
}
void PickingRubiesPanel::OnRewardTaken(const PickingRubiesRewardSettings* tier) {
    if (std::erase(HiddenRewards, tier) > 0) Reveal(*tier);
}
void PickingRubiesPanel::OnProgressBarComplete() {
    if (!playsEffect || !Event) return;
    StopEffect();
    Event->SetDisabledToComplete(false);
    Event->TryComplete();
    if (Event) OnCollectChange();
}
void PickingRubiesPanel::StopEffect() {
    for (const PickingRubiesRewardSettings* tier : std::exchange(HiddenRewards, {})) Reveal(*tier);
    if (!std::exchange(playsEffect, false)) return;
    Display.Close();
    Locker.Unlock();
}

}  // namespace Games
