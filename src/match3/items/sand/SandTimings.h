#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct SandTimings {
    float SandUpdateDuration = 0, SandCreatorLockFallingDuration = 0, VortexAnimationDuration = 0,
          SpriteChangeDelayForVortex = 0, SandCreatorFirstSandDelay = 0, SandCreatorSecondSandDelay = 0,
          SandCreatorDestroyParticlesDelay = 0, SandCreatorCreateSandParticlesDelay = 0,
          SandCreatorDestroyViewDelay = 0, SandCreatorDestroyDelay = 0, SandCreatorDropDelay = 0;
    int SandJarHitFps = 0;

    TIMINGS(SandUpdateDuration, SandCreatorLockFallingDuration, VortexAnimationDuration, SpriteChangeDelayForVortex,
        SandCreatorFirstSandDelay, SandCreatorSecondSandDelay, SandCreatorDestroyParticlesDelay,
        SandCreatorCreateSandParticlesDelay, SandCreatorDestroyViewDelay, SandCreatorDestroyDelay, SandCreatorDropDelay,
        SandJarHitFps)
};

}  // namespace Games
