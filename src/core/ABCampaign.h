#pragma once
#include "core/SettingsList.h"
#include "core/access/Access.h"
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Games {

/// Campaigns with a name.
struct ABCampaignId {
    static constexpr int ScreenOrientation = 17, M3Help = 21, ThLcBtnSkip = 22, MetaAccess = 23;
};

struct ABCampaignGroup {
    int Id = 0;
    std::string Name, Value;
};

/// A test that runs for a time, with the groups that its players are divided into.
class ABCampaign {
public:
    int Id = 0;
    std::string Type, DistributionType, StatisticsMark;
    std::int64_t Start = 0, Finish = 0;
    bool Enabled = false;
    std::unique_ptr<Games::Access> Access;
    std::vector<ABCampaignGroup> Groups;

    void Init(const Engine::Json& json);
    /// It runs now. Without a condition it never does.
    bool IsAvailable() const;
};

using ABCampaignsDict = SettingsList<int, ABCampaign>;

}  // namespace Games
