#pragma once

namespace Games {

/// Purchases for real money.
class PurchasesManager {
public:
    virtual ~PurchasesManager() = default;
    virtual void Init() {}
};

}  // namespace Games
