#include "match3/rules/boosters/M3BoosterShovel.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/Item.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/SwfView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/Loach.h"

namespace Games {

enum { Anim, Particles };  // view strings

static const std::string& Name(int string) { return ItemsViewsSettings::Get(ItemType::Shovel).GetString(string); }

void M3BoosterShovel::OnTap(Cell* cell) {
    if (!cell) PutBack();
    else if (Accepts(cell)) Execute(cell);
}

/// What has taken its last hit may stand there a while longer, but a blow would be lost on it.
static bool IsSpent(const Cell* cell) {
    Item* item = cell->Items.Get(cell->HittingItemType);
    return !item || (item->Settings().PowerMin > 0 && item->GetHead()->Power <= 0);
}

bool M3BoosterShovel::Accepts(Cell* cell) const {
    if (cell->Locked() || HasAny(cell->HardLocks, CellHardLocks::Showel | CellHardLocks::Hitting)) return false;
    if (cell->Cans().UseShovel() && !IsSpent(cell)) return true;
    return field->Loaches->Enabled() && cell->Items.Bg() && field->Loaches->FindLoachToVipGrowingToCell(cell);
}

void M3BoosterShovel::Execute(Cell* cell) {
    M3Booster::Execute();
    this->cell = cell;
    cell->Lock(CellLocks::Hitting);
    cell->SetHitting(Hitting::Create(HittingType::ByBonus));

    const float duration = field->Settings.ShovelDuration;
    view = M3View::Create<SwfView>(ViewType::M3SwfView);
    view->Draw(field->View->SceneObject, cell->Pos);
    view->SetDepth(ViewDepth::Boosters);
    view->PlayAnim(std::string_view(Name(Anim)), duration, {this, &M3BoosterShovel::Complete});
    tween.Reset();
    tween->DoAfter(duration * .5f, {this, &M3BoosterShovel::Blow});
}

void M3BoosterShovel::Blow() {
    Cell* cell = std::exchange(this->cell, nullptr);  // the hit unlocks it
    Game::Sounds->Play("m3_booster_shovel_activate_sound");
    field->View->PlayParticles(Name(Particles), cell->PosGlobal());
    if (Loach* loach = field->Loaches->FindLoachToVipGrowingToCell(cell)) loach->GrowTo(cell);
    cell->Hit();
}

void M3BoosterShovel::Clear() {
    if (Cell* cell = std::exchange(this->cell, nullptr)) cell->Unlock(CellLocks::Hitting);
    tween.Kill();
    if (SwfView* shown = std::exchange(view, nullptr)) shown->Kill();
    M3Booster::Clear();
}

}  // namespace Games
