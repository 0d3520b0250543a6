#pragma once
#include "core/access/Access.h"
#include "wealth/prices/Price.h"
#include "wealth/rewards/Reward.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// One offer of the shop.
class ShopSlotSettings {
public:
    std::string Name;
    int Id = 0;
    Games::Reward* Reward = nullptr;
    std::unique_ptr<Games::Price> Price;
    std::unique_ptr<Games::Access> Access;  // none: always on sale

    bool IsEnabled() const { return !Access || Access->IsEnabled(); }
};

enum class ShopSlotUIType { Pack, Line, Cube, More };
enum class ShopSlotUIPage { None = 0, HotOffer = 1, Simple = 2 };

/// How some offers look, and on which pages.
struct ShopSlotUISettings {
    std::vector<int> SlotIds;
    std::string Prefab, Header, Label;
    ShopSlotUIType SlotType = ShopSlotUIType::Pack;
    int Pages = 0;
    std::unique_ptr<Games::Access> Access;

    bool Shows(int slotId, ShopSlotUIPage page) const;
};

class ShopSettings {
public:
    /// Throws at an id that stands twice, or an offer without reward or price; those before it stay.
    void ReadSlots(std::string_view json);
    void ReadUI(std::string_view json);

    /// What is on sale now, as ordered in the file.
    std::vector<const ShopSlotSettings*> GetEnabled() const;
    /// None when there is no such offer.
    const ShopSlotSettings* Get(int slotId) const;
    /// The first that applies now; none when the offer isn't shown on that page.
    const ShopSlotUISettings* FindUI(int slotId, ShopSlotUIPage page) const;
    /// Templates of all looks that these offers have.
    std::vector<std::string> GetIdsToLoad(const std::vector<const ShopSlotSettings*>& slots) const;
    const ShopSlotSettings* FindSlotByPurchaseName(std::string_view name) const;

private:
    std::vector<std::unique_ptr<ShopSlotSettings>> slots;
    std::vector<ShopSlotUISettings> looks;
};

}  // namespace Games
