#include "core/MusicManager.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Time.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

namespace {

constexpr float Level = .5f, AppearDuration = .8f;
constexpr float FadeDurationMax = .33f, FadeDurationKoeff = .33f, FadedVolume = 0;

}  // namespace

MusicManager::~MusicManager() {
    ClearVolumeTimer();
    OnFadeComplete();
}

void MusicManager::Play(std::string_view track) {
    if (track == name) return;
    name = track;
    startTime = Engine::Time::Frame();
    const TrackSettings* settings = Game::Sounds->Settings.Find(track);
    trackVolume = settings ? settings->Volume : 1;
    if (!enabled) return;
    if (playing) ChangeMusic();
    else AppearMusic(0);
}

void MusicManager::AppearMusic(float position) {
    ResetVolumeTimer();
    volume = 0;
    volumeTimer->FromTo({this, &MusicManager::SetVolume}, 0, 1, AppearDuration).SetEase(EaseType::QuadIn);
    playing = true;
    PlayTrack(name, GetMusicVolume(), position);
}

void MusicManager::ChangeMusic() {
    ResetVolumeTimer();
    volumeTimer->FromTo({this, &MusicManager::SetVolume}, volume, 0, AppearDuration).SetEase(EaseType::QuadOut);
    volumeTimer->DoAfter({this, &MusicManager::ChangeMusicTrack}, AppearDuration);
    volumeTimer->FromTo({this, &MusicManager::SetVolume}, 0, 1, AppearDuration)
        .SetEase(EaseType::QuadIn)
        .SetDelay(AppearDuration);
}

void MusicManager::ChangeMusicTrack() {
    playing = true;
    PlayTrack(name, GetMusicVolume(), 0);
}

void MusicManager::ResetVolumeTimer() { volumeTimer.Reset({this, &MusicManager::ClearVolumeTimer}); }

void MusicManager::ClearVolumeTimer() { volumeTimer.Kill(); }

void MusicManager::Fade(float duration) {
    float ramp = std::min(FadeDurationMax, duration * FadeDurationKoeff);
    fadeTimer.Reset({this, &MusicManager::OnFadeComplete});
    fadeTimer->FromTo({this, &MusicManager::SetFadeVolume}, fadeVolume, FadedVolume, ramp).SetEase(EaseType::QuadOut);
    fadeTimer->FromTo({this, &MusicManager::SetFadeVolume}, FadedVolume, 1, ramp)
        .SetEase(EaseType::QuadIn)
        .SetDelay(duration - ramp);
}

void MusicManager::OnFadeComplete() { fadeTimer.Kill(); }

void MusicManager::SetVolume(float to) {
    volume = to;
    SetMusicVolume(GetMusicVolume());
}

void MusicManager::SetFadeVolume(float to) {
    fadeVolume = to;
    SetMusicVolume(GetMusicVolume());
}

void MusicManager::Silence() {
    ClearVolumeTimer();  // or a change of tracks that is under way would start the next one
    playing = false;
    StopTrack();
}

void MusicManager::Stop() {
    Silence();
    name.clear();
}

void MusicManager::Pause() { Silence(); }
void MusicManager::Resume() { AppearMusic(Elapsed()); }

void MusicManager::SetEnabled(bool to) {
    if (!name.empty()) {
        if (enabled && !to) Silence();
        if (!enabled && to) AppearMusic(Elapsed());
    }
    enabled = to;
    OnChangeListeners();
}

Engine::Json MusicManager::GetStates() const { return Engine::Json::Object().Set("enabled", enabled); }
void MusicManager::ReadStates(const Engine::Json& data) { SetEnabled(DictUtils::ReadBool(data, "enabled")); }

void MusicManager::SetPause(bool paused) {
    if (name.empty()) return;
    if (paused) Silence();
    else if (enabled) AppearMusic(Elapsed());
}

float MusicManager::GetMusicVolume() const { return volume * Level * fadeVolume * trackVolume; }
float MusicManager::Elapsed() const { return Engine::Time::Frame() - startTime; }

}  // namespace Games
