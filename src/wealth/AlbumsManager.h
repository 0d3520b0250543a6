#pragma once
#include "core/access/Access.h"
#include "engine/Event.h"
#include "engine/Json.h"
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class Reward;

struct PhotoSettings {
    int Id = 0;
    std::string Image, Caption;  // names of a sprite and a text
};

/// A place in an album: which photo, and what the player must have done for it.
struct AlbumPhotoSettings {
    const PhotoSettings* Photo = nullptr;
    std::unique_ptr<Games::Access> Access;

    bool Enabled() const { return !Access || Access->IsEnabled(); }
    /// How many levels have to be completed.
    int FromLevel() const;
};

struct AlbumRewardSettings {
    int Min = 0, Max = 0;  // ids of photos
    Games::Reward* Reward = nullptr;
};

struct AlbumSettings {
    int Id = 0;
    std::unique_ptr<Games::Access> Access;
    std::vector<AlbumPhotoSettings> Photos;
    std::vector<AlbumRewardSettings> Rewards;

    bool Enabled() const { return !Access || Access->IsEnabled(); }
    /// None when it pays nothing.
    Reward* FindPhotoReward(int photoId) const;
};

/// The player's photo album. Its photos open one by one as levels are completed.
class AlbumsManager {
public:
    Engine::Event<> OnChangeListeners;

    void ReadSettings(std::string_view json);
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;
    /// Keeps the saved album, or begins one: what is open in it already was never waited for.
    void ChooseSettings();
    /// The console has changed what is completed: what is open now was never waited for.
    void CheatUpdate();
    /// None before one is chosen.
    const AlbumSettings* Album() const { return album; }

    bool PhotoOpened(int id) const;
    void SetPhotoOpened(int id);
    /// One waits to be opened.
    bool HasNotOpenedPhoto();

private:
    struct PhotoState {
        std::int64_t OpeningTime = 0;
        bool Opened = false;
    };
    void Open(int id);
    void Apply(const AlbumSettings& to);

    std::map<int, PhotoSettings> photos;
    std::vector<AlbumSettings> albums;
    const AlbumSettings* album = nullptr;
    int albumId = 0;
    std::map<int, PhotoState> states;
};

}  // namespace Games
