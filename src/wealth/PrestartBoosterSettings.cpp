#include "wealth/PrestartBoosterSettings.h"
#include "core/Game.h"
#include "core/SettingsJson.h"
#include "core/access/AccessKinds.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/LockedText.h"

namespace Games {

void PrestartBoosterSettings::Init(const Engine::Json& json)
{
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

bool PrestartBoosterSettings::CanShowTutorial(int levelNumber) const
{
    auto* levels = Access->FindFirst<AccessLevelsCompleted>();
    return levels && levelNumber == levels->Min + 1 && !Game::Tutorial->IsShowed(static_cast<int>(Tutorial));
}

std::string PrestartBoosterSettings::GetLockedTooltipText() const { return LockedText("PrestartBooster_Locked", Access.get()); }

void PrestartBoostersSettingsDict::Read(std::string_view text)
{
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        PrestartBoosterSettings settings;
        settings.Init(entry);
        if (auto id = settings.Id; !items.emplace(id, std::move(settings)).second)
            throw std::runtime_error("Pre-start boosters: repeated id " + entry["Id"].Dump());
    }
}

const PrestartBoosterSettings* PrestartBoostersSettingsDict::Find(PrestartBoosterId id) const
{
    auto found = items.find(id);
    return found == items.end() ? nullptr : &found->second;
}

std::vector<const PrestartBoosterSettings*> PrestartBoostersSettingsDict::GetWithPrice() const
{
    std::vector<const PrestartBoosterSettings*> sold;
    for (const auto& [id, settings] : items)
        if (settings.Buying) sold.push_back(&settings);
    return sold;
}

}  // namespace Games
