/*
 * Loads the campaign list and keeps the player's group for each campaign. Init takes the list from
 * memory or downloads it, and both ways meet in OnLoadComplete, which reads it and fires OnInited.
 * The groups are kept apart from the list, so they can be read and saved without it.
 */
#include "core/ABCampaignsManager.h"
#include "core/server/GameServerConnection.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/Numbers.h"

namespace Games {

static constexpr std::string_view SettingsFile = "abcampaigns_settings";

// While a download runs, a further call does nothing, as OnInited will fire at its end. After a
// failure the loader is gone, so calling again tries anew.
void ABCampaignsManager::Init() {
    if (loadedSettings) return OnInited(true);
    if (Res::TextFiles->Has(SettingsFile)) OnLoadComplete();
    else if (!loader) LoadSettings();
}

void ABCampaignsManager::LoadSettings() {
    if (!GameServerConnection::IsAvailable()) return OnLoadError("No internet");
    // A retry finds the file registered already.
    if (!Res::Assets->Has(SettingsFile)) Res::Assets->AddServerRes(SettingsFile, std::string(SettingsFile) + ".json");
    loader = ResLoader::Create();
    loader->Add(SettingsFile);
    loader->Load({this, &ABCampaignsManager::OnLoadComplete});
}

void ABCampaignsManager::OnLoadComplete() {
    StopLoading();
    // The loader finishing isn't taken as success: only the text's presence is.
    if (!Res::TextFiles->Has(SettingsFile)) return OnLoadError("Bad file loading");
    try {
        settings.Read(*Res::TextFiles->Find(SettingsFile));
    } catch (const std::exception& e) {
        return OnLoadError(e.what());
    }
    loadedSettings = true;
    OnInited(true);
}

void ABCampaignsManager::OnLoadError(std::string_view reason) {
    Engine::Log::Error("Cant load ABCampaigns settings: {0}", reason);
    OnInited(false);
}

void ABCampaignsManager::StopLoading() {
    // The member is emptied before Kill, so nothing reached from there sees the old loader.
    if (loader) std::exchange(loader, nullptr)->Kill();
}

int ABCampaignsManager::GetGroup(int id) const {
    auto found = groups.find(id);
    return found == groups.end() ? 0 : found->second;
}

// Listeners hear even when the group stays the same; ReadStates and RemoveCampaign tell nobody.
void ABCampaignsManager::SetGroup(int id, int group) {
    groups[id] = group;
    OnChangeListeners();
}

// Replaces all groups: {"21":{"group":2}} leaves only campaign 21, in group 2. GetStates writes
// the same shape.
void ABCampaignsManager::ReadStates(const Engine::Json& data) {
    groups.clear();
    for (const auto& [id, states] : data.Entries())
        groups[Numbers::Parse<int>(id)] = DictUtils::ReadInt(states, "group");
}

Engine::Json ABCampaignsManager::GetStates() const {
    Engine::Json states = Engine::Json::Object();
    for (auto [id, group] : groups) states.Set(std::to_string(id), Engine::Json::Object().Set("group", group));
    return states;
}

}  // namespace Games
