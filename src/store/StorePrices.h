#pragma once
#include "store/ads/VideoAdvertiseController.h"
#include "wealth/prices/Price.h"

namespace Games {

/// Real money, by the name of the purchase.
class PriceCash : public Price {
public:
    std::string Name;

    void Init(PriceType type, const Engine::Json& json) override;
    bool CanSpend() const override;
    void Spend() override;
    void Spend(Engine::Call<void(bool)> onComplete) override;
    std::string GetBtnText() const override;
};

/// A video to its end.
class PriceAds : public Price {
public:
    /// Nobody waits for the video any more.
    void Cancel() { videoAdController.Clear(); }
    bool CanSpend() const override { return true; }
    void Spend() override;
    void Spend(Engine::Call<void(bool)> onComplete) override;
    std::string GetBtnText() const override;

private:
    Engine::Async<> SpendPriceAsync(Engine::Call<void(bool)> onComplete);
    VideoAdvertiseController videoAdController;
};

}  // namespace Games
