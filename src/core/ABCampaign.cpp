#include "core/ABCampaign.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SettingsJson.h"

namespace Games {

void ABCampaign::Init(const Engine::Json& json)
{
    Id = json["Id"].Int();
    Type = json["Type"].Text();
    Start = json["Start"].Long();
    Finish = json["Finish"].Long();
    Enabled = json["Enabled"].Bool();
    Access = Access::TryCreate(json["Access"]);
    DistributionType = json["DistributionType"].Text();
    StatisticsMark = json["StatisticsMark"].Text();
    for (const Engine::Json& group : json["Groups"].Items())
        Groups.push_back({group["Id"].Int(), group["Name"].Text(), group["Value"].Text()});
}

bool ABCampaign::IsAvailable() const
{
    std::int64_t now = Game::ServerTime->Now();
    return Enabled && Start <= now && now < Finish && Access && Access->IsEnabled();
}

void ABCampaignsDict::Init(std::string_view text)
{
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        ABCampaign campaign;
        campaign.Init(entry);
        if (int id = campaign.Id; !items.emplace(id, std::move(campaign)).second)
            throw std::runtime_error("A/B campaigns: repeated id " + std::to_string(id));
    }
}

const ABCampaign* ABCampaignsDict::Find(int id) const
{
    auto found = items.find(id);
    return found == items.end() ? nullptr : &found->second;
}

}  // namespace Games
