/*
 * Accepts a receipt only if its signature matches the inner order text and the order belongs to
 * this app, and returns the ids from that same text.
 */
#include "store/billing/PurchasesValidator.h"
#include "engine/Base64.h"
#include "engine/Crypto.h"
#include "engine/Json.h"
#include "engine/Log.h"

namespace Games {

using Engine::Json;

std::optional<GooglePlayReceipt> PurchasesValidator::ParseReceipt(
    std::string_view receipt, std::string_view key, std::string_view app) {
    Json json = Json::Parse(receipt);
    const std::string& text = json["json"].Text();
    Json order = Json::Parse(text);
    // The text is signed as it came, since writing the JSON anew could change its bytes. An empty
    // key refuses every receipt.
    bool signedByStore =
        !key.empty() && json["signature"].Text() == Engine::Base64::Encode(Engine::Crypto::HmacSha256(key, text));
    if (!signedByStore || order["packageName"].Text() != app || order["orderId"].Text().empty()) {
        Engine::Log::Info("Invalid receipt, not unlocking content");
        return {};
    }
    return GooglePlayReceipt{order["orderId"].Text(), order["productId"].Text()};
}

}  // namespace Games
