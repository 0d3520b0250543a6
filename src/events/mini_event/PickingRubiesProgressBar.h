#pragma once
#include "engine/Canvas.h"
#include "engine/Event.h"
#include "engine/Text.h"
#include "events/mini_event/PickingRubiesRewardTakeEffect.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/bars/HorizontalFillBar.h"
#include <deque>
#include <optional>

namespace Games {

enum class PickingRubiesPBActionType { RedrawFast, Redraw, PlayProgress, TakeReward };

/// What a progress bar is to show next, and how it gets there.
struct PickingRubiesPBStep {
    PickingRubiesPBActionType ActionType = PickingRubiesPBActionType::RedrawFast;
    const PickingRubiesRewardSettings* EventReward = nullptr;  // none shows no reward
    int Amount = 0, Total = 0;
};

/// How far the current tier has been filled, and what it pays. It plays its steps one after another.
class PickingRubiesProgressBar {
public:
    /// The last step has been played.
    Engine::Event<> OnCompleteListeners;
    /// That tier's reward has landed.
    Engine::Event<const PickingRubiesRewardSettings*> OnTakeListeners;

    PickingRubiesProgressBar() = default;
    PickingRubiesProgressBar(const PickingRubiesProgressBar&) = delete;
    ~PickingRubiesProgressBar() { Clear(); }

    void CreateSceneObject(Engine::SceneObject* container);
    void SetIcon(std::string_view sprite) { icon->SetSprite(sprite); }
    /// Whether a tap on the reward tells what is inside.
    void SetRewardTooltipEnabled(bool on);
    /// Paints what the bar lies in; none as it is.
    void SetBgMaterial(const Engine::Material* material) { background->SetMaterial(material); }
    int Amount() const { return amount; }
    Engine::SceneObject* GetLootTarget() const { return icon ? &icon->GetObject() : nullptr; }

    void AddStep(const PickingRubiesPBStep& step) { steps.push_back(step); }
    void Play();
    bool IsPlaying() const { return isPlaying; }
    /// The present step ends at once, a reward's flight goes on faster.
    void Skip();
    /// Forgets all steps; what it shows stays.
    void Stop();
    /// The same, and takes the reward away.
    void Clear();

private:
    /// Those that need no time; false when it does.
    bool TryPlayFast(const PickingRubiesPBStep& step);
    Engine::Async<> PlaySteps();
    Engine::Async<> PlayRedraw(PickingRubiesPBStep step);
    Engine::Async<> PlayTakeReward(PickingRubiesPBStep step);
    void SetProgress(int amount, int total, float duration);
    void SetProgressFast(int amount, int total);
    void ShowAmount(float amount);
    void SetReward(const PickingRubiesRewardSettings* tier);

    Engine::Ref<Engine::Image> icon, background;
    Engine::Ref<Engine::Text> progressText;
    Engine::Ref<Engine::SceneObject> rewardTransform;
    std::optional<HorizontalFillBar> fill;

    std::deque<PickingRubiesPBStep> steps;
    std::unique_ptr<PickingRubiesRewardView> rewardView;
    const PickingRubiesRewardSettings* rewardViewParent = nullptr;
    std::unique_ptr<PickingRubiesRewardTakeEffect> effect;
    int amount = 0, total = 0;
    float currentAmount = 0;
    OwnTween tween;
    bool isPlaying = false, isRewardTooltipEnabled = true;
    Engine::Async<> playing;
};

}  // namespace Games
