#pragma once
#include "popups/BuyPopup.h"

namespace Games {

class PrestartBoosterSettings;

/// Sells tools, or what is chosen before a level.
class BuyItemPopup : public BuyPopup {
public:
    void Reborn(std::string_view name) override;
    void Appear() override;

protected:
    std::string titleId, descId, iconName;
    int count = 0;
};

class BuyBoosterPopup final : public BuyItemPopup {
public:
    static void Open(BoosterId id);

private:
    void OnBought() override;
    const BoosterSettings* settings = nullptr;
};

class BuyPrestartBoosterPopup final : public BuyItemPopup {
public:
    /// Tells true when the pack was bought, else nothing.
    static void Open(PrestartBoosterId id, Engine::Call<void(bool)> callback = {});
    void Clear() override;

private:
    void OnBought() override;
    const PrestartBoosterSettings* settings = nullptr;
    Engine::Call<void(bool)> callback;
};

}  // namespace Games
