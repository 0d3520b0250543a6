/*
 * Declares the prices that are paid at once: each overrides the plain Spend and inherits the
 * callback form, which reports success right after it.
 */
#pragma once
#include "wealth/prices/Price.h"

namespace Games {

class PriceCoins : public Price {
public:
    bool CanSpend() const override;
    using Price::Spend;
    // This override would hide the callback form of Spend, hence the using line above.
    void Spend() override;
    std::string GetBtnText() const override;
};

class PriceGems : public Price {
public:
    bool CanSpend() const override;
    using Price::Spend;
    void Spend() override;
    std::string GetBtnText() const override;
};

class PriceFree : public Price {
public:
    std::string Name;

    void Init(PriceType type, const Engine::Json& json) override;
    bool CanSpend() const override { return true; }
    using Price::Spend;
    void Spend() override {}
    std::string GetBtnText() const override;
};

}  // namespace Games
