#pragma once
#include "popups/BuyPopup.h"

namespace Games {

/// Sells a pack of lives to a player who doesn't want to wait.
class BuyLivesPopup final : public BuyPopup {
public:
    static void Open();

    void Appear() override;
    void Clear() override;

private:
    void OnPaid() override;
    void OnNotPaid() override { OnChangeLives(); }
    void OnBought() override;
    void UpdateView();
    void OnChangeLives();
    void Listen(bool on);
    int missing = 0;
};

}  // namespace Games
