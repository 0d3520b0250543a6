#include "popups/AboutGamePopup.h"
#include "popups/PrivacyPolicyPopup.h"

namespace Games {

void AboutGamePopup::Open(Engine::Call<void()> onComplete) {
    auto* popup = CreateToOpen<AboutGamePopup>("AboutGamePopup");
    popup->callback = std::move(onComplete);
    popup->SetTextFile("about_game_popup_texts");
    popup->LoadAndShow();
}
void AboutGamePopup::Appear() {
    SetText("Title", "AboutGamePopup_Title");
    SetText("Desc", "AboutGamePopup_Desc");
    SetButton("BtnPolicy", "AboutGamePopup_BtnPolicy");
    SetButton("BtnTerms", "AboutGamePopup_BtnTerms");
    InformationPopup::Appear();
}
void AboutGamePopup::OnButton(const std::string& name) {
    if (name == "BtnPolicy") PrivacyPolicyPopup::OpenPolicyPage();
    else if (name == "BtnTerms") PrivacyPolicyPopup::OpenTermsPage();
    else OnBlackScreenClick();
}

}  // namespace Games
