/*
 * Declares the kinds of reward as small classes over three bases: RewardCount for amounts,
 * RewardInfin for seconds, and RewardItem for what has no amount. Each class says how it is
 * credited, which picture and text stand for it, which panel it flies to and whether it flies
 * after a level. Boosters share a template that adds an id to merging, copying and sorting. Reward
 * works with them through RewardItem alone, and asks CanMerge before Merge because the casts
 * inside rely on equal types.
 */
#pragma once
#include "wealth/BoosterId.h"
#include "wealth/rewards/RewardCount.h"

namespace Games {

class RewardCoins : public RewardCount {
public:
    // The default of 0 lets the factory make an empty item that Init or Clone fills.
    explicit RewardCoins(int count = 0) : RewardCount(RewardType::Coins, count) {}
    int SaleIconId = 1;
    void Init(const Engine::Json& json) override;
    void Take() override;
    void HideValue() override;
    void ShowValue() override;
    std::string GetIconTexture() const override { return "shop_icon_coin_2"; }
    // With SaleIconId 3 this is "purchase_icon_coins_3".
    std::string GetSaleIconTexture() const override { return "purchase_icon_coins_" + std::to_string(SaleIconId); }
    std::string GetIconText() const override;
    std::string GetFontIcon() const override { return "<sprite=2>"; }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::Coins; }
    const LootLook* GetLootLook() const override {
        // Static, because callers get its address and use it after the call. By the sorting orders
        // gems (1000) fly before coins (900), and coins before endless lives (890).
        static constexpr LootLook look{900, "LootFlyingCoinView", LootLook::Amount::Each};
        return &look;
    }
    // Coins have an icon, so the default would picture them beside the other items.
    bool ShownInShop() const override { return false; }
};

class RewardGems : public RewardCount {
public:
    explicit RewardGems(int count = 0) : RewardCount(RewardType::Gems, count) {}
    void Take() override;
    void HideValue() override;
    void ShowValue() override;
    std::string GetIconTexture() const override { return "icon_star"; }
    std::string GetFontIcon() const override { return "<sprite=4>"; }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::Gems; }
    const LootLook* GetLootLook() const override {
        // One picture flies for any number of gems, in a spiral.
        static constexpr LootLook look{1000, "LootFlyingStarView", LootLook::Amount::One, true};
        return &look;
    }
};

class RewardLives : public RewardCount {
public:
    explicit RewardLives(int count = 0) : RewardCount(RewardType::Lives, count) {}
    void Take() override;
    void HideValue() override;
    void ShowValue() override;
    std::string GetIconTexture() const override { return "icon_heart"; }
    std::string GetFontIcon() const override { return "<sprite=0>"; }
    // Lives have a panel to fly to but no LootLook, so they don't fly after a level.
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::Lives; }
};

class RewardLivesInfin : public RewardInfin {
public:
    // Count holds seconds here, and merging two of these adds up their time.
    explicit RewardLivesInfin(int secs = 0) : RewardInfin(RewardType::LivesInfin, secs) {}
    void Take() override;
    // The plain Take would show the time at once. Hidden, it waits for ShowValue when the loot
    // lands.
    void TakeByLoot() override { TakeAndHide(); }
    void TakeAndHide() override;
    void ShowValue() override;
    std::string GetIconTexture() const override { return "icon_heart_infin"; }
    std::string GetShopIconTexture() const override { return "shop_icon_heart_infin"; }
    std::string GetTooltipIconTexture() const override { return "shop_icon_heart_infin"; }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::Lives; }
    const LootLook* GetLootLook() const override {
        static constexpr LootLook look{890, "LootFlyingLivesInfinView", LootLook::Amount::One};
        return &look;
    }
};

class RewardLivesRefill : public RewardItem {
public:
    RewardLivesRefill() : RewardItem(RewardType::LivesRefill) {}
    void Init(const Engine::Json&) override {}
    void Take() override;
    // A second refill adds nothing to the first, so merging leaves one item as it is.
    void Merge(const RewardItem&) override {}
    std::unique_ptr<RewardItem> Clone() const override { return std::make_unique<RewardLivesRefill>(); }
    // Needed because RewardItem says no by default; with it the refill is also shown in the shop.
    bool HasIconTexture() const override { return true; }
    std::string GetIconTexture() const override { return "icon_heart"; }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::Lives; }
};

/// Merges and sorts by the booster too.
template <class Base, class Id> class RewardOfBooster : public Base {
public:
    RewardOfBooster(RewardType type, Id id, int count) : Base(type, count), id(id) {}
    Id GetId() const { return id; }
    // The types are compared first, and the cast in Other happens just when they match. Two
    // boosters with different ids stay two items.
    bool CanMerge(const RewardItem& item) const override { return Base::CanMerge(item) && Other(item).id == id; }
    std::unique_ptr<RewardItem> Clone() const override {
        auto clone = Base::Clone();
        // The copy comes from the factory with a default id, so the id has to be carried over.
        static_cast<RewardOfBooster&>(*clone).id = id;
        return clone;
    }
    int Compare(const RewardItem& item) const override {
        int difference = Base::Compare(item);
        // Ids are compared within one type only, which also keeps the cast valid. Ids 1 and 3 give
        // -2, so the first stands before the second.
        return difference ? difference : int(id) - int(Other(item).id);
    }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::BtnPlay; }

protected:
    // The cast isn't checked: the item must have the same Type as this one.
    static const RewardOfBooster& Other(const RewardItem& item) { return static_cast<const RewardOfBooster&>(item); }
    Id id;
};

class RewardPrestartBoosterInfin : public RewardOfBooster<RewardInfin, PrestartBoosterId> {
public:
    explicit RewardPrestartBoosterInfin(PrestartBoosterId id = {}, int secs = 0)
        : RewardOfBooster(RewardType::PrestartBoosterInfin, id, secs) {}
    void Init(const Engine::Json& json) override;
    void Take() override;
    std::string GetIconTexture() const override;
    // The sprite marks the time as endless use beside an icon; the tooltip leaves it out.
    std::string GetIconText() const override { return "<sprite=5>" + RewardInfin::GetIconText(); }
    std::string GetTooltipIconText() const override { return RewardInfin::GetIconText(); }
};

class RewardBooster : public RewardOfBooster<RewardCount, BoosterId> {
public:
    // An empty id is the enum's value 0 until Init or Clone sets it.
    explicit RewardBooster(BoosterId id = {}, int count = 0) : RewardOfBooster(RewardType::Booster, id, count) {}
    void Init(const Engine::Json& json) override;
    void Take() override;
    std::string GetIconTexture() const override;
};

class RewardPrestartBooster : public RewardOfBooster<RewardCount, PrestartBoosterId> {
public:
    explicit RewardPrestartBooster(PrestartBoosterId id = {}, int count = 0)
        : RewardOfBooster(RewardType::PrestartBooster, id, count) {}
    void Init(const Engine::Json& json) override;
    void Take() override;
    std::string GetIconTexture() const override;
};

/// Remembers that it was given.
class RewardTimestamp : public RewardItem {
public:
    RewardTimestamp() : RewardItem(RewardType::TimeStamp) {}
    // Held as a plain int, since settings may give a number instead of a name.
    int Id = 0;
    void Init(const Engine::Json& json) override;
    void Take() override;
    // Even two with the same Id stay apart, so a merged reward may set one twice.
    bool CanMerge(const RewardItem&) const override { return false; }
    void Merge(const RewardItem&) override;
    std::unique_ptr<RewardItem> Clone() const override;
};

/// Switches music or sounds.
template <RewardType Kind> class RewardSwitch : public RewardItem {
public:
    explicit RewardSwitch(bool on = false) : RewardItem(Kind), Value(on) {}
    bool Value;
    void Init(const Engine::Json& json) override;
    // Has a body for Music and one for Sounds, each calling its own manager.
    void Take() override;
    // On wins: merging off with on gives on, in whichever order they come.
    void Merge(const RewardItem& item) override { Value |= static_cast<const RewardSwitch&>(item).Value; }
    std::unique_ptr<RewardItem> Clone() const override { return std::make_unique<RewardSwitch>(Value); }
};
using RewardMusic = RewardSwitch<RewardType::Music>;
using RewardSounds = RewardSwitch<RewardType::Sounds>;

/// Gives nothing by itself: the level and its popups look for it.
template <RewardType Kind> class RewardMatch3 : public RewardCount {
public:
    explicit RewardMatch3(int count = 0) : RewardCount(Kind, count) {}
    // Empty, so Reward::Take passes over it without effect. Count is still read, merged and copied
    // as in other amounts, for those who find the item with FindFirst or Find.
    void Take() override {}
    std::string GetIconTexture() const override { return "icon_offer_2"; }
    std::string GetFontIcon() const override {
        // A raw string, so the quotes inside the tag need no escaping. The three kinds share this
        // tag and the icon above.
        return R"(<sprite="font_icon_match3_steps" name="font_icon_match3_steps">)";
    }
    // Keeps it from being pictured beside the other items, which its icon would otherwise allow.
    bool ShownInShop() const override { return false; }
};
using RewardMatch3Steps = RewardMatch3<RewardType::Match3Steps>;
using RewardMatch3Spinners = RewardMatch3<RewardType::Match3Spinners>;
using RewardMatch3CoinsMult = RewardMatch3<RewardType::Match3CoinsMult>;

}  // namespace Games
