#pragma once
#include "foundation/utils/Publisher.h"
#include "match3/board/FieldPart.h"
#include "match3/board/ItemType.h"
#include <array>
#include <memory>
#include <span>
#include <vector>

namespace Games {

class Item;

/// Live items of one type as their own class, in order of creation. Don't create or kill items of that type on the way.
template <class T> class ItemsOf {
public:
    explicit ItemsOf(std::span<Item* const> items) : items(items) {}
    struct Iterator {
        Item* const* place;
        T* operator*() const { return static_cast<T*>(*place); }
        Iterator& operator++() { return place++, *this; }
        bool operator!=(const Iterator& o) const { return place != o.place; }
    };
    Iterator begin() const { return {items.data()}; }
    Iterator end() const { return {items.data() + items.size()}; }
    int Count() const { return int(items.size()); }
    bool IsEmpty() const { return items.empty(); }
    T* operator[](int i) const { return static_cast<T*>(items[i]); }
    /// To walk while items of the type come and go.
    std::vector<T*> Copy() const {
        std::vector<T*> copy;
        for (T* item : *this) copy.push_back(item);
        return copy;
    }

private:
    std::span<Item* const> items;
};

/// The board's registry of live items, with ids from 1 that are never used twice on one board.
class FieldItems : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// The only way to make a board item. The caller sets its values, puts it into a cell and draws it.
    Item* Create(ItemType type);
    template <class T> T* Create(ItemType type) { return static_cast<T*>(Create(type)); }
    /// For Item::Kill.
    void Remove(Item* item);
    /// Kills all without telling who listens.
    void Clear() override;

    /// None when it has been killed.
    Item* Find(unsigned id) const;
    bool Has(unsigned id) const { return Find(id); }
    std::span<Item* const> Find(ItemType type) const { return byType[int(type)]; }
    template <class T> ItemsOf<T> Find(ItemType type) const { return ItemsOf<T>(Find(type)); }
    bool Any(ItemType type) const { return !byType[int(type)].empty(); }
    /// No item of another type stands against the player any more.
    bool IsLastTypeAntichip(ItemType type) const;
    std::span<Item* const> GetAll() const { return items; }

    /// Hears the type of each item that leaves the board.
    Publisher<ItemType> OnChange;

private:
    std::vector<Item*> items;  // by id
    std::array<std::vector<Item*>, ItemTypesCount> byType;
    unsigned created = 0;
};

}  // namespace Games
