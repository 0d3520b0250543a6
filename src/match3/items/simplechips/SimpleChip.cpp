/*
 * Takes a simple chip from its drawing to its end, including the jump by which a creator throws it
 * into a cell. Hit and DestroyByBonusChipCreate look up a goal that wants the chip, note where its
 * view stands and hand over to ChooseDestroy. That sends a clone to the goal or plays one of three
 * endings on the spot. Endings and jump share one tween, so starting either drops what ran on it
 * before. Clear undoes the locks, the collecting effect and the halo, whichever ending was under
 * way.
 */
#include "match3/items/simplechips/SimpleChip.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Cell.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ThrowArc.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/items/simplechips/FieldSimpleChip.h"
#include "match3/items/simplechips/SimpleChipView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<SimpleChip> simpleChip(
    ItemType::SimpleChip, {.Task = TaskType::DestroyColors, .Views = {ViewType::M3SimpleChipView}});

void SimpleChip::SetColor(int color) {
    Chip::SetColor(color);
    // The colour may be set before there is a view; Draw then passes the stored one on.
    if (simpleChipView) simpleChipView->SetColor(color);
}

M3View* SimpleChip::CreateView() { return simpleChipView = M3View::Create<SimpleChipView>(ViewType::M3SimpleChipView); }

void SimpleChip::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    Power = 1;
    simpleChipView->SetColor(Color);
}

void SimpleChip::Blink() {
    if (simpleChipView) simpleChipView->Blink();
}

void SimpleChip::StopTeleport() {
    Chip::StopTeleport();
    HasClone = false;
}

Item* SimpleChip::CreateClone() {
    auto* clone = static_cast<SimpleChip*>(Chip::CreateClone());
    // Tokens stay with the original: two copies would release them twice.
    clone->task = task;
    // The clone flies in this chip's stead, so it needs the bonus cell, the starting point of the
    // light and the place in the queue as well as the goal.
    clone->CreatingBonus = CreatingBonus;
    clone->particlesPosGlobal = particlesPosGlobal;
    clone->IndexInMatch = IndexInMatch;
    // While this is set, the two match endings drop the view at once instead of animating it.
    HasClone = true;
    return clone;
}

// ---- The end

void SimpleChip::Hit() {
    DecPower(1);
    // Copied while the chip is still in its cell, because ChooseDestroy needs it after
    // RemoveFromCell.
    const Hitting hitting = Cell->Hitting;
    task = Field->Tasks->FindEnabledToCollect(this);
    TrackCollect();
    RemoveFromCell();
    UnlockHittingCell();
    // The burst and the light start from here, even when the view itself has gone by then.
    if (View) particlesPosGlobal = View->PosGlobal();
    ChooseDestroy(hitting);
}

void SimpleChip::DestroyByBonusChipCreate() {
    Field->Keys->TryFindAndHitKey(this);
    // The chip is no longer in its cell, so the hit is read from CellHitting; without one a
    // default Hitting stands in.
    const Hitting hitting = CellHitting ? CellHitting->Hitting : Hitting();
    task = Field->Tasks->FindEnabledToCollect(this);
    TrackCollect();
    if (View) particlesPosGlobal = View->PosGlobal();
    ChooseDestroy(hitting);
}

// Tries the endings in order: no view, a goal, a bonus, a plain match, anything else. On each path
// OnDestroy is raised once for this chip, before it is killed or its ending starts; the clone does
// not raise it again.
void SimpleChip::ChooseDestroy(const Hitting& hitting) {
    if (!View) {  // not drawn yet
        // Nothing can be seen flying, so the goal is counted down without an effect.
        if (Task* goal = task.Get()) goal->DecCount();
        Field->SimpleChips->OnDestroy(this);
        return Kill();
    }
    if (task) {
        // The clone makes the flight, which lets the original be killed right away.
        auto* clone = static_cast<SimpleChip*>(CreateClone());
        clone->Draw(Field->View->SceneObject, CellHitting->Pos);
        // A chip that had shrunk away must not pop back at full size: its clone starts from
        // nothing and grows to .8 on the way.
        if (HasMadeWay()) clone->View->SetScale(0);
        clone->DestroyToTask();
        Field->SimpleChips->OnDestroy(this);
        PlayDestroyParticlesEffect();
        return Kill();
    }
    Field->SimpleChips->OnDestroy(this);
    if (CreatingBonus) {
        simpleChipView->Match();
        DestroyByMatchBonus();
    } else if (hitting.Type == HittingType::ByMatch) {
        DestroyByMatchSimple();
    } else {
        DestroySimple();
    }
}

void SimpleChip::DestroyToTask() {
    LockFaller();
    // Clear hands this id back through StopCollectingEffect; 0 means that no effect was begun.
    taskId = task->DecCountWithEffect();
    FlyToTask(tween, task.Get(), {this, &SimpleChip::OnFlyComplete});
    // Has to follow FlyToTask, which resets the tween. The locks are released after
    // ChipDestroyDuration, whether or not the chip has landed.
    tween->DoAfter(Field->Settings.ChipDestroyDuration, {this, &SimpleChip::UnlockFaller});
    if (CreatingBonus) ShineIntoBonus();
}

/// Chips that fly to a goal leave a light behind, and the lights draw together into the bonus as other chips do.
void SimpleChip::ShineIntoBonus() {
    static constexpr const char* lights[] = {
        "m3_into_bonus_1", "m3_into_bonus_2", "m3_into_bonus_3", "m3_into_bonus_4", "m3_into_bonus_5"};
    // Colour 1 reads entry 0 and colour 5 entry 4; any other would read outside the table.
    if (Color < 1 || Color > 5 || !Field->View->Particles) return;
    const FieldSettings& settings = Field->Settings;
    static constexpr int layer = int(Engine::SortingLayer::M3Panels);
    shine = Field->View->Particles->Play(lights[Color - 1], particlesPosGlobal, ViewDepth::AbovePanels, layer);
    tween->DoProgress({this, &SimpleChip::MoveShine}, settings.MatchBonusMovingDuration)
        .SetEase(settings.MatchBonusMovingEase);
    // Only the chip hit in the bonus's own cell adds the birth effect, so the rest of the match
    // does not repeat it.
    if (CellHitting != CreatingBonus) return;
    // Begins a tenth before the lights' way ends: with a duration of .5, at .45.
    tween->DoAfter(settings.MatchBonusMovingDuration * .9f, [this] {
        Field->View->Particles->Play("m3_bonus_born", CreatingBonus->PosGlobal(), ViewDepth::AbovePanels, layer);
    });
}
void SimpleChip::MoveShine(float part) {
    if (shine) shine->SetPosition(Engine::Lerp(particlesPosGlobal, CreatingBonus->PosGlobal(), part));
}

void SimpleChip::OnFlyComplete() { Kill(); }

// Lifts the view onto the panels' layer and moves it along a curve by way of a point below its
// start. Needs a drawn chip. Whatever ran on `flight` is dropped, so callers add their own steps
// afterwards.
void SimpleChip::FlyToTask(OwnTween& flight, Task* goal, Engine::Call<void()> onComplete) {
    const FieldSettings& settings = Field->Settings;
    Deformation->Stop();
    // At first the chips with a low index lie on top; the last step below turns that order round.
    View->SetDepth(ViewDepth::PanelsMax - IndexInMatch);
    View->SetLayer(Engine::SortingLayer::M3Panels);
    simpleChipView->ShowFlying();
    ShowHalo();
    flight.Reset(std::move(onComplete));

    // With a collect delay of .1 and a duration of .6, the chip with index 2 starts at .2 and
    // changes its depth at .5.
    float delay = settings.ChipCollectDelay * IndexInMatch, duration = settings.ChipCollectDuration;
    Engine::Vec3 from = View->PosGlobal();
    Engine::Vec3 below(from.x, from.y - Cell::Size * settings.ChipCollectCellOffset, from.z);
    flight->MoveBezierGlobal(View->SceneTransform, from, below, goal->GetGlobalPos(), duration)
        .SetEase(settings.ChipCollectEase)
        .SetDelay(delay);
    flight->Scale(View->SceneTransform, .8f, duration)
        .SetEase(HasMadeWay() ? EaseType::QuadOut : EaseType::QuadIn)
        .SetDelay(delay);
    // Those that came first lie below from the middle of the way on.
    flight->DoAfter(duration * .5f + delay, [this] { View->SetDepth(ViewDepth::Panels + IndexInMatch); });
}

/// Tells it from the chips of the board that it passes.
void SimpleChip::ShowHalo() {
    if (halo) return;
    halo = M3View::Create<SpriteView>(ViewType::M3SpriteView);
    halo->Draw(View->SceneObject, {});
    halo->SetSprite("fx_glow");
    halo->SetScale(2.1f);
    halo->SetSpriteColor({1, .95f, .6f, 1});
    // One less than the lowest depth that the flight gives the chip, so the halo stays behind it
    // throughout.
    halo->SetDepth(ViewDepth::Panels - 1);
    halo->SetLayer(Engine::SortingLayer::M3Panels);
}
void SimpleChip::HideHalo() {
    if (!halo) return;
    halo->SetSpriteColor({1, 1, 1, 1});
    std::exchange(halo, nullptr)->Kill();
}

void SimpleChip::DestroyByMatchBonus() {
    const FieldSettings& settings = Field->Settings;
    LockFaller();
    Deformation->StopIfActive();
    tween.Reset({static_cast<Item*>(this), &Item::Kill});
    if (HasClone) {
        KillView();
    } else {
        // The larger of the two offsets: a chip hit 2 columns and 1 row away gets 2, and so lies
        // below one that is next to the bonus.
        int distance =
            std::max(std::abs(CellHitting->Col - CreatingBonus->Col), std::abs(CellHitting->Row - CreatingBonus->Row));
        View->SetDepth(ViewDepth::IntoBonus - distance);
        tween->Move(View->SceneTransform, CreatingBonus->Pos.XY(), settings.MatchBonusMovingDuration)
            .SetEase(settings.MatchBonusMovingEase);
        tween->DoAfter(settings.MatchBonusMovingDuration, {this, &SimpleChip::KillView});
    }
    // Keeps the tween, and with it the item and its lock, going at least this long, even when the
    // view went at once because of a clone.
    tween->Wait(settings.MatchBonusLockFallingDuration);
}

void SimpleChip::DestroyByMatchSimple() {
    const FieldSettings& settings = Field->Settings;
    LockFaller();
    Deformation->StopIfActive();
    tween.Reset({static_cast<Item*>(this), &Item::Kill});
    // May fire after KillView, since the burst uses the stored position and not the view.
    tween->DoAfter(settings.MatchSimpleParticlesDelay, {this, &SimpleChip::PlayDestroyParticlesEffect});
    if (HasClone) {
        KillView();
    } else {
        tween->Scale(View->SceneTransform, settings.MatchSimpleScale, settings.MatchSimpleScaleDuration)
            .SetEase(EaseType::QuadIn);
        tween->DoAfter(settings.MatchSimpleScaleDuration, {this, &SimpleChip::KillView});
    }
    tween->Wait(settings.MatchSimpleLockFallingDuration);
}

void SimpleChip::DestroySimple() {
    LockFaller();
    Deformation->StopIfActive();
    // Comes before KillView, because HasMadeWay needs the view to tell that the chip has shrunk
    // away.
    PlayDestroyParticlesEffect();
    KillView();
    tween.Reset({static_cast<Item*>(this), &Item::Kill});
    tween->Wait(Field->Settings.ChipDestroyDuration);
}

// Without a view the answer is no, so a delayed burst still shows once the view is gone.
bool SimpleChip::HasMadeWay() const { return View && View->SceneTransform->GetLocalScale().x < .01f; }

void SimpleChip::PlayDestroyParticlesEffect() {
    // Indexed by the colour itself, so entry 0 is only a filler; colour 6 shares the burst of
    // colour 4.
    static constexpr const char* particles[] = {nullptr, "m3_chip_destroy_1", "m3_chip_destroy_2", "m3_chip_destroy_3",
        "m3_chip_destroy_4", "m3_chip_destroy_5", "m3_chip_destroy_4"};
    if (Color < 1 || Color > 6 || !Field->View->Particles) return;
    if (HasMadeWay()) return;  // the burst begins with the whole chip, which would come back
    Field->View->Particles->Play(particles[Color], particlesPosGlobal);
}

void SimpleChip::KillView() {
    // Points to the very view that ClearView gives up; SetColor and Blink test it for null.
    simpleChipView = nullptr;
    ClearView();
}

void SimpleChip::LockFaller() {
    activity.TryStart(Field);
    if (CellHitting) fallerCellLocker.TryStart(Field, CellHitting);
}

// Runs from the tween and again from Clear, whether or not LockFaller came first, hence the Try
// calls.
void SimpleChip::UnlockFaller() {
    activity.TryStop(Field);
    fallerCellLocker.TryStop(Field);
}

// ---- Thrown by a well or a bed

void SimpleChip::CreateByCreator(const Item* creator, Games::Cell* cell) {
    cell->Lock(CellLocks::Creating);
    // The old chip leaves the cell now but lives on, so that it can be seen shrinking.
    // TryKillChipToKill ends it at the landing, or in Clear if that comes sooner.
    chipToKill = cell->Chip;
    if (chipToKill) {
        SwapPaths(chipToKill);
        chipToKill->RemoveItemsFromCell();
        chipToKill->RemoveFromCell();
    }
    // The chip belongs to its new cell from the start of the jump; only its view still has to get
    // there.
    AddToCell(cell);
    const Engine::Vec3 from = creator->Cell->Pos, to = cell->Pos;
    Draw(Field->View->SceneObject, from);
    View->SetDepth(ViewDepth::Flying);

    // Shared by the throw and the shrinking, so the old chip is gone just as the new one lands.
    constexpr float duration = .45f;
    tween.Reset({this, &SimpleChip::CreateComplete});
    if (chipToKill && chipToKill->View)
        tween->Scale(chipToKill->View->SceneTransform, 0.f, duration).SetEase(EaseType::BackIn);
    ThrowArc::Fly(tween, View, from, to, duration);
}

void SimpleChip::CreateComplete() {
    TryKillChipToKill();
    tween.Kill();
    View->SetDepth(ViewDepth::Chips);
    View->SetPosition(Cell->Pos);  // with the depth of its new row
    Cell->UnlockSoft(CellLocks::Creating);
}

void SimpleChip::TryKillChipToKill() {
    // Emptied before the Kill, so Clear finds nothing left to kill after a finished jump.
    Chip* chip = std::exchange(chipToKill, nullptr);
    if (!chip) return;
    Field->Keys->OnCancelEmit(chip);
    chip->Kill();
}

void SimpleChip::Clear() {
    HasClone = false;
    UnlockFaller();
    tween.Kill();
    simpleChipView = nullptr;
    // Both tests count: an original whose clone flew for it has a goal but no id. This must come
    // before the two are reset.
    if (taskId && task) task->StopCollectingEffect(taskId);
    taskId = 0;
    task = {};
    TryKillChipToKill();
    CreatingBonus = nullptr;
    shine = {};
    IndexInMatch = 0;
    HideHalo();
    Chip::Clear();
}

}  // namespace Games
