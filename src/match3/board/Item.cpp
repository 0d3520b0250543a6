/*
 * Recycles the board's items and gives them their default behaviour. An item comes out of the pool
 * through Create, gets its board and id from Reborn, stands in a cell after AddToCell and has a
 * view from its first Draw. Kill undoes this and parks the item under its type for the next
 * Create. SaveHitting books the ids of blasts, by which the item tells whether, and how often, one
 * has struck it. The editor's checks at the end only look at cells and change nothing.
 */
#include "match3/board/Item.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCamouflagedEffect.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ShortName.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/Task.h"

namespace Games {

// `all` owns the items and nothing here takes one out, so the plain pointers in `parked` and on
// the board stay valid after Kill.
struct ItemPool {
    std::vector<std::unique_ptr<Item>> all;
    std::array<std::vector<Item*>, ItemTypesCount> parked;
};
static Engine::Static<ItemPool> pool;

static Item* Make(ItemType type) { return pool->all.emplace_back(ItemsFactory::Create(type)).get(); }

Item* Item::Create(ItemType type) {
    // The unsigned comparison also turns away negative values; a type out of range goes straight
    // to the factory, without touching the array.
    if (unsigned(type) < unsigned(ItemTypesCount))
        if (auto& parked = pool->parked[int(type)]; !parked.empty()) {
            Item* item = parked.back();
            parked.pop_back();
            return item;
        }
    return Make(type);
}

// Items already parked count: with 3 parked, a count of 5 makes 2 more. The type isn't checked
// here and must be within the array.
void Item::Warm(ItemType type, int count) {
    auto& parked = pool->parked[int(type)];
    while (int(parked.size()) < count) parked.push_back(Make(type));
}

const ItemSettings& Item::Settings() const { return ItemsSettings::Get(Type); }
const Cans& Item::Cans() const { return ItemsSettings::Cans(Type); }

void Item::Kill() {
    // A missing board marks an item as killed, so a second Kill can't park it twice.
    if (!Field) return Engine::Log::Error("{0} already killed!", Type);
    // Has to run while Field is still set, because Clear reports to the board's parts through it.
    Clear();
    Field->Items->Remove(this);
    Field = nullptr;
    EndUse();
    // Comes last: from here on Create may hand the same object out again.
    pool->parked[int(Type)].push_back(this);
}

void Item::Clear() {
    ClearView();
    if (Cell) {
        // Told before RemoveFromCell, which forgets the cell.
        Field->CamouflagedEffect->OnKill(this);
        RemoveFromCell();
    }
    Color = Power = 0;
    HittingIds.clear();
    CellHitting = nullptr;
    TapEffectLocked = CollectTracked = false;
}

void Item::Read(const ItemJson& json) {
    const ItemSettings& settings = Settings();
    if (json.Power > settings.PowerMax)
        Engine::Log::Error("{0} Power {1} > MaxPower {2}!", Type, json.Power, settings.PowerMax);
    // A colour outside 1 to ColorMax becomes 0, no colour. Power is clamped instead: with PowerMax
    // 3, a stored 7 is logged and read as 3.
    SetColor(json.Color > 0 && json.Color <= settings.ColorMax ? json.Color : 0);
    SetPower(std::clamp(json.Power, settings.PowerMin, settings.PowerMax));
    HittingIds.clear();
}

bool Item::CreateJson(ItemJson& json) const {
    json = {};
    json.Type = Engine::EnumName(Type);
    json.TypeParsed = Type;
    json.Color = Color;
    json.Power = Power;
    if (Cell) json.I = Cell->Col, json.J = Cell->Row;
    return true;
}

void Item::Reborn(Games::Field* field, unsigned id) {
    Field = field;
    Id = id;
}

void Item::AddToCell(Games::Cell* cell) {
    Cell = cell;
    cell->Items.Add(this);
    CellHitting = cell;
}

void Item::RemoveFromCell() {
    // A clone only knows the cell; the original holds the place.
    if (Item* there = Cell->Items.Get(Type); there == this || !there) Cell->Items.Remove(this);
    Cell = nullptr;
}

void Item::LockHittingById(std::int64_t id) { Cell->LockHitById(id); }

void Item::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    if (!View) View = CreateView();
    View->Draw(parent, position);
    // The id is for reading logs and scene dumps; making the text costs an allocation for each new chip.
    View->SetName(ShortName("%s_%u", Engine::EnumName(Type).c_str(), Id));
}

M3View* Item::CreateView() { return M3View::Create<SpriteView>(ViewType::M3SpriteView); }

void Item::ClearView() {
    if (!View) return;
    View->Kill();
    View = nullptr;
}

// The clone points to the cell without being entered in its items, and has no view until it is
// drawn.
Item* Item::CreateClone() {
    Item* clone = Field->Items->Create(Type);
    clone->SetColor(Color);
    clone->SetPower(Power);
    clone->Cell = Cell;
    clone->CellHitting = CellHitting;
    return clone;
}

void Item::Hit() {
    // Kored before Kill, whose Clear resets CellHitting; otherwise the hitting lock would never be
    // released here. TrackCollect also needs the cell and the board, so it precedes Kill.
    Games::Cell* hitIn = CellHitting;
    TrackCollect();
    Kill();
    if (hitIn) hitIn->Unlock(CellLocks::Hitting);
}

// A type that lies on a chip doesn't move on its own account while its cell holds a chip; without
// a cell or a chip it does.
bool Item::EnabledMoveOnLift() const { return Settings().OnLift() && (!Settings().OnChip() || !Cell || !Cell->Chip); }

void Item::FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete) {
    View->SetDepth(ViewDepth::Panels);
    View->SetLayer(Engine::SortingLayer::M3Panels);
    const FieldSettings& settings = Field->Settings;
    Engine::Vec3 from = View->PosGlobal();
    // The middle point of the curve lies below the start, so the view dips before it heads for the
    // goal.
    Engine::Vec3 below(from.x, from.y - Games::Cell::Size * settings.ChipCollectCellOffset, from.z);
    tween.Reset(std::move(onComplete));
    tween->MoveBezierGlobal(View->SceneTransform, from, below, task->GetGlobalPos(), settings.ChipCollectDuration)
        .SetEase(settings.ChipCollectEase);
}

void Item::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) {
    if (!Cell || Settings().TargetMass <= 0) return;
    // An item without power still counts as one strike.
    targets.push_back({.ItemId = Id,
        .SpinnersMax = SpinnerTarget::Limit(std::max(1, Power)),
        .Mass = Settings().TargetMass,
        .Col = std::uint8_t(Cell->Col),
        .Row = std::uint8_t(Cell->Row)});
}

void Item::GetUsedCells(std::vector<Games::Cell*>& used) const { used.push_back(Cell); }

void Item::TrackCollect() {
    if (CollectTracked) return;
    CollectTracked = true;
    Field->CollectInfo->TryTrackCollect(CellHitting, this);
}

void Item::UnlockHittingCell() {
    if (CellHitting) CellHitting->Unlock(CellLocks::Hitting);
}

// Bit i of the result stands for offsets[i], so each table must keep the order of its
// enumeration's bits. The item must stand in a cell; a place off the board counts as no neighbour.
template <class Set>
static Set CalcSides(const Item& item, const Engine::Call<bool(const Item*)>& filter, const int (&offsets)[4][2]) {
    Set sides{};
    for (int i = 0; i < 4; i++) {
        const Cell* cell = item.Field->Cells->Find(item.Cell->Col + offsets[i][0], item.Cell->Row + offsets[i][1]);
        const Item* neighbor = cell ? cell->Items.Get(item.Type) : nullptr;
        if (neighbor && (!filter || filter(neighbor))) sides |= Set(1 << i);
    }
    return sides;
}

DirectionNeighbors Item::CalcNeighbors(Engine::Call<bool(const Item*)> filter) const {
    // Row + 1 is below. Neighbours to the right (i = 1, bit 2) and above (i = 2, bit 4) give 6,
    // Right and Top.
    return CalcSides<DirectionNeighbors>(*this, filter, {{0, 1}, {1, 0}, {0, -1}, {-1, 0}});
}

Corners Item::CalcCorners(Engine::Call<bool(const Item*)> filter) const {
    return CalcSides<Corners>(*this, filter, {{-1, 1}, {1, 1}, {1, -1}, {-1, -1}});
}

// An item of 2 x 2 with BySize takes four hits with the same id and refuses the fifth. With None
// the limit stays 0, so it takes none.
bool Item::AltarCanHit(const Hitting& hitting) const {
    int limit = 0;
    if (Settings().AltarBehaviour == AltarBehaviourType::Single) limit = 1;
    if (Settings().AltarBehaviour == AltarBehaviourType::BySize) limit = Size.Count();
    return std::ranges::count(HittingIds, hitting.Id) < limit;
}

bool Item::IsSavedHitting(const Hitting& hitting) const {
    // Id 0 belongs to default hits, which share it; they are never taken for repeats of each
    // other.
    return hitting.Id != 0 && std::ranges::find(HittingIds, hitting.Id) != HittingIds.end();
}

// Repeated ids are kept on purpose, since AltarCanHit counts them.
void Item::SaveHitting(const Hitting& hitting) { HittingIds.push_back(hitting.Id); }

static bool IsFree(const Cell* cell, ItemType type) {
    return cell && cell->Items.Has(ItemType::Bg) && !cell->Items.Has(type);
}

bool Item::CreateSettingsIsRight(const Games::Cell* cell, ItemType type, ItemSize size) {
    if (!cell || cell->Items.Has(type)) return false;
    // The background is what other types need below them, so it alone may go into a cell that has
    // none.
    if (type == ItemType::Bg) return true;
    if (!cell->Items.Has(ItemType::Bg)) return false;
    auto others = cell->Field->GetChildCellsFromSettings(cell, size);
    return std::ranges::all_of(others, [type](const Games::Cell* other) { return IsFree(other, type); });
}

bool Item::EditSettingsIsRight(const Item* item, ItemSize oldSize, ItemSize newSize) {
    auto covered = item->Field->GetChildCellsFromSettings(item->Cell, oldSize);
    auto wanted = item->Field->GetChildCellsFromSettings(item->Cell, newSize);
    return std::ranges::all_of(wanted, [&](const Games::Cell* cell) {
        // Cells that the item covers already hold its own type and would fail IsFree. Growing from
        // 1 x 1 to 2 x 2 thus needs only the three new cells free.
        return IsFree(cell, item->Type) || (cell && std::ranges::find(covered, cell) != covered.end());
    });
}

}  // namespace Games
