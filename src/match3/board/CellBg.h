#pragma once
#include "match3/board/Item.h"

namespace Games {

class CellBgView;

/// Makes a cell playable and draws its tile, which flashes when a blast passes over it.
class CellBg : public Item {
public:
    void TryFlashGlowing();
    void SetVisability(bool visible);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;

private:
    CellBgView* cellBgView = nullptr;
};

}  // namespace Games
