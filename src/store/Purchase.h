#pragma once
#include "engine/Json.h"
#include <string>

namespace Games {

/// One payment as the store told of it.
class Purchase {
public:
    std::string Name;  // of its PurchaseSettings
    float Price = 0;   // in the store's currency; 0 when the store didn't say
    std::string Currency, Receipt, TransactionId, OrderId;

    void ReadStates(const Engine::Json& data);
    /// Without the receipt: that is never saved.
    Engine::Json GetStates() const;
};

}  // namespace Games
