#include "core/ABCampaignsManager.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/Numbers.h"

namespace Games {

int ABCampaignsManager::GetGroup(int id) const
{
    auto found = groups.find(id);
    return found == groups.end() ? 0 : found->second;
}

void ABCampaignsManager::SetGroup(int id, int group)
{
    groups[id] = group;
    OnChangeListeners();
}

void ABCampaignsManager::ReadStates(const Engine::Json& data)
{
    groups.clear();
    for (const auto& [id, states] : data.Entries()) groups[Numbers::Parse<int>(id)] = DictUtils::ReadInt(states, "group");
}

Engine::Json ABCampaignsManager::GetStates() const
{
    Engine::Json states = Engine::Json::Object();
    for (auto [id, group] : groups) states.Set(std::to_string(id), Engine::Json::Object().Set("group", group));
    return states;
}

}  // namespace Games
