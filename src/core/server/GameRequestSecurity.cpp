/*
 * Signs requests with a keyed hash. Sign puts the time and a digest of the body into headers, then
 * signs one line made of method, URL, digest and time. The overloads for RequestData build the
 * same kind of line from its fields, with the endpoint in place of the full URL.
 */
#include "core/server/GameRequestSecurity.h"
#include "core/server/ServerSettings.h"
#include "core/state/GameStateSaver.h"
#include "engine/Base64.h"
#include "engine/Crypto.h"
#include "engine/Log.h"
#include "foundation/utils/SmallJson.h"

namespace Games {

static constexpr std::string_view TimestampToken = "x-timestamp", ContentDigestToken = "x-content-digest",
                                  SignatureToken = "x-signature", DeviceId = "x-device-id";

std::string GameRequestSecurity::Mac(std::string_view data) {
    return Engine::Base64::Encode(Engine::Crypto::HmacSha256(ServerSettings::Secret(), data));
}

// The word becomes part of the signed line. Whatever is neither Get nor Post counts as DELETE, so
// a new method needs a case of its own here.
static std::string_view Name(Engine::WebRequest::Method method) {
    using Method = Engine::WebRequest::Method;
    return method == Method::Get ? "GET" : method == Method::Post ? "POST" : "DELETE";
}

// CalcSignature reads the time and digest back from the headers, so both must be set before it. A
// change of URL or body after this call makes the signature wrong.
void GameRequestSecurity::Sign(Engine::WebRequest& request, std::int64_t timestamp) {
    request.SetHeader(TimestampToken, std::to_string(timestamp));
    request.SetHeader(ContentDigestToken, CalcContentDigest(request));
    request.SetHeader(SignatureToken, CalcSignature(request));
    request.SetHeader(DeviceId, GameStateSaver::DeviceId());
}

std::string GameRequestSecurity::CalcContentDigest(const Engine::WebRequest& request) { return Mac(request.GetBody()); }
std::string GameRequestSecurity::CalcSignature(const Engine::WebRequest& request) { return Mac(GetHashStr(request)); }

std::string GameRequestSecurity::GetHashStr(const Engine::WebRequest& request) {
    std::string text(Name(request.GetMethod()));
    text +=
        " " + request.GetUrl() + " " + request.GetHeader(ContentDigestToken) + " " + request.GetHeader(TimestampToken);
    return text;
}

std::string GameRequestSecurity::CalcContentDigest(const RequestData& data) {
    // Only a POST has its parameters in the body. Those of other methods travel in the URL and
    // stay out of the digest.
    const bool hasBody = data.Method == Engine::WebRequest::Method::Post;
    return Mac(hasBody ? SmallJson::Write(data.GetParams()) : "");
}
std::string GameRequestSecurity::CalcSignature(const RequestData& data) { return Mac(GetHashStr(data)); }
// A GET of "/game/7" with digest D at time 100 gives "GET /game/7 D 100".
std::string GameRequestSecurity::GetHashStr(const RequestData& data) {
    return Engine::Format("{0} {1} {2} {3}", Name(data.Method), data.Endpoint, data.ContentDigest, data.Timestamp);
}

}  // namespace Games
