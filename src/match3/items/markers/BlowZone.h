#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Item.h"

namespace Engine {
class Text;
}

namespace Games {

/// One stone of a wall: when one breaks, its whole group goes.
class BlowZone final : public Item {
public:
    int Group = 0;

    void SetGroup(int group);
    void Destroy() { GroupKill(Group); }

    void Kill() override;
    void Clear() override;
    void SetPower(int power) override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;

private:
    void GroupKill(int group);
    void FallApart();
    Engine::Ref<Engine::Text> idLabel;  // of the view
    OwnTween jolt{YarTweenGroup::Match3};
};

}  // namespace Games
