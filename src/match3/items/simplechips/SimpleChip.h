#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include "match3/board/FieldActivity.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class ParticlesEffect;
class SimpleChipView;
class SpriteView;

/// The ordinary coloured piece. It ends in one of four ways: a copy flies to the goal that wants it, it moves into the
/// bonus that its match makes, it shrinks in a plain match, or it bursts.
class SimpleChip : public Chip {
public:
    int IndexInMatch = 0;                  // staggers the flights of a match's chips
    Games::Cell* CreatingBonus = nullptr;  // where its match makes a bonus
    bool HasClone = false;

    void SetIndexInMatch(int index) { IndexInMatch = index; }
    void SetCreatingBonus(Games::Cell* cell) { CreatingBonus = cell; }
    void Blink();
    /// A bonus, a candy or a stone takes its place; the creator has taken it out of its cell.
    void DestroyByBonusChipCreate();
    /// Jumps from the creator's cell into another one and replaces the chip there.
    void CreateByCreator(const Item* creator, Games::Cell* cell);

    void Clear() override;
    void SetColor(int color) override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void StopTeleport() override;
    Item* CreateClone() override;
    void Hit() override;
    void FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete) override;

private:
    void ChooseDestroy(const Hitting& hitting);
    void DestroyToTask();
    void ShineIntoBonus();
    void MoveShine(float part);
    void OnFlyComplete();
    void ShowHalo();
    void HideHalo();
    void DestroyByMatchBonus();
    void DestroyByMatchSimple();
    void DestroySimple();
    /// It has shrunk away under what was thrown into its cell.
    bool HasMadeWay() const;
    void PlayDestroyParticlesEffect();
    void KillView();
    void LockFaller();
    void UnlockFaller();
    void CreateComplete();
    void TryKillChipToKill();

    SimpleChipView* simpleChipView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    FieldActivity activity;
    FallingLockerCellsArea fallerCellLocker;
    Engine::Life<Task> task;  // the goal that wants it
    int taskId = 0;
    Chip* chipToKill = nullptr;  // stood where it jumps to
    Engine::Vec3 particlesPosGlobal;
    SpriteView* halo = nullptr;
    Engine::Life<ParticlesEffect> shine;  // draws into the bonus while the chip itself flies to its goal
};

}  // namespace Games
