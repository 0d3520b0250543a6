#pragma once
#include "engine/Static.h"

namespace Games {

/// What the board tells the log about itself; testers switch it on.
struct DebugsInfo {
    bool EnabledAdjDebug = false, EnabledLayerDebug = false, EnabledSwapDebug = false;
};
inline Engine::Static<DebugsInfo> Debugs;

}  // namespace Games
