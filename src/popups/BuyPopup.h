#pragma once
#include "interface/popups/InformationPopups.h"
#include "popups/PopupCoins.h"
#include "wealth/BuyingSettings.h"

namespace Games {

/// Sells one pack, with the player's coins in sight. Where the player can't pay it stays, and the shop opens over it.
class BuyPopup : public InformationPopup {
public:
    void Appear() override;
    void Disappear() override;
    void OnBlackScreenClick() override;

protected:
    /// Paid; the pack is about to be credited.
    virtual void OnPaid() {}
    /// The player wouldn't or couldn't pay after all.
    virtual void OnNotPaid() {}
    /// The pack is the player's.
    virtual void OnBought() = 0;
    /// The pack flies to where it is counted, from the picture that showed it.
    void FlyHome(std::string_view picture);
    /// With the price for "[price]".
    void WriteBuyButton(std::string_view textId);
    const BuyingSettings* buying = nullptr;
    bool Paying() const { return paying; }

private:
    void OnButton(const std::string& name) override;
    void OnSpent(bool paid);
    bool paying = false;  // money and videos take a while
    PopupCoins coins;
};

}  // namespace Games
