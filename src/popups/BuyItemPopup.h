#pragma once
#include "popups/InformationPopups.h"
#include "wealth/BuyingSettings.h"

namespace Games {

class PrestartBoosterSettings;

/// Sells one pack. Where the player can't pay it stays, and the shop opens over it.
class BuyItemPopup : public InformationPopup {
public:
    void Reborn(std::string_view name) override;
    void Appear() override;
    void OnBlackScreenClick() override;

protected:
    /// The pack is the player's.
    virtual void OnBought() = 0;

    std::string TitleId, DescId, IconName;
    const BuyingSettings* Buying = nullptr;
    int Count = 0;

private:
    void OnButton(const std::string& name) override;
    void OnPaid(bool paid);
    bool paying = false;  // money and videos take a while
};

class BuyBoosterPopup final : public BuyItemPopup {
public:
    static void Open(BoosterId id);

private:
    void OnBought() override;
    const BoosterSettings* Settings = nullptr;
};

class BuyPrestartBoosterPopup final : public BuyItemPopup {
public:
    /// Tells true when the pack was bought, else nothing.
    static void Open(PrestartBoosterId id, Engine::Call<void(bool)> callback = {});
    void Clear() override;

private:
    void OnBought() override;
    const PrestartBoosterSettings* Settings = nullptr;
    Engine::Call<void(bool)> Callback;
};

}  // namespace Games
