#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include "match3/board/FieldActivity.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class StoneView;

/// Falls, never matches, and goes at one hit. Lumps throw them.
class Stone final : public Chip {
public:
    /// Flies out of the creator into the cell and replaces the chip there.
    void CreateByLump(const Item* lump, Games::Cell* cell);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    void KillAfterHit();
    void CreateComplete();
    void TryKillChipToKill();

    StoneView* stoneView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Life<Item> chipToKill;  // lay where it lands
    FieldActivity activity;
    FallingLockerCellsArea fallerCellLocker;
};

}  // namespace Games
