#include "game/loading/UnityGameServicesLoader.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Log.h"

namespace Games {

Engine::Async<> UnityGameServicesLoader::Start() {
    if (auto failure = co_await Services.Initialize("production")) {
        Game::Statistics->TrackUnityGameServiceError(failure->Type, failure->Code);
        Engine::Log::Write(Engine::LogLevel::Exception,
            Engine::Format("UnityGameServicesLoader.Start exception. Exception type: {0}. \n{3}Error code: {1}. Error "
                           "msg: {2}.",
                failure->Type, failure->Code, failure->Message, std::string(72, ' ')));
    }
    Complete();
}

}  // namespace Games
