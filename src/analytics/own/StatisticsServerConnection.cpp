/*
 * Keeps one connection, an on/off switch and a request counter in a static state that the
 * functions here share. Init makes the connection, or leaves it null when the address is empty.
 * Send uses it without looking, so CanSend has to be asked first.
 */
#include "analytics/own/StatisticsServerConnection.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "foundation/utils/SmallJson.h"
#include <memory>

namespace Games {

namespace {

struct State {
    std::unique_ptr<ServerConnection> connection;
    bool available = true;
    std::uint64_t requestId = 0;
};
Engine::Static<State> state;

}  // namespace

void StatisticsServerConnection::Init(const ServerConnectionConfig& config) {
    state->connection = config.ServerUrl.empty() ? nullptr : std::make_unique<ServerConnection>(config);
    // The first request after Init gets number 0, the next 1.
    state->requestId = 0;
}

void StatisticsServerConnection::SetAvailable(bool on) { state->available = on; }
bool StatisticsServerConnection::IsAvailable() { return state->available; }

bool StatisticsServerConnection::CanSend() {
    return state->available && state->connection && Engine::App::GetNetwork() != Engine::App::Network::None;
}

std::uint64_t StatisticsServerConnection::GetId() { return state->requestId++; }

Engine::Async<bool> StatisticsServerConnection::Send(Engine::Json request) {
    try {
        co_await state->connection->Invoke(
            {Engine::WebRequest::Method::Post, "/", {{"request", SmallJson::Write(request)}}, Game::ServerTime->Now()});
        co_return true;
    } catch (const std::exception& e) {
        // A failed call ends here as false instead of an exception, so the caller can keep its
        // events and try again.
        Engine::Log::Warning("Statistics wait for their server: {0}", e.what());
    }
    co_return false;
}

}  // namespace Games
