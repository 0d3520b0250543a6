#include "match3/board/ItemsFactory.h"
#include "engine/Log.h"
#include "match3/board/Item.h"
#include <stdexcept>

namespace Games {

constinit ItemsFactory::Maker ItemsFactory::makers[ItemTypesCount]{};

std::unique_ptr<Item> ItemsFactory::Create(ItemType type) {
    if (unsigned(type) >= unsigned(ItemTypesCount) || !Has(type))
        throw std::invalid_argument(Engine::Format("Unknown ItemType: {0}", type));
    return makers[int(type)]();
}

}  // namespace Games
