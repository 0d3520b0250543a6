#include "core/server/GameServerUserSaves.h"
#include "core/server/GameServerConnection.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

using Method = Engine::WebRequest::Method;

// The id may come from a save or a server: whatever it holds, it stays one part of the path.
static std::string Endpoint(const std::string& saveId) { return "/game/" + Engine::WebRequest::Escape(saveId); }

Engine::Async<UserSaveInfoResponse> GameServerUserSaves::Get(std::string saveId) {
    Engine::Json answer = co_await GameServerConnection::Invoke(Method::Get, Endpoint(saveId));
    if (answer.Entries().empty()) co_return UserSaveInfoResponse{};
    for (const char* key : {"state", "userId"})
        if (!answer.Find(key)) Engine::Log::Error("UserSaveInfoResponse: Cant find key = {0}", key);
    const Engine::Json& id = answer["userId"];  // a text or a number, as the server likes
    co_return UserSaveInfoResponse{
        DictUtils::ReadString(answer, "state"), id.IsText() || id.IsNull() ? id.Text() : id.Dump()};
}

Engine::Async<> GameServerUserSaves::Save(std::string saveId, std::string text) {
    co_await GameServerConnection::Invoke(Method::Post, Endpoint(saveId), {{"state", std::move(text)}});
}

Engine::Async<> GameServerUserSaves::Remove(std::string saveId) {
    co_await GameServerConnection::Invoke(Method::Delete, Endpoint(saveId));
}

}  // namespace Games
