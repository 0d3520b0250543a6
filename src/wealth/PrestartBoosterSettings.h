#pragma once
#include "core/access/Access.h"
#include "tutorials/TutorialId.h"
#include "wealth/BoosterId.h"
#include "wealth/BuyingSettings.h"
#include <map>
#include <memory>
#include <string>
#include <string_view>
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

class PrestartBoostersSettingsDict {
public:
    void Read(std::string_view json);
    const PrestartBoosterSettings* Find(PrestartBoosterId id) const;
    const std::map<PrestartBoosterId, PrestartBoosterSettings>& GetAll() const { return items; }
    std::vector<const PrestartBoosterSettings*> GetWithPrice() const;

private:
    std::map<PrestartBoosterId, PrestartBoosterSettings> items;
};

}  // namespace Games
