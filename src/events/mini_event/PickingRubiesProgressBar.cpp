/*
 * Plays a queue of steps that change the number, the fill and the reward of a progress bar. Play
 * applies steps that need no time at once and leaves the rest to one coroutine, which takes them
 * from the front until the queue is empty and then tells the listeners. The amount and total are
 * the goal of the present step, while currentAmount is what the eye sees on the way there.
 * CreateSceneObject has to come before anything is drawn.
 */
#include "events/mini_event/PickingRubiesProgressBar.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include <algorithm>
#include <cstdlib>

namespace Games {

using Type = PickingRubiesPBActionType;

void PickingRubiesProgressBar::CreateSceneObject(Engine::SceneObject* container) {
    Engine::SceneObject* content = container->Need("Content");
    icon = content->Need<Engine::Image>("Icon");
    background = content->Need<Engine::Image>("ProgressBar");
    fill.emplace(content->Need("ProgressBar/Fill"));
    progressText = content->Need<Engine::Text>("ProgressBar/Text");
    rewardTransform = content->Find("Reward");
}

void PickingRubiesProgressBar::Stop() {
    // The coroutine goes first, as it may be waiting for the effect or the tween that are dropped
    // below. Once killed it can't clear isPlaying itself, so that is done here.
    playing.Kill();
    isPlaying = false;
    steps.clear();
    effect.reset();
    tween.Kill();
}
void PickingRubiesProgressBar::Clear() {
    Stop();
    SetReward(nullptr);
}

// ---- Steps

void PickingRubiesProgressBar::Play() {
    // A running coroutine looks at the queue again after each step, so steps added meanwhile are
    // played without a second start.
    if (isPlaying) return;
    while (!steps.empty() && TryPlayFast(steps.front())) steps.pop_front();
    if (steps.empty()) return OnCompleteListeners();
    // Set before the coroutine is made, because PlaySteps clears it when it ends.
    isPlaying = true;
    playing = PlaySteps();
}

bool PickingRubiesProgressBar::TryPlayFast(const PickingRubiesPBStep& step) {
    if (step.ActionType == Type::RedrawFast) {
        SetProgressFast(step.Amount, step.Total);
        SetReward(step.EventReward);
        return true;
    }
    // A Redraw that would change nothing counts as played. PlayProgress is left out on purpose of
    // this test, as it sounds even when the amount stays the same.
    return step.ActionType == Type::Redraw && step.EventReward == rewardViewParent && step.Amount == amount &&
        step.Total == total;
}

Engine::Async<> PickingRubiesProgressBar::PlaySteps() {
    while (!steps.empty()) {
        // Copied, since pop_front destroys the step in the queue while the copy is still needed
        // across the waits.
        PickingRubiesPBStep step = steps.front();
        steps.pop_front();
        if (TryPlayFast(step)) continue;
        if (step.ActionType == Type::TakeReward) co_await PlayTakeReward(step);
        else co_await PlayRedraw(step);
    }
    // Cleared before the listeners are called, so they find the bar idle.
    isPlaying = false;
    OnCompleteListeners();
}

Engine::Async<> PickingRubiesProgressBar::PlayRedraw(PickingRubiesPBStep step) {
    tween.Reset();
    if (step.EventReward != rewardViewParent) {
        SetReward(step.EventReward);
        if (rewardView) {
            rewardView->SceneObject()->GetTransform().SetLocalScale(0);
            tween->Scale(rewardView->SceneObject(), 0, 1, .25f).SetEase(EaseType::BackOut);
        }
    }
    if (step.ActionType == Type::PlayProgress || step.Amount != amount) Game::Sounds->Play("count_score_sound");
    // From 0 to 10 of 10 the change is 10, which takes 1 second; from 4 to 10 it is 6, which takes
    // .35. A new total alone also gets here, to redraw the text and the fill.
    if (step.Amount != amount || step.Total != total) {
        // A whole bar takes a second, any part of it a little less.
        const bool whole = step.Total > 0 && std::abs(step.Amount - amount) >= step.Total;
        SetProgress(step.Amount, step.Total, whole ? 1 : .35f);
    }
    co_await tween->ToAwaitable();
    // Skip can end the tween halfway, so the final size and numbers are set whatever it has left
    // behind.
    if (rewardView) rewardView->SceneObject()->GetTransform().SetLocalScale({1, 1, 1});
    SetProgressFast(step.Amount, step.Total);
}

Engine::Async<> PickingRubiesProgressBar::PlayTakeReward(PickingRubiesPBStep step) {
    // The view is about to leave the bar. With the parent forgotten, a later step for the same
    // tier makes a new view. A tier without a view flies nothing, but the listeners are still
    // told.
    rewardViewParent = nullptr;
    if (rewardView) {
        effect = std::make_unique<PickingRubiesRewardTakeEffect>(std::move(rewardView));
        co_await effect->Play();
        effect.reset();
    }
    OnTakeListeners(step.EventReward);
}

void PickingRubiesProgressBar::Skip() {
    if (effect) effect->Skip();
    else if (tween) tween.Reset();
}

// ---- What it shows

void PickingRubiesProgressBar::SetReward(const PickingRubiesRewardSettings* tier) {
    // The same tier is kept only if it has a view; otherwise another try is made. A new view
    // starts with its tooltip enabled, so the bar's own setting is applied after it.
    if (tier == rewardViewParent && (rewardView || !tier)) return;
    rewardViewParent = tier;
    rewardView = PickingRubiesRewardView::TryCreate(tier, rewardTransform.Get());
    if (rewardView) rewardView->SetTooltipEnabled(isRewardTooltipEnabled);
}
void PickingRubiesProgressBar::SetRewardTooltipEnabled(bool on) {
    isRewardTooltipEnabled = on;
    if (rewardView) rewardView->SetTooltipEnabled(on);
}
void PickingRubiesProgressBar::SetProgress(int amount, int total, float duration) {
    this->amount = amount;
    this->total = total;
    // Starts from the amount on show and not from the last goal, so the number doesn't jump if an
    // earlier run was cut short.
    tween->FromTo([this](float shown) { ShowAmount(shown); }, currentAmount, float(amount), duration)
        .SetEase(EaseType::SineInOut);
}
void PickingRubiesProgressBar::SetProgressFast(int amount, int total) {
    this->amount = amount;
    this->total = total;
    ShowAmount(float(amount));
}
void PickingRubiesProgressBar::ShowAmount(float amount) {
    currentAmount = amount;
    // Cuts off the fraction, so 4.9 of 10 reads 4/10 while the fill stands at .49. A total of 0
    // gives a full bar and avoids the division.
    progressText->SetText(std::to_string(int(amount)) + "/" + std::to_string(total));
    if (fill) fill->SetProgress(total > 0 ? std::clamp(amount / float(total), 0.f, 1.f) : 1);
}

}  // namespace Games
