#pragma once
#include "engine/Call.h"
#include "engine/Event.h"
#include "engine/Json.h"
#include <string>
#include <string_view>

namespace Games {

/// Purchases for real money. There is no store yet, so nothing can be bought.
class PurchasesManager {
public:
    Engine::Event<> OnChangeListeners;

    virtual ~PurchasesManager() = default;
    virtual void Init() {}
    void ReadSettings(std::string_view json) {}
    void ReadStates(const Engine::Json& data) { states = data; }
    Engine::Json GetStates() const;

    /// The level at which the player last paid; 0 for never.
    int LastPurchaseLevel() const { return states["ext"].Int(); }
    bool ReadyToExecute() const { return false; }
    /// Tells whether it was paid.
    void Execute(std::string_view name, Engine::Call<void(bool)> onComplete);
    std::string GetPriceText(std::string_view name) const { return {}; }

private:
    Engine::Json states;
};

}  // namespace Games
