#pragma once
#include "popups/BuyPopup.h"

namespace Games {

class PrestartBoosterSettings;
class RewardCount;
class ShopSlotSettings;

/// Sells tools, or what is chosen before a level. It goes when the shop over it has sold some, too.
class BuyItemPopup : public BuyPopup {
public:
    void Reborn(std::string_view name) override;
    void Appear() override;
    void Clear() override;

protected:
    std::string titleId, descId, iconName;
    const RewardCount* pack = nullptr;

private:
    void OnShopSold(const ShopSlotSettings& slot, bool sold);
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
