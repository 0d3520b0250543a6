#include "match3/rules/boosters/M3BoosterShovel.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/SwfView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/Loach.h"

namespace Games {

enum { Anim, Particles };  // view strings

static const std::string& Name(int string) { return ItemsViewsSettings::Get(ItemType::Shovel).GetString(string); }

void M3BoosterShovel::OnTap(Games::Cell* cell) {
    if (!cell) Complete();
    else if (Accepts(cell)) Execute(cell);
}

bool M3BoosterShovel::Accepts(Games::Cell* cell) const {
    if (cell->Locked() || HasAny(cell->HardLocks, CellHardLocks::Showel | CellHardLocks::Hitting)) return false;
    if (cell->Cans().UseShovel()) return true;
    return Field->Loaches->Enabled() && cell->Items.Bg() && Field->Loaches->FindLoachToVipGrowingToCell(cell);
}

void M3BoosterShovel::Execute(Games::Cell* cell) {
    M3Booster::Execute();
    Cell = cell;
    cell->Lock(CellLocks::Hitting);
    cell->SetHitting(Hitting::Create(HittingType::ByBonus));

    const float duration = Field->Settings.ShovelDuration;
    View = M3View::Create<SwfView>(ViewType::M3SwfView);
    View->Draw(Field->View->SceneObject, cell->Pos);
    View->SetDepth(ViewDepth::Boosters);
    View->PlayAnim(std::string_view(Name(Anim)), duration, {this, &M3BoosterShovel::Complete});
    Tween.Reset();
    Tween->DoAfter(duration * .5f, {this, &M3BoosterShovel::Blow});
}

void M3BoosterShovel::Blow() {
    Games::Cell* cell = std::exchange(Cell, nullptr);  // the hit unlocks it
    Game::Sounds->Play("m3_booster_shovel_activate_sound");
    Field->View->PlayParticles(Name(Particles), cell->PosGlobal());
    if (Loach* loach = Field->Loaches->FindLoachToVipGrowingToCell(cell)) loach->GrowTo(cell);
    cell->Hit();
}

void M3BoosterShovel::Clear() {
    if (Games::Cell* cell = std::exchange(Cell, nullptr)) cell->Unlock(CellLocks::Hitting);
    Tween.Kill();
    if (SwfView* shown = std::exchange(View, nullptr)) shown->Kill();
    M3Booster::Clear();
}

}  // namespace Games
