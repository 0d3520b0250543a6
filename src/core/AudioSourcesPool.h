#pragma once
#include "engine/Audio.h"
#include "engine/SceneObject.h"

namespace Games {

/// Audio sources on one scene object. Each player keeps the one it gets: only so does it know whether its own sound
/// still plays.
class AudioSourcesPool {
public:
    void Init(Engine::SceneObject* carrier) { object = carrier; }
    /// One that nobody has; none without a carrier.
    Engine::AudioSource* GetEmpty() { return object ? object->Add<Engine::AudioSource>() : nullptr; }

private:
    Engine::Ref<Engine::SceneObject> object;
};

}  // namespace Games
