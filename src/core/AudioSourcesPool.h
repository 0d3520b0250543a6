#pragma once
#include "engine/Audio.h"
#include "engine/SceneObject.h"
#include <vector>

namespace Games {

/// Audio sources on one scene object, made when all others are busy.
class AudioSourcesPool {
public:
    void Init(Engine::SceneObject* carrier) { object = carrier; }
    /// One that isn't playing; none without a carrier.
    Engine::AudioSource* GetEmpty();

private:
    Engine::Ref<Engine::SceneObject> object;
    std::vector<Engine::Ref<Engine::AudioSource>> sources;
};

}  // namespace Games
