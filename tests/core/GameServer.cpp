/*
 * Plays the server of the game from a map in memory. The constructor hands web requests to Answer,
 * where the mood may settle the reply before anything else is looked at. What gets past that must
 * carry the signature that IsSigned works out again from the request itself; a mismatch is counted
 * in Refused and answered with an error inside a 200. After that the save is read, written or
 * erased under the id in the path.
 */
#include "core/GameServer.h"
#include "engine/Json.h"
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <thread>

static std::string Mac(const std::string& text) {
    unsigned char mac[32];
    unsigned size = 0;
    std::string key = GameServer::Secret;
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(text.data()), text.size(),
        mac, &size);
    // 32 bytes make 44 characters of base64, and EVP_EncodeBlock adds a closing zero.
    unsigned char base64[45];
    EVP_EncodeBlock(base64, mac, 32);
    return reinterpret_cast<char*>(base64);
}

static std::string Header(const ContentServer::Request& request, const std::string& name) {
    auto at = request.headers.find("\r\n" + name + ": ");
    if (at == std::string::npos) return {};
    // The 4 stands for the line break before the name and the ": " after it.
    at += name.size() + 4;
    return request.headers.substr(at, request.headers.find("\r\n", at) - at);
}

static std::string Unescape(const std::string& text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); i++) {
        if (text[i] == '%') plain += char(std::stoi(text.substr(i + 1, 2), nullptr, 16)), i += 2;
        else plain += text[i] == '+' ? ' ' : text[i];
    }
    return plain;
}

GameServer::GameServer() {
    web.SetHandler([this](const ContentServer::Request& request) { return Answer(request); });
}

std::string GameServer::Url() const {
    std::string address = web.Address();
    address.pop_back();
    return address;
}

bool GameServer::IsSigned(const ContentServer::Request& request) const {
    std::string digest = Mac(request.body);
    std::string signature =
        Mac(request.method + " " + web.Address() + request.path + " " + digest + " " + Header(request, "x-timestamp"));
    return Header(request, "x-content-digest") == digest && Header(request, "x-signature") == signature &&
        !Header(request, "x-device-id").empty();
}

ContentServer::Reply GameServer::Answer(const ContentServer::Request& request) {
    using Way = ContentServer::Way;
    // A full server refuses only POST, so saves can still be read and deleted.
    if (Mood == Mood::Broken || (Mood == Mood::Full && request.method == "POST"))
        return {500, "out of order", Way::Answer};
    if (Mood == Mood::Hanging) return {200, "", Way::Hang};
    if (Mood == Mood::Lying) return {200, "<html>Please log in to the network</html>", Way::Answer};
    if (Mood == Mood::Slow) std::this_thread::sleep_for(std::chrono::milliseconds(200));
    if (!IsSigned(request)) {
        Refused++;
        return {200, R"({"error": {"code": 7, "message": "wrong signature"}})", Way::Answer};
    }
    // The id is cut out before it is unescaped, so a slash written as %2F stays part of it:
    // "game/..%2Fx" gives "../x".
    std::string id = Unescape(request.path.substr(request.path.find('/') + 1));
    if (request.method == "POST") Saves[id] = Unescape(request.body.substr(request.body.find('=') + 1));
    if (request.method == "DELETE") Saves.erase(id);
    if (request.method != "GET") return {200, R"({"ok": true})", Way::Answer};
    // Writes were answered above, so in this mood saves are still stored.
    if (Mood == Mood::NotFound) return {404, "no such save", Way::Answer};
    auto found = Saves.find(id);
    Engine::Json answer = Engine::Json::Object();
    answer.Set("state", found == Saves.end() ? Engine::Json() : Engine::Json(found->second)).Set("userId", 17);
    return {200, answer.Dump(), Way::Answer};
}
