#include "store/StorePrices.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Log.h"
#include "store/PurchasesManager.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/prices/PriceFactory.h"

namespace Games {

static void ComplainOfNobodyWaiting() { Engine::Log::Error("Call Spend(Action<bool> onComplete) instead"); }

void PriceCash::Init(PriceType type, const Engine::Json& json) {
    Type = type;
    Name = json["Name"].Text();
}
bool PriceCash::CanSpend() const { return Game::Purchases->ReadyToExecute(); }
void PriceCash::Spend() {
    ComplainOfNobodyWaiting();
    Spend(nullptr);
}
void PriceCash::Spend(Engine::Call<void(bool)> onComplete) { Game::Purchases->Execute(Name, std::move(onComplete)); }
std::string PriceCash::GetBtnText() const { return Game::Purchases->GetPriceText(Name); }

void PriceAds::Spend() {
    ComplainOfNobodyWaiting();
    Spend(nullptr);
}
void PriceAds::Spend(Engine::Call<void(bool)> onComplete) { SpendPriceAsync(std::move(onComplete)).Forget(); }
Engine::Async<> PriceAds::SpendPriceAsync(Engine::Call<void(bool)> onComplete) {
    bool watched = co_await videoAdController.ShowAsync();
    if (onComplete) onComplete(watched);
}
std::string PriceAds::GetBtnText() const {
    return Game::Texts->Get(
        Game::VideoAdvertise->IsPurchased() ? "VideoAdvertisePriceText_Take" : "VideoAdvertisePriceText");
}

static const PriceKinds kinds{{PriceType::Cash, New<PriceCash>}, {PriceType::Ads, New<PriceAds>}};

}  // namespace Games
