/*
 * Fills a campaign from its JSON and tells whether it runs at the server's present time.
 */
#include "core/ABCampaign.h"
#include "core/Game.h"
#include "core/ServerTime.h"

namespace Games {

void ABCampaign::Init(const Engine::Json& json) {
    Id = json["Id"].Int();
    Type = json["Type"].Text();
    Start = json["Start"].Long();
    Finish = json["Finish"].Long();
    Enabled = json["Enabled"].Bool();
    Access = Access::TryCreate(json["Access"]);
    DistributionType = json["DistributionType"].Text();
    StatisticsMark = json["StatisticsMark"].Text();
    // Groups are added to those already there, so Init expects a fresh campaign.
    for (const Engine::Json& group : json["Groups"].Items())
        Groups.push_back({group["Id"].Int(), group["Name"].Text(), group["Value"].Text()});
}

bool ABCampaign::IsAvailable() const {
    std::int64_t now = Game::ServerTime->Now();
    // Finish is excluded: with Start 100 and Finish 200 it runs from 100 to 199.
    return Enabled && Start <= now && now < Finish && Access && Access->IsEnabled();
}

}  // namespace Games
