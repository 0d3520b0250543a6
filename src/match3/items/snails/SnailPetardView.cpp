/*
 * Flies one petard from its snail to a cell worth blowing up. Init places and hides it, FlyAfter
 * delays the launch, and Fly hands the steering to SnailPetardMoving while a repeating tween looks
 * for a target. At each arrival FlyComplete blows the cell, goes on to another or gives up. The
 * spinners' count of what is flying to a cell is shared, so targetCell changes only through
 * SetTarget.
 */
#include "match3/items/snails/SnailPetardView.h"
#include "engine/Random.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/items/snails/FieldSnails.h"
#include "match3/items/spinners/FieldSpinners.h"

namespace Games {

void SnailPetardView::CreateSceneObject() {
    SpriteView::CreateSceneObject();
    particlesTransform = &SceneObject->Need("Icon/Particles")->GetTransform();
}

void SnailPetardView::DrawColor(int color) {
    SetSprite(ShortName("item_petard_%d", color > 0 && color < 6 ? color : 0));
}

void SnailPetardView::Init(Field* board, const Cell* from) {
    field = board;
    const float turn = Engine::Random::Range(.3f, .7f);
    SetPosition(from->Pos - Engine::Vec3(.512f, 0, 0));
    // Gives a heading between about 33 and 70 degrees, which is up and to the left.
    SceneTransform->SetLocalRotation(Engine::Degrees(2 * std::atan(turn)));
    SceneObject->SetActive(false);
    // Begun while the petard is still hidden, so the activity covers the wait before the launch
    // too; Clear stops it.
    activity.TryStart(field);
}

void SnailPetardView::FlyAfter(float delay) {
    tween.Reset();
    tween->DoAfter(delay, {this, &SnailPetardView::Fly});
}

void SnailPetardView::Fly() {
    const FieldSettings& settings = field->Settings;
    SceneObject->SetActive(true);
    particles = field->View->PlayParticles("M3SnailPetardMovingParticles", particlesTransform->GetPosition());
    UpdateParticles();
    moving.SetTurnSpeed(settings.PetardTurnSpeed, settings.PetardTurnSpeedMax, settings.PetardTurnDuration);
    moving.Start(SceneTransform, settings.PetardSpeed, {this, &SnailPetardView::FlyComplete},
        {this, &SnailPetardView::UpdateParticles});
    tween.Reset();
    // Until the first tick the petard flies without a target. Later ticks do nothing while it has
    // one, and look again if none was found.
    tween->DoEvery(settings.PetardFirstTargetDelay, {this, &SnailPetardView::UpdateTarget});
}

void SnailPetardView::UpdateParticles() {
    if (!particles) return;
    particles->SetPosition(particlesTransform->GetPosition());
    particles->SetRotation(SceneTransform->GetLocalRotation());
    particles->SetScale(2 * SceneTransform->GetLocalScale().x);
}

void SnailPetardView::SetTarget(Cell* cell) {
    // Each IncFlying is paid back by one DecFlying; null on either side is allowed and means no
    // target.
    if (targetCell) field->Spinners->DecFlying(targetCell);
    targetCell = cell;
    if (targetCell) field->Spinners->IncFlying(targetCell);
}

void SnailPetardView::UpdateTarget() {
    if (targetCell) return;
    field->Spinners->Refresh();
    SetTarget(field->Spinners->FindTarget(bonusType, nullptr));
    if (targetCell) moving.SetTarget(targetCell->Pos);
}

void SnailPetardView::FlyComplete() {
    field->Spinners->Refresh();
    // Kept apart, because SetTarget(nullptr) empties targetCell before the blast needs the cell.
    Cell* cell = targetCell;
    // The cell was chosen a while ago and may have lost its worth or been locked during the
    // flight, so it is tested anew.
    const bool worthIt = cell && field->Spinners->IsCellEnabled(cell);
    const bool free = cell &&
        (cell->Locks == CellLocks::None || (cell->Locks == CellLocks::Moving && cell->Items.Has(ItemType::Sand)));
    if (worthIt && free) {
        SetTarget(nullptr);
        field->Spinners->Blow(cell, bonusType, "m3_snail_boom_sound");
        // Has to be the last act here, since it kills this petard.
        return field->Snails->OnPetardComplete(this);
    }
    SetTarget(field->Spinners->FindTarget(bonusType, cell));
    // The best there is may be worth nothing: then it would fly for ever and hold the board up.
    if (!targetCell || !field->Spinners->IsCellEnabled(targetCell)) return field->Snails->OnPetardComplete(this);
    // Set from inside the arrival callback, so the steering turns to the new cell in the same
    // update.
    moving.SetTarget(targetCell->Pos);
}

void SnailPetardView::Clear() {
    moving.Stop();
    // Null before Init and after an earlier Clear, when there is nothing to give back.
    if (field) {
        activity.TryStop(field);
        // Needs field for the count, so it comes before field is emptied.
        SetTarget(nullptr);
        field = nullptr;
    }
    if (particles) particles->StopSoft();
    particles = {};
    tween.Kill();
    bonusType = ItemType::None;
    SpriteView::Clear();
}

}  // namespace Games
