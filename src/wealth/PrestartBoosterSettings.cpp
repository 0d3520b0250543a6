#include "wealth/PrestartBoosterSettings.h"
#include "core/Game.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AccessWealth.h"
#include "wealth/LockedText.h"

namespace Games {

void PrestartBoosterSettings::Init(const Engine::Json& json) {
    Id = static_cast<PrestartBoosterId>(json["Id"].Int());
    Title = json["Title"].Text();
    Desc = json["Desc"].Text();
    if (const std::string& tutorial = json["Tutorial"].Text(); !tutorial.empty()) Tutorial = ParseTutorialId(tutorial);
    if (json["Buying"]["Price"].IsObject()) {
        Buying = std::make_unique<BuyingSettings>();
        Buying->Init(json["Buying"]);
    }
    Access = Access::TryCreate(json["Access"], AccessType::True);
}

bool PrestartBoosterSettings::CanShowTutorial(int levelNumber) const {
    auto* levels = Access->FindFirst<AccessLevelsCompleted>();
    return levels && levelNumber == levels->Min + 1 && !Game::Tutorial->IsShowed(int(Tutorial));
}

std::string PrestartBoosterSettings::GetLockedTooltipText() const {
    return LockedText("PrestartBooster_Locked", Access.get());
}

std::vector<const PrestartBoosterSettings*> PrestartBoostersSettingsDict::GetWithPrice() const {
    std::vector<const PrestartBoosterSettings*> sold;
    for (const auto& [id, settings] : GetAll())
        if (settings.Buying) sold.push_back(&settings);
    return sold;
}

}  // namespace Games
