#pragma once
#include "match3/board/Item.h"
#include "match3/board/SpriteView.h"

namespace Games {

/// Marks a cell that gets boosters and free bonuses only when no other takes them. Seen in the editor alone.
class AntiBooster final : public Item {
public:
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
};

class AntiBoosterView final : public SpriteView {
public:
    Games::Field* Field = nullptr;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
};

}  // namespace Games
