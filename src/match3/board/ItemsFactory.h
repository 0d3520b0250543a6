#pragma once
#include "match3/board/ItemType.h"
#include <memory>

namespace Games {

class Item;

/// Which class makes a type. Kinds register themselves in their source file:
///     static ItemKind<Box> box(ItemType::Box);
class ItemsFactory {
public:
    using Maker = std::unique_ptr<Item> (*)();
    /// Throws for a type that has no class.
    static std::unique_ptr<Item> Create(ItemType type);
    static bool Has(ItemType type) { return makers[int(type)]; }
    static void Register(ItemType type, Maker maker) { makers[int(type)] = maker; }

private:
    static constinit Maker makers[ItemTypesCount];  // filled before main
};

template <class T> struct ItemKind {
    explicit ItemKind(ItemType type) {
        ItemsFactory::Register(type, [] { return std::unique_ptr<Item>(new T()); });
    }
};

}  // namespace Games
