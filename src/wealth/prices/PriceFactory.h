#pragma once
#include "foundation/utils/Kinds.h"
#include "wealth/prices/Price.h"

namespace Games {

using PriceKinds = Kinds<PriceType, Price>;

class PriceFactory {
public:
    /// Throws for an unknown type.
    static std::unique_ptr<Price> Create(PriceType type);
};

}  // namespace Games
