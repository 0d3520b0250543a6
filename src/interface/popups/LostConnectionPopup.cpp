/*
 * Shows a notice that can take over a dark screen and loading icon already in use. LoadAndShow
 * makes its own only for those that are null, and this popup then disposes of them either way.
 */
#include "interface/popups/LostConnectionPopup.h"

namespace Games {

void LostConnectionPopup::Open(BlackScreen* blackScreen, LoadingIcon* loadingIcon, Engine::Call<void()> callback) {
    auto* popup = CreateToOpen<LostConnectionPopup>("LostConnectionPopup");
    popup->blackScreen = blackScreen;
    popup->loadingIcon = loadingIcon;
    popup->callback = std::move(callback);
    popup->SetTextFile("lost_connection_popup_texts");
    popup->LoadAndShow();
}
void LostConnectionPopup::Appear() {
    SetText("Title", "LostConnectionPopup_Title");
    SetText("Desc", "LostConnectionPopup_Desc");
    SetButton("BtnOk", "LostConnectionPopup_BtnOk");
    InformationPopup::Appear();
}

}  // namespace Games
