#pragma once
#include "match3/board/ItemType.h"
#include <array>

namespace Games {

class CellBg;
class Emitter;
class Item;
class Sand;
class Teleport;

/// At most one item of each type: what lies in a cell, rides on a chip or stands on a lift.
class ItemsContainer {
public:
    static constexpr int TypesCount = ItemTypesCount;

    void Add(Item* item);
    void Remove(ItemType type);
    void Remove(Item* item);
    /// Kills all, lowest type first.
    void Clear();

    bool Has(ItemType type) const { return types.Has(type); }
    /// None when there is none.
    Item* Get(ItemType type) const { return items[int(type)]; }
    int Count() const { return types.Count(); }

    /// The types held. A walk over them stays valid whatever is added or removed meanwhile; Get gives none for those
    /// gone.
    ItemTypeSet GetTypes() const { return types; }
    /// Those that a hit can meet, in its order.
    ItemTypeSet GetHitQueueTypesIndexes() const { return types.Between(ItemType::Carpets, ItemType::Bg); }
    /// The first held item after that type, or none.
    Item* GetNextItemByHitQueue(ItemType relativeType) const;

    template <class F> void GetAll(F&& visit) const {
        for (ItemType type : types)
            if (Item* item = Get(type)) visit(item);
    }
    /// From the highest type to the lowest, as a cell is drawn.
    template <class F> void GetAllReverse(F&& visit) const {
        for (ItemTypeSet left = types; !left.IsEmpty(); left.Remove(left.Last()))
            if (Item* item = Get(left.Last())) visit(item);
    }

    CellBg* Bg() const;
    Games::Sand* Sand() const;
    Teleport* TeleportIn() const;
    Teleport* TeleportOut() const;
    Games::Emitter* Emitter() const;

private:
    std::array<Item*, TypesCount> items{};
    ItemTypeSet types;
};

}  // namespace Games
