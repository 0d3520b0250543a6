#include "wealth/BoosterSettings.h"
#include "core/Game.h"
#include "core/SettingsJson.h"
#include "core/TextsManager.h"
#include "core/access/AccessKinds.h"
#include "wealth/LockedText.h"
#include "wealth/TimestampsManager.h"

namespace Games {

void BoosterSettings::Init(const Engine::Json& json)
{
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

void BoosterSettings::SaveShowing(const Games::Access* access)
{
    if (auto* shown = access ? access->FindFirst<AccessNotHasTimestamp>() : nullptr) Game::Timestamps->Set(shown->Id);
}

void BoostersSettingsDict::Read(std::string_view text)
{
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        BoosterSettings settings;
        settings.Init(entry);
        if (auto id = settings.Id; !items.emplace(id, std::move(settings)).second)
            throw std::runtime_error("Boosters: repeated id " + entry["Id"].Dump());
    }
}

const BoosterSettings* BoostersSettingsDict::Find(BoosterId id) const
{
    auto found = items.find(id);
    return found == items.end() ? nullptr : &found->second;
}

}  // namespace Games
