#pragma once
#include "game/loading/Preloader.h"

namespace Games {

/// Starts the engine's online services. There are none here.
class UnityGameServicesLoader : public Preloader {
public:
    Engine::Async<> Start() override {
        Complete();
        co_return;
    }
};

}  // namespace Games
