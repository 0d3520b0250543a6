#pragma once
#include "popups/InformationPopups.h"

namespace Games {

/// Sells a pack of lives to a player who doesn't want to wait.
class BuyLivesPopup final : public InformationPopup {
public:
    static void Open();

    void Appear() override;
    void Clear() override;

private:
    void OnButton(const std::string& name) override;
    void OnPaid(bool paid);
    bool paying = false;
    void UpdateView();
    void OnChangeLives();
    void Listen(bool on);
};

}  // namespace Games
