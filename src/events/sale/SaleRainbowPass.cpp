#include "events/sale/SaleRainbowPass.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "events/YarEventsFactory.h"
#include "events/YarEventsManager.h"
#include "events/sale/SaleRainbowPassPopup.h"
#include <algorithm>

namespace Games {

static YarEventsFactory::Kind<SaleRainbowPass, SaleSettings, SaleStates> kind(YarEventType::RainbowPass);

void SaleRainbowPass::TrackStart(std::int64_t time) {
    Game::Statistics->TrackStartSale(Engine::EnumName(SharedId.Type()), SharedId.EventId());
}

float SaleRainbowPass::GetProgress() const {
    int total = 0, bought = 0;
    for (const SaleSlotSettings& slot : Settings.Slots) {
        if (slot.CountForPurchase == 0) return 0;
        total += slot.CountForPurchase;
        bought += States.GetPurchasedCount(slot.SlotId);
    }
    return total > 0 ? std::min(1.f, float(bought) / float(total)) : 0;
}

void SaleRainbowPass::TryComplete() {
    if (holds > 0) return;
    bool open = std::ranges::any_of(Settings.Slots, [this](auto& slot) {
        return slot.CountForPurchase == 0 || States.GetPurchasedCount(slot.SlotId) < slot.CountForPurchase;
    });
    if (open || Completed()) YarEvent::TryComplete();
    else Complete();
}

SaleRainbowPass::Hold::~Hold() {
    // Another save may have been loaded meanwhile, and the sale be gone with the old one.
    auto* sale = Game::YarEvents ? static_cast<SaleRainbowPass*>(Game::YarEvents->Storage.Find(sid)) : nullptr;
    if (sale && sale->holds > 0) sale->holds--;
}

Engine::Async<bool> SaleRainbowPass::BuySlot(const SaleSlotSettings& slot) {
    if (Completed() || !slot.Price->CanSpend()) co_return false;
    const Hold hold(*this);
    const YarEventSharedId sid = SharedId;
    States.Status = YarEventStatus::Purchasing;
    YarEventStates::Save();
    bool paid = false;
    try {
        paid = co_await slot.Price->SpendAsync();
    } catch (...) {
        Engine::Log::Exception(std::current_exception());
    }
    auto& states = static_cast<SaleStates&>(Game::YarEvents->States.GetStates(sid));
    if (states.Status == YarEventStatus::Purchasing) states.Status = YarEventStatus::None;
    if (paid) states.AcceptSlotReward(slot);
    else YarEventStates::Save();
    co_return paid;
}

bool SaleRainbowPass::TryOpenPopup() {
    if (States.PopupDisplayTime != 0) return false;
    OpenPopup();
    return true;
}
void SaleRainbowPass::OpenPopup() {
    States.PopupDisplayTime = Game::ServerTime->Now();
    YarEventStates::Save();
    SaleRainbowPassPopup::Open(*this);
}

// ---- Icon

bool SaleRainbowPassIconController::Enabled() { return !sale.Completed(); }
void SaleRainbowPassIconController::OnIconClick() { sale.OpenPopup(); }
std::int64_t SaleRainbowPassIconController::EndTime() const { return sale.EndTime(); }

}  // namespace Games
