#pragma once
#include "core/SettingsList.h"
#include "core/TutorialId.h"
#include "core/access/Access.h"
#include "wealth/BoosterId.h"
#include "wealth/BuyingSettings.h"
#include <memory>
#include <string>
#include <vector>

namespace Games {

/// A booster that is chosen before a level.
class PrestartBoosterSettings {
public:
    PrestartBoosterId Id = PrestartBoosterId::None;
    std::string Title, Desc;
    TutorialId Tutorial = TutorialId::None;
    std::unique_ptr<BuyingSettings> Buying;  // none when it isn't sold
    std::unique_ptr<Games::Access> Access;   // always there

    void Init(const Engine::Json& json);
    bool IsFreeAtLevel(int levelNumber) const { return false; }
    std::string GetLockedTooltipText() const;
    /// It has just been unlocked, and the player hasn't been told how it works.
    bool CanShowTutorial(int levelNumber) const;
};

class PrestartBoostersSettingsDict : public SettingsList<PrestartBoosterId, PrestartBoosterSettings> {
public:
    std::vector<const PrestartBoosterSettings*> GetWithPrice() const;
};

}  // namespace Games
