/*
 * Makes items through a table, indexed by type, of the makers that kinds register.
 */
#include "match3/board/ItemsFactory.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

// Set up at compile time, so registrations from other source files can't run before it and be
// wiped.
constinit ItemsFactory::Kind ItemsFactory::kinds[ItemTypesCount]{};

std::unique_ptr<Item> ItemsFactory::Create(ItemType type) {
    // As unsigned, a negative type becomes huge, so one comparison guards both ends before Has
    // indexes the table.
    if (unsigned(type) >= unsigned(ItemTypesCount) || !Has(type))
        throw std::invalid_argument(Engine::Format("Unknown ItemType: {0}", type));
    std::unique_ptr<Item> item = kinds[int(type)].make();
    item->Type = type;
    item->Size = GetKind(type).Size;
    return item;
}

}  // namespace Games
