#include "events/mini_event/PickingRubiesPanel.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/PickingRubiesPopups.h"
#include "foundation/resources/Res.h"
#include "wealth/rewards/Reward.h"

namespace Games {

using Type = PickingRubiesPBActionType;

PickingRubiesPanel::PickingRubiesPanel(PanelsList& neighbours) : YarEventPanel(DefaultPrefab), neighbours(neighbours) {
    SetHidingAlign(PanelHidingAlign::Top);
    progressBar.OnCompleteListeners.Add(this, &PickingRubiesPanel::OnProgressBarComplete);
    progressBar.OnTakeListeners.Add(this, &PickingRubiesPanel::OnRewardTaken);
    display.OnOpenedListeners.Add(this, &PickingRubiesPanel::OnDisplayOpened);
    display.OnClickListeners.Add(this, &PickingRubiesPanel::OnDisplayClick);
    display.OnBackListeners.Add(this, &PickingRubiesPanel::OnDisplayClick);
}
PickingRubiesPanel::~PickingRubiesPanel() {
    RemoveShowed(this);
    Bind(nullptr);
}
PickingRubies* PickingRubiesPanel::PickingRubies() const { return bound; }
YarEvent* PickingRubiesPanel::FindEvent() const { return Game::YarEvents->Storage.FindFirst<Games::PickingRubies>(); }

void PickingRubiesPanel::CreateSceneObject() {
    YarEventPanel::CreateSceneObject();
    progressBar.CreateSceneObject(SceneObject()->Need("Image"));
    progressBar.SetRewardTooltipEnabled(false);  // the whole panel opens the ladder
}
void PickingRubiesPanel::OnDisappearComplete() {
    progressBar.Clear();
    YarEventPanel::OnDisappearComplete();
}

void PickingRubiesPanel::OnBind(YarEvent* to) {
    if (bound) bound->OnNumberOfCollectChangeListeners.Remove(this, &PickingRubiesPanel::OnCollectChange);
    bound = static_cast<Games::PickingRubies*>(to);
    RemoveShowed(this);
    updatePBTween.Kill();
    StopEffect();
    if (!bound) return progressBar.Stop();  // what it shows slides away with it
    progressBar.Clear();
    SetPrefab(ChoosePrefab());
    AddShowed(this);
    bound->OnNumberOfCollectChangeListeners.Add(this, &PickingRubiesPanel::OnCollectChange);
    progressBar.SetIcon(bound->Settings.Match3.Icon);
    const Engine::Material* material = Res::Materials->Find(bound->Settings.Panel.BgMaterial);
    SceneObject()->Need<Engine::Image>("Image")->SetMaterial(material);
    progressBar.SetBgMaterial(material);
    progressBar.AddStep(NextStep(Type::RedrawFast));
    progressBar.Play();
}
std::string_view PickingRubiesPanel::ChoosePrefab() const {
    const std::string& own = bound->Settings.Panel.Prefab;
    if (own.empty()) return DefaultPrefab;
    if (Engine::Templates::Has(own)) return own;
    Engine::Log::Error("There is no panel {0} for the event {1}", own, bound->SharedId.Value);
    return DefaultPrefab;
}
void PickingRubiesPanel::OnClick() {
    if (bound && !playsEffect) PickingRubiesMainPopup::Open(*bound);
}

// ---- Progress

PickingRubiesPBStep PickingRubiesPanel::NextStep(Type type) const {
    const PickingRubiesRewardSettings* next = bound->FindNextReward();
    if (!next) return {type};
    YarEventRewardInfo info = bound->GetRewardInfo(*next);
    return {type, next, info.Amount, info.Total};
}
void PickingRubiesPanel::OnCollectChange() {
    // Points are added first and hidden right after.
    if (updatePBTween) return;
    updatePBTween.Reset();
    updatePBTween->DoAfter({this, &PickingRubiesPanel::UpdateProgressBar}, 0);
}
void PickingRubiesPanel::UpdateProgressBar() {
    updatePBTween.Kill();
    if (playsEffect) return;  // it is redrawn afterwards
    PickingRubiesPBStep next = NextStep(Type::Redraw);
    if (next.Amount > progressBar.Amount()) Swing();
    progressBar.AddStep(next);
    progressBar.Play();
}
void PickingRubiesPanel::Swing() {
    static constexpr float Angles[] = {0, 2.2f, -1.5f, .7f, 0}, Duration = .17f;
    swing.Reset();
    for (int i = 0; i < 4; i++)
        swing->Rotate(SceneObject(), Angles[i], Angles[i + 1], Duration)
            .SetDelay(Duration * float(i))
            .SetEase(EaseType::SineInOut);
}

bool PickingRubiesPanel::TryPlayProgressEffects() {
    if (!bound) return false;
    if (playsEffect) return true;
    auto reached = [this](const auto& tier) { return bound->GetRewardInfo(tier).Acceptable; };
    // While it slides in its gifts wait, and nothing else goes first.
    if (!mouseListening) return std::ranges::any_of(bound->Settings.Rewards, reached);
    for (const auto& tier : bound->Settings.Rewards)
        if (reached(tier)) {
            hiddenRewards.push_back(&tier);
            bound->TakeReward(tier);
        }
    // At once, though the bar may still be filling: whoever plays on meanwhile would get the gift a level late.
    if (!hiddenRewards.empty()) return PlayTakeRewardsEffect(), true;
    if (updatePBTween || progressBar.IsPlaying()) return true;
    bound->SetDisabledToComplete(false);
    bound->TryComplete();
    return false;
}

void PickingRubiesPanel::PlayTakeRewardsEffect() {
    playsEffect = true;
    locker.Lock();
    bound->SetDisabledToComplete(true);
    display.Open(&neighbours);
}
void PickingRubiesPanel::OnDisplayOpened() {
    for (std::size_t i = 0; i < hiddenRewards.size(); i++) {
        const PickingRubiesRewardSettings* tier = hiddenRewards[i];
        if (i > 0) progressBar.AddStep({Type::Redraw, tier, 0, tier->Amount});
        progressBar.AddStep({Type::PlayProgress, tier, tier->Amount, tier->Amount});
        progressBar.AddStep({Type::TakeReward, tier, tier->Amount, tier->Amount});
        const PickingRubiesRewardSettings* next =
            i + 1 < hiddenRewards.size() ? hiddenRewards[i + 1] : bound->FindNextReward();
        if (next != tier) progressBar.AddStep({Type::RedrawFast, nullptr, 0, next->Amount});
    }
    progressBar.Play();
}

static void Reveal(const PickingRubiesRewardSettings& tier) {
    if (tier.Reward)
        for (const auto& item : tier.Reward->Items) item->ShowValue();
}
void PickingRubiesPanel::OnRewardTaken(const PickingRubiesRewardSettings* tier) {
    if (std::erase(hiddenRewards, tier) > 0) Reveal(*tier);
}
void PickingRubiesPanel::OnProgressBarComplete() {
    // The bar may have filled before the gifts are in its queue.
    if (!playsEffect || !bound || !hiddenRewards.empty()) return;
    StopEffect();
    bound->SetDisabledToComplete(false);
    bound->TryComplete();
    if (bound) OnCollectChange();
}
void PickingRubiesPanel::StopEffect() {
    for (const PickingRubiesRewardSettings* tier : std::exchange(hiddenRewards, {})) Reveal(*tier);
    if (!std::exchange(playsEffect, false)) return;
    display.Close();
    locker.Unlock();
}

}  // namespace Games
