#include "wealth/CountManager.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "foundation/utils/DictUtils.h"
#include <stdexcept>

namespace Games {

void CountManager::ReadStates(const Engine::Json& data) {
    if (data.IsNull()) Clear();
    else count = DictUtils::ReadCount(data, "count", Max);
}

Engine::Json CountManager::GetStates() const { return Engine::Json::Object().Set("count", count); }

void CountManager::SetCount(int value) {
    if (value == count) return;
    if (value < 0) throw std::logic_error(Engine::Format("Cant SetCount({0})", value));
    count = value;
    OnChange();
}

void CountManager::OnChange() {
    Engine::Scene::Guard([this] { OnChangeListeners(); });
}

void CountManager::SetHidden(int amount) {
    hidden = std::max(amount, 0);
    OnChange();
}

}  // namespace Games
