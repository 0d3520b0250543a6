#pragma once
#include "core/AudioSourcesPool.h"
#include <string>
#include <string_view>

namespace Games {

class ResLoader;

/// One sound or track that is being loaded or played.
class AudioClipPlayer {
public:
    explicit AudioClipPlayer(AudioSourcesPool& pool) : sourcesPool(&pool) {}
    AudioClipPlayer(const AudioClipPlayer&) = delete;
    ~AudioClipPlayer() { StopLoading(); }

    /// A sound that came late starts where it would be by now; a looping one at the given position.
    void LoadAndPlay(std::string_view name, float volume, bool loop, float timeShouldPlaying);
    void Stop();
    void SetVolume(float to);
    bool Playing() const { return source && source->IsPlaying(); }
    bool Loading() const { return loader; }
    bool Active() const { return Loading() || Playing(); }
    const std::string& Name() const { return name; }

private:
    void Play();
    void OnLoaded();
    void StopLoading();

    AudioSourcesPool* sourcesPool;
    std::string name;
    float volume = 0, startTime = 0, timeShouldPlaying = 0;
    bool loop = false;
    Engine::Ref<Engine::AudioSource> source;
    ResLoader* loader = nullptr;
};

}  // namespace Games
