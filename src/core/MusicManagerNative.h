#pragma once
#include "core/AudioClipPlayer.h"
#include "core/MusicManager.h"
#include "core/SoundTakes.h"

namespace Games {

/// Plays the track on an audio source of the engine.
class MusicManagerNative : public MusicManager {
public:
    void Init(Engine::SceneObject* carrier) { sourcesPool.Init(carrier); }

protected:
    void PlayTrack(std::string_view name, float volume, float timeShouldPlaying) override {
        player.Stop();
        bool goesOn = timeShouldPlaying > 0 && SoundTakes::IsTake(player.Name(), name);
        player.LoadAndPlay(goesOn ? player.Name() : takes.Pick(name), volume, true, timeShouldPlaying);
    }
    void StopTrack() override { player.Stop(); }
    void SetMusicVolume(float to) override { player.SetVolume(to); }

private:
    AudioSourcesPool sourcesPool;
    SoundTakes takes;
    AudioClipPlayer player{sourcesPool};
};

}  // namespace Games
