#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include "foundation/tweens/OwnTween.h"
#include <string>
#include <string_view>

namespace Games {

/// One looping track at a time. It fades in, and from one track to the next.
class MusicManager {
public:
    /// The switch was set.
    Engine::Event<> OnChangeListeners;

    virtual ~MusicManager();

    /// Makes a track the current one; nothing when it is already. Off or paused, it is heard later.
    void Play(std::string_view name);
    /// Forgets the track.
    void Stop();
    void Pause();
    void Resume();
    /// Silence for about that many seconds, with soft edges.
    void Fade(float duration);

    /// The player's switch; off until the saved state is read.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool to);
    Engine::Json GetStates() const;
    void ReadStates(const Engine::Json& data);
    void SetPause(bool paused);
    float GetMusicVolume() const;
    const std::string& Name() const { return name; }

protected:
    virtual void PlayTrack(std::string_view name, float volume, float timeShouldPlaying) = 0;
    virtual void StopTrack() = 0;
    virtual void SetMusicVolume(float to) = 0;

private:
    void AppearMusic(float position);
    void ChangeMusic();
    void ChangeMusicTrack();
    void Silence();
    void ResetVolumeTimer();
    void ClearVolumeTimer();
    void OnFadeComplete();
    void SetVolume(float to);
    void SetFadeVolume(float to);
    float Elapsed() const;  // where the track would be by now

    std::string name;
    bool enabled = false, playing = false;
    float trackVolume = 1, startTime = 0;
    float volume = 1, fadeVolume = 1;  // of appearing and changing, and of a sound that wants silence
    OwnTween volumeTimer, fadeTimer;
};

}  // namespace Games
