#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <map>

namespace Games {

/// Which test groups the player belongs to. They come with the save; conditions ask for them.
class ABCampaignsManager {
public:
    Engine::Event<> OnChangeListeners;

    bool ExistsCampaign(int id) const { return groups.contains(id); }
    /// 0 when the player isn't in the campaign.
    int GetGroup(int id) const;
    void SetGroup(int id, int group);
    void RemoveCampaign(int id) { groups.erase(id); }

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    std::map<int, int> groups;
};

}  // namespace Games
