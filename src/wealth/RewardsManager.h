#pragma once
#include "engine/Event.h"
#include "engine/Math.h"
#include "wealth/rewards/Reward.h"
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace Games {

/// Owns the rewards of all settings, and finds the shared ones by their id.
class RewardsManager {
public:
    /// A reward was taken and still has to be seen flying to its panels.
    Engine::Event<const Reward&> OnLootListeners;
    /// A popup that showed what was bought closes: this was there.
    Engine::Event<const RewardItem&, Engine::Vec2> OnBoughtListeners;

    /// Reads rewards_settings. Faulty and repeated rewards are logged and left out.
    void Read(std::string_view json);
    Reward* Find(int id) const;
    Reward* Keep(std::unique_ptr<Reward> reward) { return rewards.emplace_back(std::move(reward)).get(); }

private:
    std::map<int, Reward*> shared;
    std::vector<std::unique_ptr<Reward>> rewards;
};

}  // namespace Games
