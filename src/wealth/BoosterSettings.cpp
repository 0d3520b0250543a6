#include "wealth/BoosterSettings.h"
#include "core/Game.h"
#include "wealth/AccessWealth.h"
#include "wealth/LockedText.h"
#include "wealth/TimestampsManager.h"

namespace Games {

void BoosterSettings::Init(const Engine::Json& json) {
    Id = static_cast<BoosterId>(json["Id"].Int());
    Title = json["Title"].Text();
    Desc = json["Desc"].Text();
    Tutorial = ParseTutorialId(json["Tutorial"].Text());
    Buying.Init(json["Buying"]);
    Access = Access::TryCreate(json["Access"]);
    AboutPopup = Access::TryCreate(json["AboutPopup"]);
    RewardAccess = Access::TryCreate(json["RewardPopup"]["Access"]);
    Reward = Games::Reward::TryCreate(json["RewardPopup"]["Reward"]);
    auto* levels = Access ? Access->FindFirst<AccessLevelsCompleted>() : nullptr;
    FreeAtLevel = levels ? levels->Min : 0;
}

std::string BoosterSettings::GetLockedTooltipText() const { return LockedText("Booster_Locked", AboutPopup.get()); }

void BoosterSettings::SaveShowing(const Games::Access* access) {
    if (auto* shown = access ? access->FindFirst<AccessNotHasTimestamp>() : nullptr) Game::Timestamps->Set(shown->Id);
}

}  // namespace Games
