#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Item.h"

namespace Games {

class SpriteView;

/// Rides on a chip and is collected with it.
class Key final : public Item {
public:
    /// Hangs the view under the board again, before its chip's view goes.
    void SetParentField();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void StartTeleport(int depth) override;
    void StopTeleport() override;
    void Hit() override;

private:
    void Follow(M3View* carrier);
    void ChangeDepth();
    void WaitAndPlayAnim();
    void PlayAnim();

    SpriteView* spriteView = nullptr;
    M3View* parentView = nullptr;  // the carrier's, whose depth it takes
    OwnTween timer{YarTweenGroup::Match3};
};

}  // namespace Games
