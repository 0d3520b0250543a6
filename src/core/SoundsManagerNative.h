#pragma once
#include "core/AudioClipPlayer.h"
#include "core/SoundTakes.h"
#include "core/SoundsManager.h"
#include <memory>
#include <string>

namespace Games {

/// Plays sounds on the engine's audio sources.
class SoundsManagerNative : public SoundsManager {
public:
    void Init(Engine::SceneObject* carrier) { sourcesPool.Init(carrier); }
    void Preload(std::string_view id) override;
    void Preload(const std::vector<std::string>& ids) override;
    void Stop(std::string_view name) override;
    void StopAll() override;

protected:
    void PlayTrack(std::string_view name, float volume, bool loop) override;
    bool IsPlayingTrack(std::string_view name) const override;

private:
    AudioSourcesPool sourcesPool;
    std::vector<std::unique_ptr<AudioClipPlayer>> players;
    SoundTakes takes;
};

}  // namespace Games
