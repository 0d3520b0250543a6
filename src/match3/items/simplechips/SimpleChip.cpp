#include "match3/items/simplechips/SimpleChip.h"
#include "match3/board/ItemsFactory.h"

namespace Games {

static ItemKind<SimpleChip> simpleChip(ItemType::SimpleChip);

void SimpleChip::Clear() {
    IndexInMatch = 0;
    CreatingBonus = nullptr;
    Chip::Clear();
}

}  // namespace Games
