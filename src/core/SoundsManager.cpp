#include "core/SoundsManager.h"
#include "core/Game.h"
#include "core/MusicManager.h"
#include "engine/Time.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

namespace {
constexpr float FullVolume = 1, MinDelayBetweenStarting = .08f;
}

void SoundsManager::Play(std::string_view name, bool loop) {
    if (!enabled) return;
    const TrackSettings* settings = Settings.Find(name);
    const bool fanfare = settings && settings->FadeMusicDuration > 0;
    if (!hushed.empty() && name.starts_with(hushed) && !fanfare) return;
    float now = Engine::Time::Frame();
    auto started = startTimes.find(name);
    if (started == startTimes.end()) started = startTimes.emplace(name, 0.f).first;
    if (now - started->second < MinDelayBetweenStarting) return;
    started->second = now;

    PlayTrack(name, settings ? settings->Volume : FullVolume, loop);
    if (fanfare) Game::Music->Fade(settings->FadeMusicDuration);
}

void SoundsManager::SetEnabled(bool to) {
    if (enabled && !to) StopAll();
    enabled = to;
    OnChangeListeners();
    TryPreloadCommonSounds();
}

void SoundsManager::TryPreloadCommonSounds() {
    if (!isReadStates || !enabled || commonPreloaded || !GetEnabledPreloading()) return;
    commonPreloaded = true;
    Preload(std::vector<std::string>{"click_sound", "popup_sound", "panels_sound"});
}

Engine::Json SoundsManager::GetStates() const { return Engine::Json::Object().Set("enabled", enabled); }

void SoundsManager::ReadStates(const Engine::Json& data) {
    SetEnabled(DictUtils::ReadBool(data, "enabled"));
    isReadStates = true;
}

void SoundsManager::SetPause(bool paused) {
    if (!enabled) return;
    if (paused) StopAll();
    OnChangeListeners();
}

}  // namespace Games
