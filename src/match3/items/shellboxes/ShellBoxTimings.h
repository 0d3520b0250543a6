/*
 * Holds three timing values for shell boxes, all zero until something fills them in.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct ShellBoxTimings {
    float ShellBoxDestroyDuration = 0, ShellBoxDissapearDelay = 0, ShellBoxLockFallingDuration = 0;

    TIMINGS(ShellBoxDestroyDuration, ShellBoxDissapearDelay, ShellBoxLockFallingDuration)
};

}  // namespace Games
