#include "wealth/AlbumsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/Numbers.h"
#include "wealth/AccessWealth.h"
#include "wealth/rewards/Reward.h"
#include <stdexcept>

namespace Games {

using Engine::Json;

int AlbumPhotoSettings::FromLevel() const {
    const auto* levels = Access ? Access->FindFirst<AccessLevelsCompleted>() : nullptr;
    return levels ? levels->Min : 0;
}
Reward* AlbumSettings::FindPhotoReward(int photoId) const {
    for (const AlbumRewardSettings& reward : Rewards)
        if (reward.Min <= photoId && photoId <= reward.Max) return reward.Reward;
    return nullptr;
}

void AlbumsManager::ReadSettings(std::string_view text) {
    Json json = SettingsJson::Parse(text);
    album = nullptr;
    albums.clear();
    photos.clear();
    for (const Json& photo : json["Photos"].Items()) {
        int id = photo["Id"].Int();
        if (!photos.try_emplace(id, id, photo["Image"].Text(), photo["Caption"].Text()).second)
            throw std::invalid_argument(Engine::Format("photo {0} stands twice", id));
    }
    for (const Json& record : json["Albums"].Items()) {
        AlbumSettings& added = albums.emplace_back();
        added.Id = record["Id"].Int();
        for (const AlbumSettings& other : albums)
            if (&other != &added && other.Id == added.Id)
                throw std::invalid_argument(Engine::Format("album {0} stands twice", added.Id));
        added.Access = Access::TryCreate(record["Access"]);
        for (const Json& slot : record["Photos"].Items()) {
            auto photo = photos.find(slot["PhotoId"].Int());
            if (photo == photos.end()) {
                Engine::Log::Error("album_photos_settings: there is no photo {0}", slot["PhotoId"].Int());
                continue;
            }
            added.Photos.push_back({&photo->second, Access::TryCreate(slot["Access"])});
        }
        for (const Json& reward : record["Rewards"].Items())
            added.Rewards.push_back(
                {reward["PhotoId"]["Min"].Int(), reward["PhotoId"]["Max"].Int(), Reward::TryCreate(reward["Reward"])});
    }
}

void AlbumsManager::ChooseSettings() {
    if (album) return;
    for (const AlbumSettings& saved : albums)
        if (saved.Id == albumId) return void(album = &saved);
    for (const AlbumSettings& first : albums)
        if (first.Enabled()) return Apply(first);
}
void AlbumsManager::Apply(const AlbumSettings& to) {
    album = &to;
    albumId = to.Id;
    for (const AlbumPhotoSettings& slot : to.Photos)
        if (slot.Enabled()) Open(slot.Photo->Id);
    OnChangeListeners();
}
void AlbumsManager::CheatUpdate() {
    states.clear();
    if (album) Apply(*album);
}

bool AlbumsManager::PhotoOpened(int id) const {
    auto found = states.find(id);
    return found != states.end() && found->second.Opened;
}
void AlbumsManager::Open(int id) { states[id] = {Game::ServerTime->Now(), true}; }
void AlbumsManager::SetPhotoOpened(int id) {
    Open(id);
    OnChangeListeners();
}
bool AlbumsManager::HasNotOpenedPhoto() {
    ChooseSettings();
    return album && std::ranges::any_of(album->Photos, [this](const AlbumPhotoSettings& slot) {
        return slot.Enabled() && !PhotoOpened(slot.Photo->Id);
    });
}

// ---- Saved

void AlbumsManager::ReadStates(const Json& data) {
    album = nullptr;
    albumId = DictUtils::ReadInt(data, "album_id");
    states.clear();
    for (const auto& [id, state] : data["photos"].Entries())
        if (auto number = Numbers::TryParse<int>(id))
            states[*number] = {ServerTime::Read(state, "opening_time"), DictUtils::ReadInt(state, "opened") == 1};
}
Json AlbumsManager::GetStates() const {
    Json saved = Json::Object();
    for (const auto& [id, state] : states)
        saved.Set(
            std::to_string(id), Json::Object().Set("opening_time", state.OpeningTime).Set("opened", state.Opened));
    return Json::Object().Set("album_id", albumId).Set("photos", saved);
}

}  // namespace Games
