#include "wealth/GameSettings.h"
#include "core/SettingsJson.h"

namespace Games {

void IntroSettings::Init(const Engine::Json& json) {
    LocationId = static_cast<Games::LocationId>(json["LocationId"].Int());
    Access = Access::TryCreate(json["Access"], AccessType::False);
}

void NewPlayerSettings::Init(const Engine::Json& json) {
    Reward = Reward::TryCreate(json["Reward"]);
    for (const Engine::Json& intro : json["Intro"].Items()) IntroSettingsList.emplace_back().Init(intro);
}

LocationId NewPlayerSettings::ChooseIntro(LocationId otherwise) const {
    for (const IntroSettings& intro : IntroSettingsList)
        if (intro.Access->IsEnabled()) return intro.LocationId;
    return otherwise;
}

void GameSettings::Read(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    NewPlayer.Init(json["NewPlayer"]);
    PolicyUrl = json["PolicyUrl"].Text();
    TermsUrl = json["TermsUrl"].Text();
    HelpUrl = json["HelpUrl"].Text();
    AppUrlAndroid = json["AppUrlAndroid"].Text();
    OtherGameUrl = json["OtherGameUrl"].Text();
    AppUrlIOs = json["AppUrlIOs"].Text();
    OtherGamesMarkAccess = Access::TryCreate(json["OtherGamesMarkAccess"]);
}

}  // namespace Games
