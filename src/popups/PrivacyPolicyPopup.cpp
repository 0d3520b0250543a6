#include "popups/PrivacyPolicyPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/Localization.h"
#include "core/PlayerManager.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "wealth/GameSettings.h"

namespace Games {

void PrivacyPolicyPopup::Open(Engine::Call<void()> onComplete) {
    auto* popup = CreateToOpen<PrivacyPolicyPopup>("PrivacyPolicyPopup");
    popup->callback = std::move(onComplete);
    popup->SetTextFile("privacy_policy_popup_texts");
    popup->LoadAndShow();
    Game::Statistics->FTUEEvent("ShowPolicyWindow", 0);
}

void PrivacyPolicyPopup::Appear() {
    for (const char* text : {"Title", "Desc1", "Desc2"}) SetText(text, std::string("PrivacyPolicyPopup_") + text);
    SetButton("TermsUse", "PrivacyPolicyPopup_BtnTermsUse");
    SetButton("PrivacyPolicy", "PrivacyPolicyPopup_BtnPrivacyPolicy");
    SetButton("BtnOk", "PrivacyPolicyPopup_BtnOk");
    InformationPopup::Appear();
}

static void OpenPage(std::string address) {
    TextsManager::Replace(address, "[lang]", Game::Localization->Language() == Language::Ru ? "RU" : "EN");
    Engine::App::OpenAddress(address);
}

void PrivacyPolicyPopup::OpenPolicyPage() { OpenPage(Game::Settings->PolicyUrl); }
void PrivacyPolicyPopup::OpenTermsPage() { OpenPage(Game::Settings->TermsUrl); }

void PrivacyPolicyPopup::OnButton(const std::string& name) {
    if (name == "TermsUse") return OpenTermsPage();
    if (name == "PrivacyPolicy") return OpenPolicyPage();
    Game::Player->SetPolicyAccepted(true);
    Game::Statistics->FTUEEvent("PolicyWindow_ClickOK", 0);
    HideAndLeave(std::exchange(callback, {}));
}

/// Where it couldn't be shown, a player plays on, and is asked at the next start.
void PrivacyPolicyPopup::OnDisappearComplete() {
    auto unasked = std::exchange(callback, {});
    InformationPopup::OnDisappearComplete();
    if (unasked) unasked();
}

}  // namespace Games
