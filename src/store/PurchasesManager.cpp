#include "store/PurchasesManager.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "events/YarEventsManager.h"
#include "foundation/utils/DictUtils.h"
#include "interface/popups/PurchasePopup.h"
#include "store/ShopManager.h"
#include "wealth/LevelsManager.h"
#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace Games {

using Engine::Json;

void PurchasesManager::InitComplete(bool success) {
    initialized = success;
    OnInitializedListeners(success);
}

bool PurchasesManager::ReadyToExecute() const {
    return initialized && !executingPurchaseSettings && Engine::App::GetNetwork() != Engine::App::Network::None;
}

std::string PurchasesManager::GetPriceText(std::string_view name) const {
    const PurchaseSettings* settings = Settings.Find(name);
    char digits[32];
    auto end = std::to_chars(digits, std::end(digits), settings ? settings->Price : 0).ptr;
    return "$" + std::string(digits, end);
}

// ---- Paying

void PurchasesManager::Execute(std::string_view name, Engine::Call<void(bool)> onComplete) {
    const PurchaseSettings* settings = Settings.Find(name);
    if (!settings)
        throw std::runtime_error(
            Engine::Format("Cant execute purchase {0}. There is not such purchase in dictionary", name));
    if (!ReadyToExecute()) {
        std::string running = executingPurchaseSettings ? executingPurchaseSettings->Name : "";
        throw std::runtime_error(Engine::Format("Cant execute purchase {0}. {1} is not completed", name, running));
    }
    waiting.Lock();
    executingCallback = std::move(onComplete);
    executingPurchaseSettings = settings;
    patience.Reset([this] {
        unanswered = true;
        StopWaiting();
        ExecuteComplete(false, nullptr);
    });
    patience->Wait(MaxWait);
    ExecuteReally(settings->Name, {this, &PurchasesManager::ExecuteComplete});
}

void PurchasesManager::ExecuteComplete(bool success, const Purchase* purchase) {
    if (success) {
        if (purchase) Game::Statistics->TrackRealPayment(*purchase, *executingPurchaseSettings);
        lastPurchaseLevel = Game::Levels->GetCurrLevelNumber();
    }
    patience.Kill();
    waiting.Unlock();
    executingPurchaseSettings = nullptr;
    if (auto callback = std::exchange(executingCallback, {})) callback(success);
    unanswered = false;
}

bool PurchasesManager::HasTaken(std::string_view transactionId) const {
    return std::ranges::find(taken, transactionId) != taken.end();
}
void PurchasesManager::SetTaken(std::string_view transactionId) {
    if (HasTaken(transactionId)) return;
    if (taken.size() >= RememberedTransactions) taken.erase(taken.begin());
    taken.emplace_back(transactionId);
}

// ---- Paid while nobody waited

bool PurchasesManager::Find(std::string Purchase::* field, const std::string& value) const {
    return std::ranges::find(lostPurchases, value, field) != lostPurchases.end();
}

void PurchasesManager::TryAddLostPurchase(const Purchase& purchase) {
    const PurchaseSettings* settings = Settings.Find(purchase.Name);
    if (!settings) return Engine::Log::Error("Cant find settings for lost purchase {0}", purchase.Name);
    if (!settings->AccumulatesLoses && Find(&Purchase::Name, purchase.Name)) return;
    lostPurchases.push_back(purchase);
    OnChangeListeners();
}

bool PurchasesManager::TryAcceptLostPurchases() {
    for (std::size_t i = 0; i < lostPurchases.size(); i++) {
        // What is no longer sold waits: it was paid for, and may come back.
        const PurchaseSettings* settings = Settings.Find(lostPurchases[i].Name);
        const Reward* given = settings ? Game::Shop->TryAcceptLostPurchase(*settings) : nullptr;
        if (!given && settings) given = Game::YarEvents->Logic.TryAcceptLostPurchase(*settings);
        if (!given) continue;
        Purchase purchase = std::move(lostPurchases[i]);
        lostPurchases.erase(lostPurchases.begin() + std::ptrdiff_t(i));
        Game::Statistics->TrackRealPayment(purchase, *settings);
        Game::Statistics->TrackInterfacesEvent("LostPurchasePopup", StatEventInterfaces::Open);
        PurchasePopupController::Open(true, {}, given, true);
        OnChangeListeners();
        return true;
    }
    return false;
}

// ---- Saved

void PurchasesManager::ReadStates(const Json& data) {
    if (data.IsNull()) return;
    for (const Json& id : data["taken"].Items()) SetTaken(id.Text());
    for (const Json& saved : data["lost"].Items()) {
        if (saved.IsNull()) continue;
        Purchase purchase;
        purchase.ReadStates(saved);
        bool known = !purchase.TransactionId.empty() && Find(&Purchase::TransactionId, purchase.TransactionId);
        if (!known) lostPurchases.push_back(std::move(purchase));
    }
    lastPurchaseLevel = std::clamp(data["ext"].Int(), 0, DictUtils::MaxCount);
}

void PurchasesManager::KeepLostPurchases(const Json& list) {
    std::vector<Purchase> held = lostPurchases;
    for (const Json& saved : list.Items()) {
        Purchase purchase;
        purchase.ReadStates(saved);
        if (const std::string& id = purchase.TransactionId; !id.empty()) {
            if (HasTaken(id) || Find(&Purchase::TransactionId, id)) continue;
            SetTaken(id);
        } else if (auto same = std::ranges::find(held, purchase.GetStates(), &Purchase::GetStates);
            same != held.end()) {
            held.erase(same);  // both records have it
            continue;
        }
        lostPurchases.push_back(std::move(purchase));
    }
}

Json PurchasesManager::GetStates() const {
    Json lost = Json::Array(), ids = Json::Array();
    for (const Purchase& purchase : lostPurchases) lost.Add(purchase.GetStates());
    for (const std::string& id : taken) ids.Add(id);
    return Json::Object().Set("lost", std::move(lost)).Set("ext", lastPurchaseLevel).Set("taken", std::move(ids));
}

}  // namespace Games
