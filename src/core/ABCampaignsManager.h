#pragma once
#include "core/ABCampaign.h"
#include "engine/Event.h"
#include "engine/Json.h"
#include <map>

namespace Games {

class ResLoader;

/// Which test groups the player belongs to. They come with the save; conditions ask for them.
class ABCampaignsManager {
public:
    Engine::Event<> OnChangeListeners;
    /// Whether the list of campaigns could be read.
    Engine::Event<bool> OnInited;

    ~ABCampaignsManager() { StopLoading(); }
    /// Loads the list from the content server, once.
    void Init();
    /// None when the list has no such campaign, or isn't there.
    const ABCampaign* GetSettings(int id) const { return settings.Find(id); }

    bool ExistsCampaign(int id) const { return groups.contains(id); }
    /// 0 when the player isn't in the campaign.
    int GetGroup(int id) const;
    void SetGroup(int id, int group);
    void RemoveCampaign(int id) { groups.erase(id); }

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    void LoadSettings();
    void OnLoadComplete();
    void OnLoadError(std::string_view reason);
    void StopLoading();

    ABCampaignsDict settings;
    bool loadedSettings = false;
    ResLoader* loader = nullptr;
    std::map<int, int> groups;
};

}  // namespace Games
