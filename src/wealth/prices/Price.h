#pragma once
#include "engine/Async.h"
#include "engine/Call.h"
#include "engine/Json.h"
#include <memory>
#include <string>

namespace Games {

enum class PriceType { Cash, Coins, Gems, Free, Ads };

/// What an offer costs. Paying grants nothing: whoever sells credits the reward once it is paid.
class Price {
public:
    /// {"Type": "Coins", "Count": 900}. None without a type; throws for an unknown one.
    static std::unique_ptr<Price> TryCreate(const Engine::Json& json);
    virtual ~Price() = default;

    PriceType Type = PriceType::Free;
    int Count = 0;

    virtual void Init(PriceType type, const Engine::Json& json);
    virtual bool CanSpend() const = 0;
    /// Test CanSpend first.
    virtual void Spend() = 0;
    /// Tells whether it was paid; money and videos take a while.
    virtual void Spend(Engine::Call<void(bool)> onComplete);
    virtual std::string GetBtnText() const = 0;
    /// True when it was paid. Prices that are paid at once don't wait.
    Engine::Async<bool> SpendAsync();

private:
    Engine::Source<bool> paid;
};

}  // namespace Games
