#include "match3/rules/FieldWinningLogic.h"
#include "core/AppPauseManager.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "foundation/tweens/TweenBezier.h"
#include "foundation/tweens/YarTween.h"
#include "foundation/utils/ListUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "interface/particles/ParticlesEffect.h"
#include "interface/tooltips/TooltipManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldTweens.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/IM3Level.h"
#include "match3/rules/IM3Panels.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

// ---- From the last goal to the last blast

bool FieldWinningLogic::Active() const { return Field->Status() == FieldStatus::Win; }

void FieldWinningLogic::Start() {
    status = FieldLastBlastStatus::FirstStabilization;
    TryRing();
    Game::Popups->OnCloseAllListeners.Add(this, &FieldWinningLogic::OnCloseAllPopups);
    if (Field->LevelNumber() <= 0) return;
    if (Game::Tooltip->CountOpened() > 0) Game::Tooltip->Hide();
    if (Game::Popups->CountOpened() == 0) mouseLocker.Lock();
}

void FieldWinningLogic::TryRing() {
    const auto& goals = Field->Tasks->List;
    auto flies = [](const Task* goal) { return !goal->Items.empty(); };
    if (!Active() || rung || std::ranges::any_of(goals, flies)) return;
    rung = true;
    Game::Sounds->Play("m3_last_goal_sound");
    constexpr float TickTime = .6f;
    tickTimer.Reset({this, &FieldWinningLogic::OnTickSeen});
    tickTimer->Wait(TickTime);
}
void FieldWinningLogic::OnTickSeen() {
    tickTimer.Kill();
    if (taskCoins.Field) ShowCoins();
}

void FieldWinningLogic::OnCloseAllPopups() {
    if (activity.Active()) OnTasksComplete();
    else if (Field->LevelNumber() > 0) mouseLocker.Lock();
}

void FieldWinningLogic::OnFieldBecameStable() {
    switch (status) {
        case FieldLastBlastStatus::FirstStabilization:
            Field->Statistics->OnFieldWin();
            Field->Boosters->Clear();
            activity.TryStart(Field);
            if (Game::Popups->CountOpened() > 0) return mouseLocker.Unlock();  // or nobody could close them
            return OnTasksComplete();
        case FieldLastBlastStatus::DropBonuses:
            return DropBonuses();
        case FieldLastBlastStatus::BlowBonuses:
            return BlowBonuses();
        case FieldLastBlastStatus::None:
            return Game::Sounds->Hush("");
        case FieldLastBlastStatus::TasksPopupShowing:
            return;
    }
}

void FieldWinningLogic::OnTasksComplete() {
    Game::Popups->OnCloseAllListeners.Remove(this, &FieldWinningLogic::OnCloseAllPopups);
    mouseLocker.Unlock();
    if (!Field->Level) {
        status = FieldLastBlastStatus::None;
        return activity.TryStop(Field);
    }
    Field->Level->OnLevelStartWin();
    Game::PauseManager->OnStatusChanged.Add(this, &FieldWinningLogic::OnPause);
    status = FieldLastBlastStatus::TasksPopupShowing;
    Field->Level->OnLevelTasksComplete({this, &FieldWinningLogic::StartLastBlast});
}

// ---- The last blast

void FieldWinningLogic::StartLastBlast() {
    if (status != FieldLastBlastStatus::TasksPopupShowing) return;  // a pause was quicker
    status = FieldLastBlastStatus::DropBonuses;
    activity.TryStop(Field);
    Field->SetUnstable();
    CreateCoinsTask();
    if (Panel) {
        LastBlastTap.SetParent(Game::Interfaces->Panels());
        LastBlastTap.Show();
    }
    Game::KeysManager->Lock(Engine::Key::Back);
    mouseLocker.Lock();  // a thumb that still swaps chips would end it before it is seen
    deafTimer.Reset({&mouseLocker, &MouseLocker::Unlock});
    deafTimer->Wait(Mouse::SecondTapDuration);
    Game::Mouse->OnMouseDownListeners.Add(this, &FieldWinningLogic::OnMouseDown);
}

void FieldWinningLogic::CreateCoinsTask() {
    taskCoins.Clear();
    const Reward* reward = Game::Levels->Settings().EachLevelReward;
    const auto* coins = reward ? reward->FindFirst<RewardCoins>() : nullptr;
    taskCoins.CountTotal = coins ? coins->Count : 0;
    taskCoins.Field = Field;
    taskCoins.Prepare();
    if (rung && !tickTimer) ShowCoins();
}
void FieldWinningLogic::ShowCoins() {
    for (Task* task : Field->Tasks->List) task->SetView(nullptr);
    if (!Panel) return;
    Panel->SetTasks({&taskCoins});
    Panel->RedrawTasks();
    if (taskCoins.View) taskCoins.UpdateView(true);  // sparks cover the change
}

void FieldWinningLogic::DropBonuses() {
    auto free = [](const Cell* cell) { return !cell->Locked() && cell->Cans().CreateBonus(); };
    auto& cells = Field->Cells->Shuffled;
    ListUtils::Shuffle(cells);
    const int left = Field->Steps->Left();
    int limit = int(std::ranges::count_if(cells, free));
    if (limit > 0) {
        const float share = Field->Settings.LastBlastMaxProc;
        if (share > .001f) limit = int(share * float(limit));
        limit = std::max(limit, 1);
    }
    int count = std::min(left, limit);
    // Without a move or a free cell there is nothing to wait for.
    status = FieldLastBlastStatus::BlowBonuses;
    if (count <= 0) return BlowBonuses();
    // Evenly over the batches that it takes.
    if (left > limit) count = int(float(left) / std::ceil(float(left) / float(limit)));

    for (Cell* cell : cells) {
        if (!free(cell)) continue;
        const ItemType type = Engine::Random::Value() > .5f ? ItemType::LightH : ItemType::LightV;
        const FieldSettings& settings = Field->Settings;
        Field->Items->Create<BonusChip>(type)->Create(
            cell, true, settings.LastBlastCreatingDelay * float(count), settings.BonusChipCreateDuration);
        SendSpark(cell, settings.LastBlastCreatingDelay * float(count), count - 1);
        Field->Steps->Dec();
        if (--count == 0) break;
    }
    Field->SetUnstable();
}

void FieldWinningLogic::SendSpark(const Cell* to, float arrival, int number) {
    constexpr float longest = .35f;
    if (!Field->Steps->View() || !Field->View->Particles) return;
    const float duration = std::min(arrival, longest);
    const Engine::Vec3 from = Field->Steps->View()->GetTransform().GetPosition();
    const Engine::Life<ParticlesEffect> trail = Field->View->PlayParticles("m3_move_spark", from, ViewDepth::Flying);
    auto* flight = Field->TweensHandler->GetTween<YarTween>();
    Field->TweensHandler->AddActionOnComplete(flight, [trail, number] {
        if (trail) trail->StopSoft();
        // Up eight steps and down again, however many moves are left.
        const int step = number % 14;
        Game::Sounds->Play(ShortName("m3_spark_%d_sound", 1 + std::min(step, 14 - step)));
    });
    flight
        ->DoProgress(
            [trail, from = from.XY(), to = to->PosGlobal().XY()](float part) {
                const Engine::Vec2 above = (from + to) * .5f + Engine::Vec2(2, 1);
                if (trail) trail->SetPosition(Engine::Vec3(TweenBezier::CalcQuad(from, above, to, part)));
            },
            duration)
        .SetDelay(arrival - duration)
        .SetEase(EaseType::QuadIn);
}

void FieldWinningLogic::BlowBonuses() {
    int fired = 0;
    for (Cell* cell : Field->Cells->Shuffled) {
        if (cell->Locked() || !BonusChip::IsBonus(cell->HittingItemType)) continue;
        cell->Lock(CellLocks::Hitting);
        cell->Hit();
        fired++;
    }
    taskCoins.Add(fired / BonusesForCoin);
    if (!fired) return Complete();
    status = FieldLastBlastStatus::DropBonuses;
    Field->SetUnstable();
}

// ---- The end

void FieldWinningLogic::OnMouseDown(Engine::Vec2) {
    if (Game::Popups->CountOpened() == 0) Skip();
}

/// Before the game is saved: the level counts already, and what it pays would be lost if the system ended us now.
void FieldWinningLogic::OnPause(bool paused) {
    if (!paused) return;
    StartLastBlast();
    Skip();
}

void FieldWinningLogic::Skip() {
    const auto& cells = Field->Cells->List;
    auto isBonus = [](const Cell* cell) { return cell->Chip && BonusChip::IsBonus(cell->Chip->Type); };
    taskCoins.Add((std::max(0, Field->Steps->Left()) + int(std::ranges::count_if(cells, isBonus))) / BonusesForCoin);
    UpdateKeys();
    Game::Sounds->Hush("m3_");  // what was skipped goes on under the popup, until the board rests
    Complete();
}

/// Every move that is left might have hit some keys.
void FieldWinningLogic::UpdateKeys() {
    int keys = Field->Keys->NumOnField();
    for (int move = Field->Steps->Left(); move > 0 && keys > 0; move--)
        for (int key = keys; key > 0; key--) {
            if (Engine::Random::Range(0, 100) > KeyHitChance) continue;
            Field->Keys->CollectSkipExplosion(1);
            keys--;
        }
}

/// Also when the blast ended by itself: a late tap must not pay a second time.
void FieldWinningLogic::StopLastBlast() {
    if (Game::PauseManager) Game::PauseManager->OnStatusChanged.Remove(this, &FieldWinningLogic::OnPause);
    if (!LastBlastActive() || !Game::Mouse) return;
    deafTimer.Kill();
    mouseLocker.Unlock();
    Game::KeysManager->UnLock(Engine::Key::Back);
    Game::Mouse->OnMouseDownListeners.Remove(this, &FieldWinningLogic::OnMouseDown);
    LastBlastTap.Hide();
}

void FieldWinningLogic::Complete() {
    StopLastBlast();
    status = FieldLastBlastStatus::None;
    Field->Level->OnLevelWin(taskCoins.Count);
}

void FieldWinningLogic::Clear() {
    StopLastBlast();
    if (Game::Sounds) Game::Sounds->Hush("");
    status = FieldLastBlastStatus::None;
    rung = false;
    tickTimer.Kill();
    mouseLocker.Unlock();
    activity.TryStop(Field);
    if (Game::Popups) Game::Popups->OnCloseAllListeners.Remove(this, &FieldWinningLogic::OnCloseAllPopups);
    taskCoins.Clear();
}

}  // namespace Games
