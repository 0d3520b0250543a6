#pragma once
#include "core/access/Access.h"
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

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

class ABCampaignsDict {
public:
    /// Throws for a faulty file and a repeated id.
    void Init(std::string_view json);
    const ABCampaign* Find(int id) const;
    const std::map<int, ABCampaign>& GetAll() const { return items; }

private:
    std::map<int, ABCampaign> items;
};

}  // namespace Games
