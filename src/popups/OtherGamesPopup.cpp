#include "popups/OtherGamesPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/App.h"
#include "wealth/GameSettings.h"
#include "wealth/TimestampsManager.h"

namespace Games {

void OtherGamesPopup::Open(Engine::Call<void()> onComplete) {
    Game::Timestamps->Set(TimestampId::OtherGamesPopupOpened);
    auto* popup = CreateToOpen<OtherGamesPopup>("OtherGamesPopup");
    popup->callback = std::move(onComplete);
    popup->SetTextFile("other_games_popup_texts");
    popup->LoadAndShow();
}
void OtherGamesPopup::Appear() {
    SetText("Title", "OtherGamesPopup_Title");
    SetButton("BtnOk", "OtherGamesPopup_BtnOk");
    Game::Statistics->TrackInterfacesEvent("OtherGamesPopup", StatEventInterfaces::Open);
    InformationPopup::Appear();
}
void OtherGamesPopup::OnButton(const std::string& name) {
    if (name != "BtnOk") return OnBlackScreenClick();
    Game::Statistics->TrackInterfacesEvent("OtherGamesPopup", StatEventInterfaces::Accept);
    Engine::App::OpenAddress(Game::Settings->OtherGameUrl);
}

}  // namespace Games
