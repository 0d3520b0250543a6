#include "wealth/prices/PriceKinds.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/TextsManager.h"
#include "engine/Log.h"
#include "store/PurchasesManager.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/prices/PriceFactory.h"
#include <stdexcept>

namespace Games {

static void ComplainOfNobodyWaiting() { Engine::Log::Error("Call Spend(Action<bool> onComplete) instead"); }

bool PriceCoins::CanSpend() const { return Game::Coins->Count() >= Count; }
void PriceCoins::Spend() { Game::Coins->Spend(Count); }
std::string PriceCoins::GetBtnText() const { return "<sprite=2>" + LocalizationNumbers::ToStringLocalized(Count); }

bool PriceGems::CanSpend() const { return Game::Gems->Count() >= Count; }
void PriceGems::Spend() { Game::Gems->Spend(Count); }
std::string PriceGems::GetBtnText() const { return "<sprite=4>" + LocalizationNumbers::ToStringLocalized(Count); }

void PriceFree::Init(PriceType type, const Engine::Json& json) {
    Type = type;
    Name = json["Name"].Text();
}
std::string PriceFree::GetBtnText() const { return Game::Texts->Get("Purchase_Free"); }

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
    bool watched = co_await VideoAdController.ShowAsync();
    if (onComplete) onComplete(watched);
}
std::string PriceAds::GetBtnText() const {
    return Game::Texts->Get(
        Game::VideoAdvertise->IsPurchased() ? "VideoAdvertisePriceText_Take" : "VideoAdvertisePriceText");
}

std::unique_ptr<Price> PriceFactory::Create(PriceType type) {
    switch (type) {
        case PriceType::Cash:
            return std::make_unique<PriceCash>();
        case PriceType::Coins:
            return std::make_unique<PriceCoins>();
        case PriceType::Gems:
            return std::make_unique<PriceGems>();
        case PriceType::Free:
            return std::make_unique<PriceFree>();
        case PriceType::Ads:
            return std::make_unique<PriceAds>();
    }
    throw std::invalid_argument(Engine::Format("PriceFactory cant create Price. Unknown type {0}", type));
}

}  // namespace Games
