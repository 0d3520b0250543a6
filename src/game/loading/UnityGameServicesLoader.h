#pragma once
#include "game/loading/OnlineServices.h"
#include "game/loading/Preloader.h"

namespace Games {

/// Starts the online services. The game does without them when they fail.
class UnityGameServicesLoader : public Preloader {
public:
    LocalOnlineServices Services;

    Engine::Async<> Start() override;
};

}  // namespace Games
