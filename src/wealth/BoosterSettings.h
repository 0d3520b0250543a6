#pragma once
#include "core/SettingsList.h"
#include "core/TutorialId.h"
#include "core/access/Access.h"
#include "wealth/BoosterId.h"
#include "wealth/BuyingSettings.h"
#include <memory>
#include <string>

namespace Games {

/// A tool that is used inside a level.
class BoosterSettings {
public:
    BoosterId Id = BoosterId::None;
    std::string Title, Desc;
    TutorialId Tutorial = TutorialId::None;
    BuyingSettings Buying;
    std::unique_ptr<Games::Access> Access, AboutPopup, RewardAccess;
    Games::Reward* Reward = nullptr;
    int FreeAtLevel = 0;

    void Init(const Engine::Json& json);
    bool IsFreeAtLevel(int levelNumber) const { return levelNumber == FreeAtLevel; }
    std::string GetLockedTooltipText() const;
    // The popup won't come again.
    void SaveShowingAboutPopup() const { SaveShowing(AboutPopup.get()); }
    void SaveShowingRewardPopup() const { SaveShowing(RewardAccess.get()); }

private:
    static void SaveShowing(const Games::Access* access);
};

using BoostersSettingsDict = SettingsList<BoosterId, BoosterSettings>;

}  // namespace Games
