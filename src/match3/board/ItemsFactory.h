#pragma once
#include "interface/particles/ParticlesPreloadData.h"
#include "match3/board/Item.h"
#include "match3/board/ViewType.h"
#include "match3/rules/TaskType.h"
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace Games {

/// What the rest of the game asks of a kind before there is an item of it.
struct ItemKindData {
    ItemSize Size;                                // at first; some change theirs when they are read
    std::optional<TaskType> Task;                 // the goal that counts it; none: an ordinary one
    std::vector<ViewType> Views;                  // made ready before a level with such items is shown,
    std::vector<std::string_view> Prefabs;        // further templates,
    std::vector<ParticlesPreloadData> Particles;  // and effects
};

/// Which class makes a type. Kinds register themselves in their source file:
///     static ItemKind<Box> box(ItemType::Box, {.Views = {ViewType::M3BoxView}});
class ItemsFactory {
public:
    using Maker = std::unique_ptr<Item> (*)();
    /// Throws for a type that has no class.
    static std::unique_ptr<Item> Create(ItemType type);
    static bool Has(ItemType type) { return kinds[int(type)].make; }
    static const ItemKindData& GetKind(ItemType type) { return kinds[int(type)].data; }
    static void Register(ItemType type, Maker make, ItemKindData data) { kinds[int(type)] = {make, std::move(data)}; }

private:
    struct Kind {
        Maker make = nullptr;
        ItemKindData data;
    };
    static constinit Kind kinds[ItemTypesCount];  // filled before main
};

template <class T> struct ItemKind {
    explicit ItemKind(ItemType type, ItemKindData data = {}) {
        ItemsFactory::Register(type, [] { return std::unique_ptr<Item>(new T()); }, std::move(data));
    }
};

}  // namespace Games
