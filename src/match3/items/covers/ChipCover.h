#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/Item.h"
#include "match3/board/SwfView.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

/// What wraps a chip: the first hit takes the cover and leaves the chip unhurt.
class ChipCover : public Item {
public:
    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void Hit() override;
    void StartTeleport(int depth) override;
    void StopTeleport() override;

protected:
    /// Shows and sounds how it bursts; `onComplete` ends it.
    virtual void PlayBurst(Engine::Call<void()> onComplete) = 0;
    void KillTween();
    SwfView* Swf() const { return static_cast<SwfView*>(View); }

    FieldActivity activity;
    OwnTween tween{YarTweenGroup::Match3};

private:
    FallingLockerCellsArea fallerCellLocker;
};

}  // namespace Games
