/*
 * Plays a store on a timer, and the chosen answer decides whether it opens, sells, refuses or
 * stays silent. Pay writes a payment to the file first, and Deliver then offers it until the
 * listener takes it, so what wasn't taken outlives a restart. Initialize must come before fetching
 * or buying, since it sets the listener and makes the tween that the later steps are put on.
 */
#include "store/billing/LocalBilling.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/Base64.h"
#include "engine/Crypto.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include <algorithm>

namespace Games {

using Engine::Json;

void LocalBilling::AddProduct(std::string_view id, std::string_view storeId) {
    // The first entry for an id stays. One that the settings don't know is still added, at price
    // 0.
    if (FindProduct(id)) return;
    const PurchaseSettings* sold = settings.Find(id);
    products.push_back(
        {.Id = std::string(id), .StoreId = std::string(storeId), .Currency = "USD", .Price = sold ? sold->Price : 0});
}
// The pointer leads into the products list, so a later AddProduct may make it invalid.
const BillingProduct* LocalBilling::FindProduct(std::string_view id) const {
    auto found = std::ranges::find(products, id, &BillingProduct::Id);
    return found == products.end() ? nullptr : &*found;
}

void LocalBilling::SetPrice(float price, std::string_view currency, std::string_view text) {
    for (BillingProduct& product : products)
        product.Price = price, product.Currency = currency, product.PriceText = text;
}

void LocalBilling::Initialize(IBillingListener* to) {
    listener = to;
    if (!tween) tween.Reset();
    tween->DoAfter(.1f, {this, &LocalBilling::Open});
}
void LocalBilling::Open() {
    if (answer == Answer::Silent) return;
    if (answer == Answer::Closed)
        return listener->OnInitializeFailed(BillingFailure::PurchasingUnavailable, "the local store is closed");
    ReadPayments();
    listener->OnInitialized();
    // MobileStore asks for prices from inside OnInitialized on its first opening and has them
    // after .05 seconds, so it has finished opening before payments arrive at .1.
    tween->DoAfter(.1f, {this, &LocalBilling::Deliver});
}
void LocalBilling::FetchProducts(Engine::Call<void(std::string_view)> onComplete) {
    onFetched = std::move(onComplete);
    tween->DoAfter(.05f, [this] { onFetched({}); });
}

void LocalBilling::InitiatePurchase(std::string_view id) {
    if (answer == Answer::Silent) return;
    // The id must be a known one, as ShowPayment checks. The delayed calls refer to the product's
    // own Id, since the text behind the caller's view may be gone by then.
    const std::string& product = FindProduct(id)->Id;
    auto refuse = [this, &product] { listener->OnPurchaseFailed(*FindProduct(product)); };
    auto pay = [this, &product] {
        Pay(product, answer == Answer::BadReceipt);
        // With NoAnswer the payment is already in the file but nobody is told. It waits for a
        // later Deliver, that of the next opening or of another payment.
        if (answer != Answer::NoAnswer) Deliver();
    };
    // BadReceipt and NoAnswer count as paid too. Late is refused first, and its payment is put on
    // the tween separately with LateDelay.
    bool paid = answer != Answer::Cancelled && answer != Answer::Late && answer != Answer::Closed;
    if (paid) return tween->DoAfter(AnswerDelay, pay);
    tween->DoAfter(AnswerDelay, refuse);
    if (answer == Answer::Late) tween->DoAfter(LateDelay, pay);
}

void LocalBilling::Pay(std::string_view id, bool forged) {
    // The counter makes the transaction unique even for two payments at the same time: after
    // number 4 the next one ends in -5.
    payments.push_back({std::string(id), Engine::Format("GPA.{0}-{1}", Game::ServerTime->Now(), ++number), forged});
    WritePayments();
}

void LocalBilling::Deliver() {
    if (payments.empty()) return;
    std::vector<Payment> left;
    // The list is emptied before the listener runs, so a payment added meanwhile doesn't disturb
    // the loop. Say A and B wait, A is taken, B is not, and C is paid during the loop: B is put
    // back in front, and the list is B, C.
    for (const Payment& payment : std::exchange(payments, {})) {
        auto product = std::ranges::find(products, payment.product, &BillingProduct::Id);
        if (product != products.end()) {
            product->TransactionId = payment.transaction;
            product->Receipt = MakeReceipt(*product, payment);
            if (listener->ProcessPurchase(*product)) continue;
        }
        // A payment for a product that isn't in the list is kept as well, not dropped.
        left.push_back(payment);
    }
    payments.insert(payments.begin(), left.begin(), left.end());
    WritePayments();
}

std::string LocalBilling::MakeReceipt(const BillingProduct& product, const Payment& payment) const {
    Json order = Json::Object();
    order.Set("packageName", settings.AppId).Set("productId", product.StoreId).Set("orderId", payment.transaction);
    std::string text = order.Dump();
    // The signature covers exactly this text, which travels inside the outer JSON as a string, so
    // the check sees the same bytes. A forged payment is signed with another key and fails there.
    std::string signature =
        Engine::Crypto::HmacSha256(payment.forged ? "somebody else's" : settings.ValidationKey, text);
    return Json::Object().Set("json", text).Set("signature", Engine::Base64::Encode(signature)).Dump();
}

void LocalBilling::ReadPayments() {
    auto file = Engine::Files::Read(FileName);
    if (!file) return;
    Json json = Json::Parse(*file);
    // The counter never goes back: with 7 in memory and 5 in the file it stays 7, and no
    // transaction is repeated.
    number = std::max(number, json["number"].Int());
    // A second opening reads the same file again, and without this each waiting payment would be
    // listed twice.
    payments.clear();
    for (const Json& saved : json["payments"].Items())
        payments.push_back({saved["product"].Text(), saved["transaction"].Text(), saved["forged"].Bool()});
}
void LocalBilling::WritePayments() const {
    Json list = Json::Array();
    for (const Payment& payment : payments)
        list.Add(Json::Object()
                .Set("product", payment.product)
                .Set("transaction", payment.transaction)
                .Set("forged", payment.forged));
    Engine::Files::Write(FileName, Json::Object().Set("number", number).Set("payments", std::move(list)).Dump());
}

}  // namespace Games
