#include "popups/AppRatingPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "popups/AppRatingManager.h"

namespace Games {

void AppRatingPopup::Open(Engine::Call<void()> onClose) {
    auto* popup = CreateToOpen<AppRatingPopup>("AppRatingPopup");
    popup->Callback = std::move(onClose);
    popup->SetTextFile("app_rating_popup_texts");
    popup->LoadAndShow();
}
void AppRatingPopup::Appear() {
    Game::Statistics->TrackInterfacesEvent("AppRatingPopup", StatEventInterfaces::Open);
    SetText("Title", "AppRatingPopup_Title");
    SetText("Desc", "AppRatingPopup_Desc");
    SetButton("BtnOk", "AppRatingPopup_BtnOk");
    InformationPopup::Appear();
}
void AppRatingPopup::OnButton(const std::string& name) {
    if (name != "BtnOk") return OnBlackScreenClick();
    Game::Statistics->TrackInterfacesEvent("AppRatingPopup", StatEventInterfaces::Accept);
    Game::AppRating->Rate();
}

}  // namespace Games
