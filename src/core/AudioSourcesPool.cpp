/*
 * Gives players an audio source on the carrier object, or null without a carrier.
 */
#include "core/AudioSourcesPool.h"

namespace Games {

Engine::AudioSource* AudioSourcesPool::GetEmpty()
{
    for (auto& source : sources)
        if (source && !source->IsPlaying()) return source;
    return object ? sources.emplace_back(object->Add<Engine::AudioSource>()).Get() : nullptr;
}

}  // namespace Games
