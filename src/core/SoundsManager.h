#pragma once
#include "core/TracksSettingsDict.h"
#include "engine/Event.h"
#include "engine/Json.h"
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// Names that several callers share.
struct SoundName {
    static constexpr std::string_view BuyItem = "buy_item_sound", AddGems = "count_score_sound",
                                      PickLoot = "pick_loot_sound";
};

/// Sound effects by the id of their clip.
class SoundsManager {
public:
    TracksSettingsDict Settings;
    /// The switch was set, or the app was paused or resumed.
    Engine::Event<> OnChangeListeners;

    virtual ~SoundsManager() = default;

    /// Does nothing while switched off, and when the same sound started less than 0.08 s ago.
    void Play(std::string_view name, bool loop = false);
    /// Something covers what makes the sounds whose names begin so: of them only fanfares are heard. "" ends it.
    void Hush(std::string_view names) { hushed = names; }
    bool IsPlaying(std::string_view name) const { return IsPlayingTrack(name); }
    /// When each sound was last started, in game time.
    const std::map<std::string, float, std::less<>>& StartTimes() const { return startTimes; }

    /// The player's switch; off until the saved state is read.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool to);
    bool EnabledPreloading() const { return GetEnabledPreloading(); }
    Engine::Json GetStates() const;
    void ReadStates(const Engine::Json& data);
    void SetPause(bool paused);

    virtual void Preload(std::string_view id) {}
    virtual void Preload(const std::vector<std::string>& ids) {}
    virtual void Stop(std::string_view name) = 0;
    virtual void StopAll() = 0;

protected:
    virtual bool GetEnabledPreloading() const { return enabled; }
    virtual void PlayTrack(std::string_view name, float volume, bool loop) = 0;
    virtual bool IsPlayingTrack(std::string_view name) const = 0;

private:
    void TryPreloadCommonSounds();

    std::map<std::string, float, std::less<>> startTimes;
    std::string hushed;
    bool enabled = false, commonPreloaded = false, isReadStates = false;
};

}  // namespace Games
