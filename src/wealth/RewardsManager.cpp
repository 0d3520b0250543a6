#include "wealth/RewardsManager.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"

namespace Games {

void RewardsManager::Read(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        Reward* reward = Reward::TryCreate(entry);
        if (!reward) Engine::Log::Error("RewardsManager cant create reward");
        else if (!shared.emplace(reward->Id, reward).second)
            Engine::Log::Error("RewardsManager already has reward id:{0}", reward->Id);
    }
}

Reward* RewardsManager::Find(int id) const {
    auto found = shared.find(id);
    return found == shared.end() ? nullptr : found->second;
}

}  // namespace Games
