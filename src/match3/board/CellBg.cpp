#include "match3/board/CellBg.h"
#include "match3/board/ItemsFactory.h"

namespace Games {

static ItemKind<CellBg> bg(ItemType::Bg);

void CellBg::TryFlashGlowing() {}
void CellBg::SetVisability(bool visible) {}

}  // namespace Games
