#include "popups/AppRatingPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "interface/mascot/RaccoonPanel.h"
#include "popups/AppRatingManager.h"
#include <algorithm>
#include <iterator>

namespace Games {

void AppRatingPopup::Open(Engine::Call<void()> onClose) {
    auto* popup = CreateToOpen<AppRatingPopup>("AppRatingPopup");
    popup->callback = std::move(onClose);
    popup->SetTextFile("app_rating_popup_texts");
    popup->LoadAndShow();
}
std::vector<std::string> AppRatingPopup::GetIdsToLoad() {
    auto ids = InformationPopup::GetIdsToLoad();
    std::ranges::copy(RaccoonPanel::GetIdsToLoad(RaccoonType::Happy), std::back_inserter(ids));
    return ids;
}
void AppRatingPopup::Appear() {
    Game::Statistics->TrackInterfacesEvent("AppRatingPopup", StatEventInterfaces::Open);
    SetText("Title", "AppRatingPopup_Title");
    SetText("Desc", "AppRatingPopup_Desc");
    SetButton("BtnOk", "AppRatingPopup_BtnOk");
    raccoon = RaccoonPanel::Create(RaccoonType::Happy);
    raccoon->SetPosition(RaccoonPanel::PositionLeft);
    raccoon->Appear(SceneObject());
    InformationPopup::Appear();
}
void AppRatingPopup::Disappear() {
    if (raccoon) std::exchange(raccoon, nullptr)->DisappearAndKill();
    InformationPopup::Disappear();
}
void AppRatingPopup::Clear() {
    if (raccoon) std::exchange(raccoon, nullptr)->Kill();
    InformationPopup::Clear();
}
void AppRatingPopup::OnButton(const std::string& name) {
    if (name != "BtnOk") return OnBlackScreenClick();
    Game::Statistics->TrackInterfacesEvent("AppRatingPopup", StatEventInterfaces::Accept);
    Game::AppRating->Rate();
}

}  // namespace Games
