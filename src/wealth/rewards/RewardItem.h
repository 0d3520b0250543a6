#pragma once
#include "engine/Json.h"
#include "wealth/rewards/RewardType.h"
#include <memory>
#include <string>

namespace Games {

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
    virtual int Compare(const RewardItem& item) const { return static_cast<int>(Type) - static_cast<int>(item.Type); }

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
