#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldUserListenerLocker.h"

namespace Games {

class SunLeaf;
class SunView;

/// Sends a leaf to every chip of one colour and hits them all when the last has landed. United with another bonus it
/// turns them into such bonuses first; with a second sun it hits the whole board from the middle outwards.
class Sun final : public BonusChip {
public:
    Sun();

    int ColorToHit = 0;          // of the chip that it was swapped with; 0 lets it choose
    bool HitFieldFirst = false;  // it was swapped

    /// Suns at work.
    static int NumActivated();
    void UniteWithBonus(Chip* chip, bool moveToChip, Engine::Call<void()> onComplete);

    void Clear() override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayAppearEffect() override;

private:
    void TryHitChips();
    void HitChips();
    void HitCell();
    void FlyNewLeafs();
    void OnLeafComplete(SunLeaf* leaf);
    void TryCreateBonus(Games::Cell* cell);
    void TryBlow();
    void Blow();
    void HitCells();
    void OnBlowComplete();
    void TryHitField();
    void HitField();
    void KillLeafs();
    void After(float seconds, void (Sun::*step)());

    SunView* sunView = nullptr;
    ItemType creatingBonusesType = ItemType::None;
    std::vector<Games::Cell*> leafsFlyingTo;
    std::vector<SunLeaf*> leafsFlying, leafsCompleted;
    FieldUserListenerLocker userLocker;
    FieldActivity activity;
    bool fixedLoaches = false, activated = false, unitedWithSun = false;
    Hitting hitting;
};

}  // namespace Games
