#pragma once
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include "match3/rules/FallingLockerAll.h"

namespace Games {

/// Base of the chips that long matches leave behind and that fire when they are hit.
class BonusChip : public Chip {
public:
    static bool IsBonus(ItemType type) { return type >= ItemType::Spinner && type <= ItemType::Sun; }
    static bool IsBonusNotSun(ItemType type) { return IsBonus(type) && type != ItemType::Sun; }
    static bool CanFlyOnSpinner(ItemType type) {
        return type == ItemType::LightH || type == ItemType::LightV || type == ItemType::Bomb;
    }
    /// The stronger one: sun, bomb, lights, spinner, plain chip.
    static ItemType GetMax(ItemType type1, ItemType type2);

    bool CreatingSoundEnabled = false;
    void SetCreatingSoundEnabled(bool on) { CreatingSoundEnabled = on; }

    /// Puts it into a cell, where it appears after the delay; the cell opens `duration` later. It may end the chip that
    /// is there.
    void Create(Games::Cell* cell, bool killPrevChip, float delay, float duration);
    /// The same for one that comes flying from somewhere.
    void Create(Games::Cell* cell, bool killPrevChip, float delay, float duration, Engine::Vec3 from);
    void Create(Games::Cell* cell, bool killPrevChip);
    void PlayCreatingEffects(float delay);
    /// Its view flies on with a spinner.
    M3View* RemoveViewForSpinner();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    virtual void PlayAppearEffect() {}

protected:
    /// What every bonus does first when it is hit. Gives the goal to count down when it has fired.
    Task* StartFiring(bool united);
    /// It wasn't set off by another bonus: the rest of its own cell belongs to the match, swap or tap that hit it.
    bool IsHitByPlayer() const;
    /// Of two swapped bonuses one flies into the other; the other chip shrinks. Both have views.
    void FlyTogether(const Chip* other, bool moveToOther, float duration);
    /// Ends the chip that it has swallowed and tells who waits.
    void UniteComplete();
    static void SetParentToItemsOnChip(const Games::Cell* cell, Engine::SceneObject* parent, Engine::Vec3 place);
    void KillTween();

    Engine::Vec3 createFromPosition;
    bool hasCreateFromPosition = false;
    float creatingDuration = 0;
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Life<Item> unitingChip;
    Engine::Call<void()> onUniteComplete;
    FallingLockerAll fallingLockerAll;

private:
    void StartCreatingEffects();
    void OnCreatingComplete();
    Engine::Life<Chip> chipToKill;  // stood in its cell
};

}  // namespace Games
