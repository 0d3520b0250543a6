#include "events/mini_event/PickingRubiesProgressBar.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include <algorithm>
#include <cstdlib>

namespace Games {

using Type = PickingRubiesPBActionType;

void PickingRubiesProgressBar::CreateSceneObject(Engine::SceneObject* container) {
    Engine::SceneObject* content = container->Need("Content");
    Icon = content->Need<Engine::Image>("Icon");
    Fill.emplace(content->Need("ProgressBar/Fill"));
    ProgressText = content->Need<Engine::Text>("ProgressBar/Text");
    RewardTransform = content->Find("Reward");
}

void PickingRubiesProgressBar::Clear() {
    playing.Kill();
    isPlaying = false;
    Steps.clear();
    Effect.reset();
    Tween.Kill();
    SetReward(nullptr);
}

// ---- Steps

void PickingRubiesProgressBar::Play() {
    if (isPlaying) return;
    while (!Steps.empty() && TryPlayFast(Steps.front())) Steps.pop_front();
    if (Steps.empty()) return OnCompleteListeners();
    isPlaying = true;
    playing = PlaySteps();
}

bool PickingRubiesProgressBar::TryPlayFast(const PickingRubiesPBStep& step) {
    if (step.ActionType == Type::RedrawFast) {
        SetProgressFast(step.Amount, step.Total);
        SetReward(step.EventReward);
        return true;
    }
    return step.ActionType == Type::Redraw && step.EventReward == RewardViewParent && step.Amount == Amount &&
        step.Total == Total;
}

Engine::Async<> PickingRubiesProgressBar::PlaySteps() {
    while (!Steps.empty()) {
        PickingRubiesPBStep step = Steps.front();
        Steps.pop_front();
        if (TryPlayFast(step)) continue;
        if (step.ActionType == Type::TakeReward) co_await PlayTakeReward(step);
        else co_await PlayRedraw(step);
    }
    isPlaying = false;
    OnCompleteListeners();
}

Engine::Async<> PickingRubiesProgressBar::PlayRedraw(PickingRubiesPBStep step) {
    Tween.Reset();
    if (step.EventReward != RewardViewParent) {
        SetReward(step.EventReward);
        if (RewardView) Tween->Scale(RewardView->SceneObject(), 0, 1, .25f).SetEase(EaseType::BackOut);
    }
    if (step.Amount != Amount || step.Total != Total) {
        Game::Sounds->Play("count_score_sound");
        // A whole bar takes a second, any part of it a little less.
        const bool whole = step.Total > 0 && std::abs(step.Amount - Amount) >= step.Total;
        SetProgress(step.Amount, step.Total, whole ? 1 : .35f);
    }
    co_await Tween->ToAwaitable();
    if (RewardView) RewardView->SceneObject()->GetTransform().SetLocalScale({1, 1, 1});
    SetProgressFast(step.Amount, step.Total);
}

Engine::Async<> PickingRubiesProgressBar::PlayTakeReward(PickingRubiesPBStep step) {
    RewardViewParent = nullptr;
    if (RewardView) {
        Effect = std::make_unique<PickingRubiesRewardTakeEffect>(std::move(RewardView));
        co_await Effect->Play();
        Effect.reset();
    }
    OnTakeListeners(step.EventReward);
}

void PickingRubiesProgressBar::Skip() {
    if (Effect) Effect->Skip();
    else if (Tween) Tween.Reset();
}

// ---- What it shows

void PickingRubiesProgressBar::SetReward(const PickingRubiesRewardSettings* tier) {
    if (tier == RewardViewParent && (RewardView || !tier)) return;
    RewardViewParent = tier;
    RewardView = PickingRubiesRewardView::TryCreate(tier, RewardTransform.Get());
}
void PickingRubiesProgressBar::SetProgress(int amount, int total, float duration) {
    Amount = amount;
    Total = total;
    Tween->FromTo([this](float shown) { ShowAmount(shown); }, CurrentAmount, static_cast<float>(amount), duration)
        .SetEase(EaseType::SineInOut);
}
void PickingRubiesProgressBar::SetProgressFast(int amount, int total) {
    Amount = amount;
    Total = total;
    ShowAmount(static_cast<float>(amount));
}
void PickingRubiesProgressBar::ShowAmount(float amount) {
    CurrentAmount = amount;
    ProgressText->SetText(std::to_string(static_cast<int>(amount)) + "/" + std::to_string(Total));
    if (Fill) Fill->SetProgress(Total > 0 ? std::clamp(amount / static_cast<float>(Total), 0.f, 1.f) : 1);
}

}  // namespace Games
