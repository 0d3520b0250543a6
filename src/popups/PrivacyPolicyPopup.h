#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// Asks a new player to accept the privacy policy. It closes only when they do.
class PrivacyPolicyPopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onComplete);
    static void OpenPolicyPage();
    static void OpenTermsPage();
    void Appear() override;
    void OnBlackScreenClick() override {}
    void OnDisappearComplete() override;

private:
    void OnButton(const std::string& name) override;
};

}  // namespace Games
