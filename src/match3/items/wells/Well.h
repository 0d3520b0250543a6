#pragma once
#include "match3/board/Item.h"

namespace Games {

class SpriteView;

/// Throws a purple chip at each hit until the board's wells close.
class Well final : public Item {
public:
    bool Closed = false;

    void Close();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;

private:
    void Redraw();
    SpriteView* spriteView = nullptr;
};

}  // namespace Games
