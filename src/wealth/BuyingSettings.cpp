#include "wealth/BuyingSettings.h"
#include "wealth/rewards/RewardCount.h"

namespace Games {

void BuyingSettings::Init(const Engine::Json& json) {
    Price = Games::Price::TryCreate(json["Price"]);
    Reward = Games::Reward::TryCreate(json["Reward"]);
    UnitPriceInCoins = CalcUnitPriceInCoins();
}

int BuyingSettings::CalcUnitPriceInCoins() const {
    auto* item = Reward ? Reward->FindFirst<RewardCount>() : nullptr;
    if (!Price || !item || item->Count <= 0) return 0;
    return int(float(Price->Count) / float(item->Count));
}

}  // namespace Games
