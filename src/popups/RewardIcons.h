#pragma once
#include "core/MouseLocker.h"
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "wealth/rewards/Reward.h"
#include <memory>
#include <vector>

namespace Games {

class PanelsList;

/// One thing that a reward popup gives: shown in its place, then flown to where the player will find it.
class RewardIcon {
public:
    static constexpr float Distance = 340, OffsetY = -50, AppearDuration = .6f, FlyDuration = .7f, TargetDelay = .75f;

    /// The place on the home screen's panels; always one that exists.
    static Engine::SceneObject* GetTargetForFlight(const RewardItem& item);
    /// The target swells as something lands on it, unless it is the canvas: then no place was to be seen.
    static void PlayTargetEffect(Engine::SceneObject* target);

    RewardIcon(RewardItem& item, bool vip);
    ~RewardIcon();
    void Appear(Engine::Vec2 place, float scale);
    void Fly(float delay, Engine::Call<void()> onComplete);

private:
    RewardItem& rewardItem;
    Engine::Ref<Engine::SceneObject> view, target;
    OwnTween tween;
};

struct RewardIconPositionData {
    Engine::Vec2 Position, Scale;
};

/// The icons of all rewards of a popup, in rows. They outlive the popup until they have landed.
class RewardIcons {
public:
    Engine::Event<> OnCompleteListeners;

    RewardIcons() = default;
    RewardIcons(const RewardIcons&) = delete;
    virtual ~RewardIcons();
    /// Sorted when wanted. The popup gives a copy: what it was made from may change.
    void Add(const Reward& reward, bool vip, bool sortItems);
    /// Every picture that is needed.
    std::vector<std::string> GetTextures() const;

    /// Builds them, and credits what they show: it counts from now on, and is seen when they land.
    void Appear();
    void Fly();

    /// Numbers of icons in each row: a row for each reward, but two for a long one that stands alone.
    static std::vector<int> ChooseLines(const std::vector<int>& itemsOfRewards);

protected:
    /// Where each icon stands.
    virtual std::vector<RewardIconPositionData> Align(const std::vector<int>& itemsOfRewards) const;

private:
    struct Added {
        Reward reward;
        bool vip;
    };
    void StopWaiting();
    void OnPanelsSettled();
    void FlyIcons();
    void OnIconFlyComplete();

    std::vector<std::unique_ptr<Added>> rewards;
    std::vector<std::unique_ptr<RewardIcon>> icons;
    int flying = 0;
    PanelsList* waitsFor = nullptr;
    MouseLocker mouse{"RewardIcons"};
};

}  // namespace Games
