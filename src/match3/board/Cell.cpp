#include "match3/board/Cell.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "match3/board/CellBg.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCamouflagedEffect.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/lifts/Lift.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/Loach.h"
#include "match3/items/sand/Sand.h"

namespace Games {

Cell::Cell(FieldCells* cells, int col, int row)
    : Field(cells->Field),
      Cells(cells),
      Col(col),
      Row(row),
      Index(row * FieldCells::Cols + col),
      Pos(FieldView::CalcPos(col, row)) {
    PathsNext.reserve(2 * FieldCells::Rows);
}

void Cell::Init() {
    Neighbors = {
        Cells->Find(Col - 1, Row), Cells->Find(Col, Row - 1), Cells->Find(Col + 1, Row), Cells->Find(Col, Row + 1)};
    Corners = {Cells->Find(Col - 1, Row - 1), Cells->Find(Col + 1, Row - 1), Cells->Find(Col + 1, Row + 1),
        Cells->Find(Col - 1, Row + 1)};
}

void Cell::Clear() {
    Items.Clear();
    HitIdLock.clear();
    Chip = ChipPrev = nullptr;
    Lift = nullptr;
    PathsNext.clear();
    ClearLocks();
    HardLocks = CellHardLocks::None;
    HitCancelled = false;
    Cells->Cans[Index].Clear();
    HittingItemType = ItemType::None;
}

bool Cell::Locked() const { return Cells->Locked[Index]; }
const Cans& Cell::Cans() const { return Cells->Cans[Index]; }
int Cell::LiftGroup() const { return Lift ? Lift->GroupId : -1; }
bool Cell::LiftSnake() const { return Lift && Lift->Snake; }
Engine::Vec3 Cell::PosGlobal() const { return Field->View->CalcPosGlobal(Pos); }

// ---- Locks

void Cell::Report(const char* text, CellLocks locks) const { Engine::Log::Error(text, Col, Row, locks); }

void Cell::TakeLock(CellLocks locks) {
    if (HasAll(Locks, locks)) Report("Cell ({0},{1}) already has lock {2:G}", locks);
    Locks |= locks;
    Cells->Locked[Index] = true;
    Cells->MatchColors[Index] = HasAny(Locks, CellLocks::Moving) ? -2 : -1;
}

void Cell::Lock(CellLocks locks) {
    TakeLock(locks);
    Activity.TryStart(Field);
}

void Cell::LockWithoutActivity(CellLocks locks) { TakeLock(locks); }

void Cell::Unlock(CellLocks locks) {
    if (locks == Locks) {
        Refresh();
        return;
    }
    if (!HasAll(Locks, locks)) Report("Cell ({0},{1}) has NOT lock {2:G}", locks);
    Locks &= ~locks;
    if (HasAny(locks, CellLocks::Hitting)) Hitting = {};
    if (Locks == CellLocks::None) Activity.TryStop(Field);
}

void Cell::UnlockSoft(CellLocks locks) {
    if (HasAll(Locks, locks)) Unlock(locks);
}

void Cell::ClearLocks() {
    Locks = CellLocks::None;
    Hitting = {};
    Cells->Locked[Index] = false;
    Cells->MatchColors[Index] = -1;
    Activity.TryStop(Field);
}

void Cell::AddHardLock(CellHardLocks locks) {
    if (HasAll(HardLocks, locks)) Engine::Log::Error("Cell ({0},{1}) already has hard lock {2:G}", Col, Row, locks);
    HardLocks |= locks;
}

void Cell::RemoveHardLock(CellHardLocks locks, bool soft) {
    if (!HasAll(HardLocks, locks)) {
        if (soft) return;
        Engine::Log::Error("Cell ({0},{1}) has NOT lock {2:G}", Col, Row, locks);
    }
    HardLocks &= ~locks;
}

void Cell::TryStartMoving() {
    bool quiet = PathsNext.empty() && !ChipPrev && !(Chip && Chip->Moving);
    if (quiet) {
        if (HasAny(Locks, CellLocks::Moving)) Unlock(CellLocks::Moving);
    } else if (Locks == CellLocks::None) {
        Lock(CellLocks::Moving);
    } else if (Locks != CellLocks::Moving) {
        Engine::Log::Error("Cant lock by Moving. Cell already marked by {0:G}", Locks);
    }
}

// ---- What it allows

void Cell::Refresh() {
    RefreshAfterMoving();
    Field->SetDirty();
}

void Cell::RefreshAfterMoving() {
    HitCancelled = false;
    ClearLocks();
    RefreshCans();
    RefreshMatchColor();
}

void Cell::RefreshCans() {
    Games::Cans result, mask;
    ItemType hitting = ItemType::None;
    bool first = true;
    for (ItemType type : Items.GetHitQueueTypesIndexes()) {
        const Games::Cans& own = ItemsSettings::Cans(type);
        const Games::Cans& pass = ItemsSettings::CansLegacy(type);
        if (hitting == ItemType::None) {
            // Down to the item that takes the hits, the first one decides what passes.
            if (first) result = own, mask = pass;
            else result.Add(own, mask);
            first = false;
            if (own.HitSelf()) hitting = type, mask = pass;
        } else {
            if (mask.IsEmpty()) break;
            result.Add(own, mask);
            mask.Cross(pass);
        }
    }
    if (hitting == ItemType::SandJar)  // the one chip whose layer comes before those of what lies on it
        for (ItemType type : ItemsSettings::OnChip() & Items.GetTypes().Between(ItemType::SandJar, ItemType::Bg)) {
            if (!ItemsSettings::Cans(type).HitSelf()) continue;  // a key waits until the jar breaks
            const Games::Cans jar = result;
            result = ItemsSettings::Cans(type);
            result.Add(jar, ItemsSettings::CansLegacy(type));
            hitting = type;
        }
    Cells->Cans[Index] = result;
    HittingItemType = hitting;
}

void Cell::RefreshMatchColor() { Cells->MatchColors[Index] = Chip && Cans().Match() ? Chip->Color : -1; }

void Cell::RefreshCamouflagedCell() { Field->CamouflagedEffect->RefreshCell(this); }

// ---- Hits

bool Cell::IsHitIdLocked(std::int64_t id) const { return std::ranges::find(HitIdLock, id) != HitIdLock.end(); }

void Cell::Hit() {
    HitGround();
    HitItem();
}

static void HitSand(Cell& cell) {
    Sand* sand = cell.Items.Sand();
    if (!sand || !cell.Cans().HitSand()) return;
    sand->Ricochet = true;
    sand->Hit();
}

void Cell::HitGround() {
    if (IsHitIdLocked(Hitting.Id)) return;
    HitSand(*this);
    HitLoach();
}

void Cell::HitLoach() {
    if (Cans().HitLoach() && Field->Loaches->Enabled()) Field->Loaches->Hit(Col, Row);
}

void Cell::HitItem() {
    // The hit may change both.
    const Games::Cans cans = Cans();
    const Games::Hitting hitting = Hitting;
    if (HittingItemType == ItemType::None) return ClearLocks();
    Item* item = Items.Get(HittingItemType);
    if (!item) return Refresh();  // it has gone while nobody held the cell
    item->Hit();
    if (HitCancelled) {
        HitCancelled = false;
        return;
    }
    if (cans.HitKey())
        if (Item* key = Items.Get(ItemType::Key)) key->Hit();
    if ((hitting.Type == HittingType::BySun || hitting.Type == HittingType::ByMatch) && cans.HitNeighbors())
        HitNeighbors(hitting);
}

void Cell::HitByBonus(const Games::Hitting& hitting) {
    TryGlow();
    Hitting = hitting;
    if (Locked() || !Cans().HitByBonus()) return HitGround();
    Lock(CellLocks::Hitting);
    Hit();
}

void Cell::HitBySun(const Games::Hitting& hitting) {
    if (IsHitIdLocked(hitting.Id)) return;
    if (Loach* loach = Field->Loaches->FindLoachToVipGrowingToCell(this)) loach->GrowTo(this);
    if (!Locked()) Lock(CellLocks::Hitting);  // others may have let go of it since the sun chose it
    Hitting = hitting;
    Hit();
}

void Cell::HitByAltar(const Games::Hitting& hitting) {
    TryGlow();
    Item* item = HittingItemType == ItemType::None ? nullptr : Items.Get(HittingItemType);
    if (item && item->AltarCanHit(hitting) && !Locked() && Cans().HitByBonus()) {
        Hitting = hitting;
        Lock(CellLocks::Hitting);
        Hit();
    } else if (!IsHitIdLocked(hitting.Id)) {
        if (Cans().HitSand() && Items.Sand()) Hitting = hitting;
        HitSand(*this);
        HitLoach();
    }
}

void Cell::HitByCaterpillar(Item* item, const Games::Hitting& hitting) {
    Hitting = hitting;
    if (Locked()) return;
    Lock(CellLocks::Hitting);
    item->Hit();
}

void Cell::HitNeighbors(const Games::Hitting& hitting) {
    for (Cell* neighbor : Neighbors)
        if (neighbor && !neighbor->Locked() && neighbor->Cans().HitByNeighbor()) {
            neighbor->Lock(CellLocks::Hitting);
            neighbor->Hitting = hitting;
            neighbor->Hit();
        }
}

void Cell::CancelHit() {
    // First unlock: its refresh would wipe the mark.
    UnlockSoft(CellLocks::Hitting);
    HitCancelled = true;
}

void Cell::TryGlow() {
    if (CellBg* bg = Items.Bg()) bg->TryFlashGlowing();
}

void Cell::PlayTapEffect() {
    if (Item* item = Items.Get(HittingItemType)) item->PlayTapEffect();
}

std::array<Cell*, 4> Cell::GetNeighborsShuffled() const {
    std::array<Cell*, 4> shuffled;
    int start = Engine::Random::Range(0, 4);
    for (int i = 0; i < 4; i++) shuffled[i] = Neighbors[(start + i) % 4];
    return shuffled;
}

}  // namespace Games
