/*
 * Makes prices from JSON and gives those paid at once the callback and awaitable forms of Spend,
 * both resting on the plain Spend of the kind.
 */
#include "wealth/prices/Price.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "wealth/prices/PriceFactory.h"

namespace Games {

std::unique_ptr<Price> Price::TryCreate(const Engine::Json& json) {
    const std::string& name = json["Type"].Text();
    if (name.empty()) return nullptr;
    auto type = EnumUtils::ToEnum<PriceType>(name);
    auto price = PriceFactory::Create(type);
    price->Init(type, json);
    return price;
}

void Price::Init(PriceType type, const Engine::Json& json) {
    Type = type;
    Count = json["Count"].Int();
    if (json["Count"].IsText()) Engine::Log::Error("The Count \"{0}\" of a price is no number", json["Count"].Text());
}

void Price::Spend(Engine::Call<void(bool)> onComplete) {
    Spend();
    if (onComplete) onComplete(true);
}

Engine::Async<bool> Price::SpendAsync() {
    // Must come before Spend, which may call back before the wait begins.
    paid.Reset();
    Spend([this](bool result) { paid.Set(result); });
    // A wait that ends without a result counts as not paid.
    co_return (co_await paid).value_or(false);
}

}  // namespace Games
