#pragma once
#include "store/PurchasesManager.h"

namespace Games {

/// Sells without a store: whatever is bought is paid at once. For whoever tries out the game, never for players.
class PurchasesManagerDirect final : public PurchasesManager {
public:
    void Init() override { InitComplete(true); }

private:
    void ExecuteReally(std::string_view, Engine::Call<void(bool, const Purchase*)> onComplete) override {
        onComplete(true, nullptr);
    }
    void StopWaiting() override {}
};

}  // namespace Games
