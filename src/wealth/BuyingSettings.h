#pragma once
#include "engine/Json.h"
#include "wealth/prices/Price.h"
#include "wealth/rewards/Reward.h"
#include <memory>

namespace Games {

/// A pack that can be bought.
struct BuyingSettings {
    std::unique_ptr<Games::Price> Price;
    Games::Reward* Reward = nullptr;
    int UnitPriceInCoins = 0;

    void Init(const Engine::Json& json);

private:
    int CalcUnitPriceInCoins() const;
};

}  // namespace Games
