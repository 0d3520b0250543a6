#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

class Reward;

/// Says that something was bought, or wasn't.
class PurchasePopup final : public InformationPopup {
public:
    Engine::Call<void()> OnClose;
    /// To be shown as bought; may be none.
    void SetBought(const Reward* reward) { Bought = reward; }
    void Appear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override;

private:
    const Reward* Bought = nullptr;
};

/// Opens it, at most one at a time.
class PurchasePopupController {
public:
    /// The callback comes once it has closed.
    static void Open(bool success, Engine::Call<void()> callback = {}, const Reward* bought = nullptr);
    static void Close();
};

}  // namespace Games
