/*
 * Turns hits into candies thrown onto the board. HitHead takes power at once but only notes the
 * debt in owed and pending; after a delay CreateCandies picks a free cell, locks it and starts the
 * throw, and CreateCandy lets the candy go partway through the animation. OnThrowComplete goes on
 * to the next one, and a timer tries again while no cell is free. The activities are held and
 * released along the way. Once power and pending are both 0 the generator is destroyed.
 */
#include "match3/items/candies/CandyGenerator.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/candies/Candy.h"
#include "match3/items/candies/CandyGeneratorView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<CandyGenerator> candyGenerator(ItemType::CandyGenerator,
    {.Size = {1, 2},
        .Task = TaskType::DestroyCandyGenerators,
        .Views = {ViewType::M3CandyGeneratorView, ViewType::M3CandyView},
        .Particles = {{"m3_candy_generator_particles_1", 3}}});

M3View* CandyGenerator::CreateView() {
    generatorView = M3View::Create<CandyGeneratorView>(ViewType::M3CandyGeneratorView);
    generatorView->UpdatePower(Power);
    return generatorView;
}

void CandyGenerator::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    generatorView->Field = Field;
    generatorView->SetDepth(ViewDepth::Blocks);
    Field->OnExecuteActivitiesDelayed.Add(this, &CandyGenerator::OnDelayed);
}

void CandyGenerator::UpdateEditorView() {
    if (generatorView) generatorView->UpdatePower(Power);
}

void CandyGenerator::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (!generatorView || std::exchange(TapEffectLocked, true)) return;
    generatorView->PlayTapEffect([this] {
        // With candies still to come the lock stays on, and OnThrowComplete lifts it.
        if (!pending) TapEffectLocked = false;
    });
}

void CandyGenerator::GetSpinnerTarget(std::vector<SpinnerTarget>& found) {
    if (Power > 0) ItemX4::GetSpinnerTarget(found);
}

void CandyGenerator::HitHead(const Hitting& hitting, MultiCellItem*) {
    // One hitting can reach the head through both cells, and saving it makes it cost one power
    // only.
    if (!Power || IsSavedHitting(hitting)) return;
    SaveHitting(hitting);
    DecPower(1);
    Game::Sounds->Play("m3_candy_destroy_sound");
    candyActivity.TryStart(Field);
    if (!pending && generatorView) generatorView->PlayTapEffect({});  // it shakes at once, the candy comes later
    TapEffectLocked = true;
    if (!Power) {
        for (MultiCellItem* part : Children) part->SetPower(0);
        // Held until Clear, so the cells stay locked while the last candies are thrown.
        HardLockCells(CellHardLocks::Hitting);
    }
    // Only the first hit of a series starts the delay. Later ones just add to the debt, which the
    // throws work off one after another.
    if (!timer && !pending) {
        timer.Reset();
        timer->DoAfter(Field->Settings.CandyGeneratorAbortDelay, {this, &CandyGenerator::CreateCandies});
    }
    // Both rise together but fall apart: owed when a throw starts, pending when its candy leaves.
    // After two hits they are 2 and 2, during the first throw 1 and 2, and once that candy is out
    // 1 and 1.
    owed++;
    pending++;
}

// ---- Throwing

void CandyGenerator::CreateCandies() {
    if (TryCreateCandies() || !owed) return;
    timer.Reset();
    timer->DoAfter(Field->Settings.RetryDelay(), {this, &CandyGenerator::CreateCandies});
    Field->SetUnstable();
}

bool CandyGenerator::TryCreateCandies() {
    if (!owed) {
        waitActivity.TryStop(Field);
        return false;
    }
    const bool thrown = TryCreateCandy();
    // Waiting starts before the candy activity stops, so there is no moment between them with
    // neither held.
    if (!thrown) waitActivity.TryStart(Field, true);
    candyActivity.TryStop(Field);
    return thrown;
}

bool CandyGenerator::TryCreateCandy() {
    Games::Cell* cell = FindEnabledCell();
    if (!cell) return false;
    const float duration = Field->Settings.CandyGeneratorHitDuration;
    float leaving = duration * .5f;
    if (generatorView) {
        generatorView->PlayHit();
        leaving = generatorView->DelayDissappear();
    }
    owed--;
    targets.push_back(cell);
    // Locked from the choice on, so that the next search passes this cell over. The candy unlocks
    // it on landing.
    cell->Lock(CellLocks::Creating);
    throwing.Reset();
    throwing->DoAfter(leaving, {this, &CandyGenerator::CreateCandy});
    throwing->DoAfter(duration, {this, &CandyGenerator::OnThrowComplete});
    return true;
}

void CandyGenerator::OnThrowComplete() {
    if (!owed) timer.Kill();
    if (TryCreateCandies()) return;
    // If candies are still owed, this sets the retry timer; if not, it does nothing more.
    CreateCandies();
    TapEffectLocked = false;
}

/// The first free cell of a column. Those at the very top come first.
Cell* CandyGenerator::FindEnabledCell() const {
    std::array<Games::Cell*, FieldCells::Cols> top, lower;
    int topCount = 0, lowerCount = 0;
    for (int col = 0; col < FieldCells::Cols; col++) {
        // Turns true once a floor cell that can't be used has been passed. If row 0 has no floor,
        // row 1 is locked and row 2 holds a simple chip, row 2 goes to lower; if row 1 were free,
        // it would go to top.
        bool below = false;
        for (int row = 0; row < FieldCells::Rows; row++) {
            Games::Cell* cell = Field->Cells->Find(col, row);
            const bool floor = cell->Items.Has(ItemType::Bg);
            const ItemType hit = cell->HittingItemType;
            if (!cell->Locked() && (hit == ItemType::SimpleChip || (floor && hit == ItemType::None))) {
                if (below) lower[lowerCount++] = cell;
                else top[topCount++] = cell;
                break;
            }
            below = below || floor;
        }
    }
    if (topCount) return top[Engine::Random::Range(0, topCount)];
    return lowerCount ? lower[Engine::Random::Range(0, lowerCount)] : nullptr;
}

void CandyGenerator::CreateCandy() {
    static constexpr Engine::Vec3 spout(0, -2.299f, 0);
    Games::Cell* cell = targets.front();
    // Cells are served in the order in which their throws began.
    targets.erase(targets.begin());
    pending--;
    Field->Items->Create<Candy>(ItemType::Candy)->CreateByGenerator(Cell->Pos + spout, cell);
    // The last candy has to be out first, since destroying takes away the jar's clip.
    if (!pending && !Power) Destroy();
}

void CandyGenerator::Destroy() {
    emptyActivity.TryStart(Field);
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->DecCount();
    if (generatorView) {
        Field->View->PlayParticles(
            "m3_candy_generator_particles_1", generatorView->PosGlobal() - Engine::Vec3(0, .6f, 0));
        generatorView->Destroy();
    }
    // With pending at 0 nothing is owed, so the end of the last throw isn't needed and its tween
    // can be used again.
    throwing.Reset();
    throwing->DoAfter(Field->Settings.CandyGeneratorFallingDelay, [this] { KillAfterHit(); });
}

void CandyGenerator::OnDelayed() {
    // Called with the field's delayed activities: when a cell has become free, the generator goes
    // from waiting back to being busy.
    if (!waitActivity.Active() || !FindEnabledCell()) return;
    candyActivity.TryStart(Field);
    waitActivity.TryStop(Field);
}

void CandyGenerator::Clear() {
    for (FieldActivity* token : {&emptyActivity, &candyActivity, &waitActivity}) token->TryStop(Field);
    if (CellHitting) CellHitting->RemoveHardLock(CellHardLocks::Hitting, true);
    owed = pending = 0;
    timer.Kill();
    throwing.Kill();
    targets.clear();
    // Undoes the subscription made in DrawHead.
    Field->OnExecuteActivitiesDelayed.Remove(this, &CandyGenerator::OnDelayed);
    generatorView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
