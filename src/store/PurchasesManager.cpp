#include "store/PurchasesManager.h"

namespace Games {

Engine::Json PurchasesManager::GetStates() const
{
    if (states.IsObject()) return states;
    return Engine::Json::Object().Set("lost", Engine::Json::Array()).Set("ext", 0);
}

void PurchasesManager::Execute(std::string_view, Engine::Call<void(bool)> onComplete)
{
    if (onComplete) onComplete(false);
}

}  // namespace Games
