/*
 * Makes the price for a type through PriceKinds and throws when none comes back, so callers
 * needn't test for null.
 */
#include "wealth/prices/PriceFactory.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

std::unique_ptr<Price> PriceFactory::Create(PriceType type) {
    auto price = PriceKinds::Create(type);
    if (!price) throw std::invalid_argument(Engine::Format("PriceFactory cant create Price. Unknown type {0}", type));
    return price;
}

}  // namespace Games
