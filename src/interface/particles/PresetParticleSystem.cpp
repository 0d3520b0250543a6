/*
 * Scales a preset's durations and delays by 1 + value: -0.25 turns 2 into 1.5.
 */
#include "interface/particles/PresetParticleSystem.h"

namespace Games {

void PresetParticleSystem::CuttingDuration(float value) {
    for (float& seconds : Duration) seconds *= 1 + value;
    for (float& seconds : StartDelay) seconds *= 1 + value;
}

}  // namespace Games
