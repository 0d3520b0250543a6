#pragma once
#include "engine/Json.h"
#include "wealth/prices/Price.h"
#include "wealth/rewards/Reward.h"
#include <algorithm>
#include <cstdint>
#include <limits>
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

/// Adds up what a stock would cost in coins.
class StockWorth {
public:
    void Add(int count, const BuyingSettings& pack) { sum += std::int64_t(count) * pack.UnitPriceInCoins; }
    /// At most what an int can tell.
    int InCoins() const { return int(std::min<std::int64_t>(sum, std::numeric_limits<int>::max())); }

private:
    std::int64_t sum = 0;
};

}  // namespace Games
