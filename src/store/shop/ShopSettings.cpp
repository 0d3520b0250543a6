/*
 * Reads the shop's offers and their looks from two JSON texts and answers questions about them.
 * Offers and looks are tied by offer id only, and nothing checks that an id in a look has an
 * offer. Access is asked at each call, so GetEnabled and FindUI may answer differently as the game
 * goes on.
 */
#include "store/shop/ShopSettings.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "store/StorePrices.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

using Engine::Json;

// Every bit of page must be in Pages. With Pages = 2, page HotOffer gives 1 & ~2 = 1 and fails,
// while Simple gives 2 & ~2 = 0 and passes; None passes with whatever Pages holds.
bool ShopSlotUISettings::Shows(int slotId, ShopSlotUIPage page) const {
    return std::ranges::find(SlotIds, slotId) != SlotIds.end() && (int(page) & ~Pages) == 0 &&
        (!Access || Access->IsEnabled());
}

void ShopSettings::ReadSlots(std::string_view text) {
    Json json = SettingsJson::Parse(text);
    for (const Json& record : json["List"].Items()) {
        auto slot = std::make_unique<ShopSlotSettings>();
        slot->Name = record["Name"].Text();
        slot->Id = record["Id"].Int();
        slot->Reward = Reward::TryCreate(record["Reward"]);
        slot->Price = Price::TryCreate(record["Price"]);
        slot->Access = Access::TryCreate(record["Access"]);
        // Checked before the slot is added, or it would find itself.
        if (Get(slot->Id)) throw std::runtime_error(Engine::Format("Duplicate slot with id={0}", slot->Id));
        if (!slot->Reward || !slot->Price)
            throw std::runtime_error(Engine::Format("The slot with id={0} has no reward or no price", slot->Id));
        slots.push_back(std::move(slot));
    }
}

void ShopSettings::ReadUI(std::string_view text) {
    Json json = SettingsJson::Parse(text);
    for (const Json& record : json["List"].Items()) {
        ShopSlotUISettings ui;
        for (const Json& id : record["SlotIds"].Items()) ui.SlotIds.push_back(id.Int());
        ui.SlotType = EnumUtils::ToEnum<ShopSlotUIType>(record["SlotType"].Text());
        ui.Prefab = record["Prefab"].Text();
        ui.Access = Access::TryCreate(record["Access"]);
        // Names add up as bits: HotOffer and Simple give 1 | 2 = 3.
        for (const Json& page : record["Pages"].Items())
            ui.Pages |= int(EnumUtils::ToEnum<ShopSlotUIPage>(page.Text()));
        ui.Header = record["Header"].Text();
        ui.Label = record["Label"].Text();
        looks.push_back(std::move(ui));
    }
}

std::vector<const ShopSlotSettings*> ShopSettings::GetEnabled() const {
    std::vector<const ShopSlotSettings*> enabled;
    for (const auto& slot : slots)
        if (slot->IsEnabled()) enabled.push_back(slot.get());
    return enabled;
}
const ShopSlotSettings* ShopSettings::Get(int slotId) const {
    auto found = std::ranges::find(slots, slotId, &ShopSlotSettings::Id);
    return found == slots.end() ? nullptr : found->get();
}
// Looks are tried in reading order, so a special one must stand before the general one. The
// pointer leads into the vector itself and may dangle after another ReadUI, unlike those to
// offers, which are allocated one by one.
const ShopSlotUISettings* ShopSettings::FindUI(int slotId, ShopSlotUIPage page) const {
    auto found = std::ranges::find_if(looks, [=](const ShopSlotUISettings& ui) { return ui.Shows(slotId, page); });
    return found == looks.end() ? nullptr : &*found;
}

// Pages and the access of a look aren't asked, so a look that opens later has its template among
// the ids too. Looks that share a template give its id more than once.
std::vector<std::string> ShopSettings::GetIdsToLoad(const std::vector<const ShopSlotSettings*>& slots) const {
    std::vector<std::string> ids;
    for (const ShopSlotUISettings& ui : looks) {
        auto shown = [&ui](const ShopSlotSettings* slot) {
            return std::ranges::find(ui.SlotIds, slot->Id) != ui.SlotIds.end();
        };
        if (!ui.Prefab.empty() && std::ranges::any_of(slots, shown)) ids.push_back(ui.Prefab);
    }
    return ids;
}

// Offers that aren't on sale now are found as well; those with another kind of price are passed
// over.
const ShopSlotSettings* ShopSettings::FindSlotByPurchaseName(std::string_view name) const {
    for (const auto& slot : slots)
        if (auto* cash = dynamic_cast<const PriceCash*>(slot->Price.get()); cash && cash->Name == name)
            return slot.get();
    return nullptr;
}

}  // namespace Games
