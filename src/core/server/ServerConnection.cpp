/*
 * Makes a signed call and returns the answer as a JSON object. Invoke passes the data to Call,
 * which repeats Send after a failure; Send builds and signs a new request each time. A failed
 * attempt travels up as an empty optional, and Invoke turns it into an exception. The timestamp
 * comes with the data, so both attempts carry the same one.
 */
#include "core/server/ServerConnection.h"
#include "core/server/GameRequestSecurity.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/QueryUtils.h"
#include <stdexcept>

namespace Games {

using Engine::Async, Engine::Json, Engine::WebRequest;

namespace {

constexpr float AttemptDelay = .5f;
// With the default timeout the worst case is 4.5 + 0.5 + 4.5 = 9.5 seconds, just within the ten
// that the config allows. Raising any of these numbers breaks that.
constexpr int MaxAttempts = 2;

}  // namespace

ServerConnection::ServerConnection(const ServerConnectionConfig& config)
    : serverUrl(config.ServerUrl),
      queryString(QueryUtils::MakeQueryString(config.UrlParams)),
      requestTimeout(config.RequestTimeout) {}

// A POST gets neither its parameters nor the common query in the URL; Send puts its parameters
// into the form. For the others, a=1 with a common query v=2 gives "/game/7?a=1&v=2", or "&" in
// place of "?" when the server URL already has a query.
std::string ServerConnection::MakeUrl(const RequestData& data) const {
    std::string url = serverUrl + data.Endpoint;
    if (data.Method == WebRequest::Method::Post) return url;
    char separator = serverUrl.find('?') == std::string::npos ? '?' : '&';
    if (!data.Params.empty()) {
        url += separator + QueryUtils::MakeQueryString(data.GetParams()) + "&" + queryString;
    } else if (!queryString.empty()) {
        url += separator + queryString;
    }
    return url;
}

Async<std::optional<std::string>> ServerConnection::Send(RequestData data) const {
    data.ContentDigest = GameRequestSecurity::CalcContentDigest(data);
    WebRequest request(data.Method, MakeUrl(data));
    if (data.Method == WebRequest::Method::Post) request.SetForm(data.Params);
    request.SetTimeout(requestTimeout);
    // Signing comes after the URL and form are set, since the signature covers both.
    GameRequestSecurity::Sign(request, data.Timestamp);
    co_await request.Send();
    if (request.GetResult() == Engine::WebResult::Success) co_return request.TakeData();
    // It has nothing by that name: an answer like any other, and the same at a second try.
    if (data.Method == WebRequest::Method::Get && request.GetStatus() == 404) co_return "{}";
    Engine::Log::Warning("JsonConnectionRequest exception: {0}. Message: {1}. Data: {2}", request.GetResult(),
        request.GetError(), request.GetStatus());
    co_return std::nullopt;
}

// The data is copied for each attempt, so the second is the same call. After the last failure it
// returns at once, without another delay.
Async<std::optional<std::string>> ServerConnection::Call(RequestData data) const {
    for (int attempt = 1;; attempt++) {
        if (auto answer = co_await Send(data)) co_return answer;
        if (attempt == MaxAttempts) co_return std::nullopt;
        co_await Engine::Delay(AttemptDelay);
    }
}

Async<Json> ServerConnection::Invoke(RequestData data) const {
    if (serverUrl.empty()) throw std::runtime_error("There is no game server");
    auto text = co_await Call(std::move(data));
    if (!text) throw std::runtime_error("Not exists request result. Can not connect to server.");
    Json answer = Json::Parse(*text);
    if (!answer.IsObject()) throw std::runtime_error("Empty result of JSON");
    // Only an object under "error" counts as an error; an answer with null or a text there is
    // returned like any other.
    if (const Json& error = answer["error"]; error.IsObject())
        throw std::runtime_error(Engine::Format("Server error. Code: {0}. Message: {1}",
            DictUtils::ReadInt(error, "code"), DictUtils::ReadString(error, "message")));
    co_return answer;
}

}  // namespace Games
