#pragma once
#include "wealth/prices/Price.h"

namespace Games {

class PriceFactory {
public:
    static std::unique_ptr<Price> Create(PriceType type);
};

}  // namespace Games
