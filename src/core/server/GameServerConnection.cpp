/*
 * Holds the one connection to the game's server for the whole program, with a flag that tells
 * whether to use it. Init has to come before Invoke, which throws otherwise. Invoke stamps a call
 * with the server time once, and the connection does the rest.
 */
#include "core/server/GameServerConnection.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/App.h"
#include "engine/Static.h"
#include <memory>
#include <stdexcept>

namespace Games {

namespace {

struct State {
    std::unique_ptr<ServerConnection> connection;
    // Nothing sets this back to true after Disable. It is also true before Init, so it doesn't
    // tell whether a connection exists.
    bool available = true;
};
Engine::Static<State> state;

}  // namespace

void GameServerConnection::Init(const ServerConnectionConfig& config) {
    // Replaces an earlier connection and destroys it, so no call may be under way on it. With an
    // empty URL the connection is still made: IsInited is true and IsAvailable false.
    state->connection = std::make_unique<ServerConnection>(config);
    if (config.ServerUrl.empty()) Disable();
}

void GameServerConnection::Disable() { state->available = false; }
bool GameServerConnection::IsAvailable() { return state->available; }
bool GameServerConnection::IsInited() { return state->connection != nullptr; }
bool GameServerConnection::IsInternetReachable() { return Engine::App::GetNetwork() != Engine::App::Network::None; }

Engine::Async<Engine::Json> GameServerConnection::Invoke(
    Engine::WebRequest::Method method, std::string endpoint, Engine::WebRequest::Form params) {
    if (!IsInited())
        throw std::logic_error(
            "Connection for GameServer is not yet inited. Did you call GameServerConnection.Init()?");
    co_return co_await state->connection->Invoke(
        {method, std::move(endpoint), std::move(params), Game::ServerTime->Now()});
}

}  // namespace Games
