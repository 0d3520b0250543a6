#pragma once
#include "engine/Json.h"
#include "wealth/rewards/HomeScreenPanelsName.h"
#include "wealth/rewards/RewardType.h"
#include <memory>
#include <optional>
#include <string>

namespace Games {

/// How loot of one kind flies home after a level.
struct LootLook {
    enum class Amount {
        Each,     // a picture for each, up to some
        Counted,  // one picture with their number
        One,      // one picture, whatever the number
    };
    int SortingOrder;             // the highest flies first
    std::string_view FlyingView;  // a template
    Amount Shown;
    bool Spiral = false;
};

/// One thing that a reward gives. It can be credited and shown at once, or credited and hidden until what carries it
/// has landed.
class RewardItem {
public:
    explicit RewardItem(RewardType type) : Type(type) {}
    virtual ~RewardItem() = default;

    const RewardType Type;

    virtual void Init(const Engine::Json& json) = 0;
    virtual void Take() = 0;
    /// Credits it when the loot manager is about to let it fly.
    virtual void TakeByLoot() { Take(); }
    virtual void TakeAndHide();
    virtual void HideValue() {}
    virtual void ShowValue() {}

    virtual bool CanMerge(const RewardItem& item) const { return item.Type == Type; }
    virtual void Merge(const RewardItem& item) = 0;
    virtual std::unique_ptr<RewardItem> Clone() const = 0;
    /// Below 0 when it stands before the other.
    virtual int Compare(const RewardItem& item) const { return int(Type) - int(item.Type); }

    /// The panel that counts it; none for what no panel shows.
    virtual std::optional<HomeScreenPanelsName> GetFlyTarget() const { return {}; }
    /// None for what doesn't fly after a level.
    virtual const LootLook* GetLootLook() const { return nullptr; }
    /// Offers of the shop picture it beside the others.
    virtual bool ShownInShop() const { return HasIconTexture(); }

    // Names of sprites, and texts with sprite tags.
    virtual bool HasIconTexture() const { return false; }
    virtual std::string GetIconTexture() const;
    virtual std::string GetTooltipIconTexture() const { return GetIconTexture(); }
    virtual std::string GetSaleIconTexture() const { return GetIconTexture(); }
    virtual std::string GetShopIconTexture() const { return GetIconTexture(); }
    virtual std::string GetLootIconTexture() const { return GetIconTexture(); }
    virtual std::string GetIconText() const { return {}; }
    virtual std::string GetTooltipIconText() const { return GetIconText(); }
    virtual std::string GetFontIcon() const { return {}; }
};

}  // namespace Games
