#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// Says that something was bought, or wasn't.
class PurchasePopup final : public InformationPopup {
public:
    void Appear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override;
};

/// Opens it, at most one at a time.
class PurchasePopupController {
public:
    /// The callback comes once it has closed.
    static void Open(bool success, Engine::Call<void()> callback = {});
    static void Close();
};

}  // namespace Games
