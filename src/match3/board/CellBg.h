#pragma once
#include "match3/board/Item.h"

namespace Games {

class CellBgView;

/// Makes a cell playable and draws its tile.
class CellBg : public Item {
public:
    void TryFlashGlowing();
    void SetVisability(bool visible);
};

}  // namespace Games
