#pragma once
#include "core/AudioClipPlayer.h"
#include "core/SoundsManager.h"
#include <map>
#include <memory>
#include <random>
#include <string>

namespace Games {

/// Plays sounds on the engine's audio sources. Of a sound with several takes (NAME, NAME_2, NAME_3 …) it picks one by
/// chance, never the same twice running.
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
    struct Takes {
        int count = 0, last = 0;  // from 0
    };
    std::string PickTake(std::string_view name);

    AudioSourcesPool sourcesPool;
    std::vector<std::unique_ptr<AudioClipPlayer>> players;
    std::map<std::string, Takes, std::less<>> takes;
    std::minstd_rand chance;  // its own, so that the board is the same with sounds and without
};

}  // namespace Games
