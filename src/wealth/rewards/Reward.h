#pragma once
#include "wealth/rewards/RewardItem.h"
#include <vector>

namespace Games {

/// What an offer, a win or an event gives: a list of items.
class Reward {
public:
    /// {"Items": [{"Type": "Coins", "Count": 100}]}, or {"Id": 7} for a shared one. None when it gives nothing; throws
    /// for an unknown type. RewardsManager owns what is made here until the game ends.
    static Reward* TryCreate(const Engine::Json& json);
    void Init(const Engine::Json& json);

    int Id = 0;
    std::vector<std::unique_ptr<RewardItem>> Items;

    /// Credited and shown at once.
    void Take();
    /// Credited at once, shown as its loot lands.
    void TakeLoot();

    /// Adds to an item of the same kind, or appends a copy.
    void Merge(const RewardItem& item);
    void Merge(const Reward& reward);
    void AddRewardItem(std::unique_ptr<RewardItem> item) { Items.push_back(std::move(item)); }
    void SortItems();

    int ItemsCount() const { return int(Items.size()); }
    RewardItem& First() const { return *Items.at(0); }
    RewardItem& Second() const { return *Items.at(1); }
    RewardItem& Last() const { return *Items.at(Items.size() - 1); }
    /// The first item of that class; none when there is none.
    template <class T> T* FindFirst() const {
        for (const auto& item : Items)
            if (auto* found = dynamic_cast<T*>(item.get())) return found;
        return nullptr;
    }
    template <class T> std::vector<T*> Find() const {
        std::vector<T*> all;
        for (const auto& item : Items)
            if (auto* found = dynamic_cast<T*>(item.get())) all.push_back(found);
        return all;
    }
};

}  // namespace Games
