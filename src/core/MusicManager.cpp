#include "core/MusicManager.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Time.h"

namespace Games {

namespace {
constexpr float Level = .5f;
}

void MusicManager::Play(std::string_view track)
{
    if (track == name) return;
    name = track;
    startTime = Engine::Time::Frame();
    const TrackSettings* settings = Game::Sounds->Settings.Find(track);
    trackVolume = settings ? settings->Volume : 1;
    if (enabled) AppearMusic(0);
}

void MusicManager::AppearMusic(float position)
{
    playing = true;
    PlayTrack(name, GetMusicVolume(), position);
}

void MusicManager::Silence()
{
    playing = false;
    StopTrack();
}

void MusicManager::Stop()
{
    Silence();
    name.clear();
}

void MusicManager::Pause() { Silence(); }
void MusicManager::Resume() { AppearMusic(Elapsed()); }
void MusicManager::Fade(float) {}

void MusicManager::SetEnabled(bool to)
{
    if (!name.empty()) {
        if (enabled && !to) Silence();
        if (!enabled && to) AppearMusic(Elapsed());
    }
    enabled = to;
    OnChangeListeners();
}

Engine::Json MusicManager::GetStates() const { return Engine::Json::Object().Set("enabled", enabled); }
void MusicManager::ReadStates(const Engine::Json& data) { SetEnabled(data["enabled"].Bool()); }

void MusicManager::SetPause(bool paused)
{
    if (name.empty()) return;
    if (paused) Silence();
    else if (enabled) AppearMusic(Elapsed());
}

float MusicManager::GetMusicVolume() const { return volume * Level * fadeVolume * trackVolume; }
float MusicManager::Elapsed() const { return Engine::Time::Frame() - startTime; }

}  // namespace Games
