#pragma once
#include "core/MouseLocker.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"
#include "match3/rules/M3LastBlastTap.h"
#include "match3/rules/tasks/TaskCoins.h"

namespace Games {

class IM3TasksPanel;

enum class FieldLastBlastStatus { None, FirstStabilization, TasksPopupShowing, DropBonuses, BlowBonuses };

/// The end of a won level. Once the board is still and no popup is open the win counts. Then comes the last blast: the
/// moves that are left become lights, a few at a time, and every bonus fires, until nothing is left to fire. A tap
/// or a pause skips the rest.
class FieldWinningLogic : public FieldPart {
public:
    static constexpr int KeyHitChance = 10;
    static constexpr int BonusesForCoin = 4;

    explicit FieldWinningLogic(Games::Field* field) : FieldPart(field) {}
    ~FieldWinningLogic() { Clear(); }

    IM3TasksPanel* Panel = nullptr;  // set by the location
    M3LastBlastTap LastBlastTap;

    bool Active() const;
    bool LastBlastActive() const {
        return status == FieldLastBlastStatus::DropBonuses || status == FieldLastBlastStatus::BlowBonuses;
    }
    FieldLastBlastStatus Status() const { return status; }
    int Coins() const { return taskCoins.Count; }

    void Start();
    /// Something has reached its goal's panel: when the last goal shows its tick the board rings out.
    void TryRing();
    void OnFieldBecameStable();
    void Clear() override;

private:
    void OnCloseAllPopups();
    void OnTasksComplete();
    void StartLastBlast();
    void CreateCoinsTask();
    void OnTickSeen();
    /// In place of the level's goals, once the last of them has shown its tick.
    void ShowCoins();
    void DropBonuses();
    void BlowBonuses();
    /// One of the moves left flies from the counter to the cell where it becomes a light.
    void SendSpark(const Cell* to, float arrival, int number);
    void OnMouseDown(Engine::Vec2 point);
    void OnPause(bool paused);
    void Skip();
    void UpdateKeys();
    void StopLastBlast();
    void Complete();

    FieldLastBlastStatus status = FieldLastBlastStatus::None;
    bool rung = false;
    FieldActivity activity;  // from the first still moment until the last blast
    TaskCoins taskCoins;
    OwnTween tickTimer{YarTweenGroup::Match3}, deafTimer{YarTweenGroup::Match3};
    MouseLocker mouseLocker{"FieldWinningLogic"};
};

}  // namespace Games
