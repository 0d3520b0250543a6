#include "match3/board/Chip.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/items/teleports/Teleport.h"

namespace Games {

Chip::Chip() : Path(new ChipPath), Deformation(new ChipDeform) {}
Chip::~Chip() = default;

void Chip::Clear() {
    Deformation->StopIfActive();
    TimeFallingComplete = 0;
    Path->Clear();
    Items.Clear();
    Moving = false;
    if (CellPrev && CellPrev->ChipPrev == this) CellPrev->ChipPrev = nullptr;
    CellPrev = nullptr;
    Teleporting = false;
    Teleport = nullptr;
    if (Chip* clone = std::exchange(Clone, nullptr)) clone->Kill();
    Item::Clear();
}

void Chip::AddToCell(Games::Cell* cell) {
    Item::AddToCell(cell);
    cell->Chip = this;
}

void Chip::RemoveFromCell() {
    if (Cell->Chip == this) Cell->Chip = nullptr;
    Item::RemoveFromCell();
}

void Chip::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Chips);
}

void Chip::AddItemsToCell() {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = Items.Get(type)) {
            rider->AddToCell(Cell);
            Items.Remove(type);
        }
}

void Chip::RemoveItemsFromCell() {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = Cell->Items.Get(type)) {
            rider->RemoveFromCell();
            Items.Add(rider);
        }
}

void Chip::HitItemsInCell() {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = Cell->Items.Get(type)) rider->Hit();
}

void Chip::AddToCellWithItems(Games::Cell* cell) {
    AddToCell(cell);
    AddItemsToCell();
}

void Chip::RemoveFromCellWithItems() {
    RemoveItemsFromCell();
    RemoveFromCell();
}

void Chip::RemoveItemsFromChip(Chip* other) {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = other->Items.Get(type)) {
            other->Items.Remove(type);
            Items.Add(rider);
        }
}

Item* Chip::CreateClone() {
    auto* clone = static_cast<Chip*>(Item::CreateClone());
    Items.GetAll([clone](const Item* rider) { clone->Items.Add(const_cast<Item*>(rider)->CreateClone()); });
    return clone;
}

void Chip::FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete) {
    Deformation->ReturnScaleIfActive();
    return Item::FlyToTask(tween, task, std::move(onComplete));
}

void Chip::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) {
    std::size_t first = targets.size();
    Item::GetSpinnerTarget(targets);
    if (!Moving || Path->CellsNext.empty()) return;
    // It will be hit where it lands.
    const Games::Cell* last = Field->Cells->List[Path->CellsNext.back().Index];
    for (; first < targets.size(); first++)
        targets[first].Col = std::uint8_t(last->Col), targets[first].Row = std::uint8_t(last->Row);
}

void Chip::PlayNearBlowEffect(float centerX, float centerY, const ChipDeformByBlowSettings& settings) {
    if (View && Cell) Deformation->TryPlayNearBlowEffect(View->SceneTransform, Cell->Pos, {centerX, centerY}, settings);
}

// ---- Falling

void Chip::SetDelay(float min, float max) { Time = -Engine::Random::Range(min, max); }

void Chip::UpdateDelay(float min, float max) {
    bool waits = !Cell || (Cell == CellPrev && !Path->CellsNext.empty());
    if (waits && !CanGoToNextCell()) SetDelay(min, max);
}

bool Chip::CanGoToNextCell() const {
    if (Path->CellsNext.empty()) return false;
    const Games::Cell* next = Field->Cells->List[Path->CellsNext.front().Index];
    return !next->Chip && !next->PathsNext.empty() && next->PathsNext.front() == Path.get();
}

bool Chip::TryStartMoving() {
    if (Moving || Path->CellsNext.empty()) return false;
    Moving = true;
    Time = Dist = ScaleOffset = 0;
    Speed = Field->Settings.SpeedMin;
    if (Cell) {
        RemoveItemsFromCell();
        if (!CellPrev) {
            if (Cell->ChipPrev) Engine::Log::Error("Cell.ChipPrev != null");
            CellPrev = Cell;
            Cell->ChipPrev = this;
        }
    }
    Deformation->ReturnScaleIfActive();
    return true;
}

void Chip::UpdateSpeed() {
    const FieldSettings& s = Field->Settings;
    auto part = [this](EaseType ease, float duration) {
        return Time >= duration ? 1 : EaseFunctions::Calculate(ease, Time / duration);
    };
    Speed = Engine::Lerp(s.SpeedMin, s.SpeedMax, part(s.SpeedEase, s.SpeedDuration));
    ScaleOffset = s.FallingScaleOffset * part(s.FallingScaleEase, s.FallingScaleDuration);
}

bool Chip::Move(float dt) {
    Time += dt;
    if (Time <= 0) return true;
    UpdateSpeed();
    if (!Cell) return ComeOut(dt);
    return Cell == CellPrev ? LeavePlace(Speed * dt) : Advance(Speed * dt);
}

/// Whoever ran into a chip that is only just leaving would have to stand still in the next frame.
float Chip::BehindAhead(float way) const { return Cell->ChipPrev ? std::min(way, Cell->ChipPrev->Dist) : way; }

/// From its emitter, above its first cell.
bool Chip::ComeOut(float dt) {
    if (!TryGotoNextCell()) return false;
    Draw(Field->View->SceneObject, Cell->Pos + Engine::Vec3(0, Cell::Size));
    Items.GetAll([this](Item* rider) { rider->Draw(View->SceneObject, {}); });
    if (Path->Emitter) Path->Emitter->DecQueue();
    Dist = BehindAhead(Speed * dt);
    UpdatePos();
    return true;
}

bool Chip::LeavePlace(float way) {
    if (Path->CellsNext.empty()) {
        CompleteMoving();
        return true;
    }
    const Engine::Vec2 aside = (View->Pos() - Cell->Pos).XY();
    if (!TryGotoNextCell()) return false;
    Dist = BehindAhead(way);  // at once, or who comes behind would hang still above it
    pushedBy = {aside.x, std::max(0.f, aside.y)};
    Deformation->ReturnScaleIfActive();
    UpdatePos();
    return true;
}

/// Towards the middle of its cell, but not past the chip ahead.
bool Chip::Advance(float way) {
    const float before = Dist;
    Dist += way;
    if (const Chip* ahead = Cell->ChipPrev) {
        Dist = std::min(Dist, ahead->Dist);
        if (Dist == ahead->Dist && std::abs(Dist - before) <= .001f) {
            SetDelay(Field->Settings.DelayMin, Field->Settings.DelayMax);
            return false;
        }
    } else if (Dist >= Cell::Size) {
        return PassMiddle();
    }
    UpdatePos();
    return true;
}

bool Chip::PassMiddle() {
    if (Teleporting) StopTeleporting();
    if (Path->CellsNext.empty()) {
        Dist = Cell::Size;
        UpdatePos();  // its landing moves it only in the next frame, and it would hang still above its place
        CompleteMoving();
        return true;
    }
    const bool goesOn = TryGotoNextCell();
    Dist = goesOn ? BehindAhead(Dist - Cell::Size) : Cell::Size;
    UpdatePos();
    if (!goesOn && CellPrev) RemoveFromCellPrev();
    return goesOn;
}

bool Chip::TryGotoNextCell() {
    if (!CanGoToNextCell()) return false;
    const CellNext next = Path->CellsNext.front();
    Games::Cell* cell = Field->Cells->List[next.Index];
    if (CellPrev) RemoveFromCellPrev();
    if (Cell) {
        if (Cell->ChipPrev) Engine::Log::Info("Cell.ChipPrev != null");
        CellPrev = Cell;
        Cell->ChipPrev = this;
        RemoveFromCell();
        if (Path->Emitted) StopEmitting();
    }
    if (next.Teleport) StartTeleporting(cell);
    else if (Teleporting) StopTeleporting();
    pushedBy = {};
    AddToCell(cell);
    Path->CellsNext.erase(Path->CellsNext.begin());
    cell->PathsNext.erase(cell->PathsNext.begin());
    return true;
}

void Chip::RemoveFromCellPrev() {
    if (CellPrev->ChipPrev != this) Engine::Log::Error("CellPrev.ChipPrev != this");
    if (!CellPrev->Chip && CellPrev->PathsNext.empty()) CellPrev->RefreshAfterMoving();
    CellPrev->ChipPrev = nullptr;
    CellPrev = nullptr;
}

void Chip::StopEmitting() {
    Path->Emitted = Path->Queued = false;
    Path->Emitter = nullptr;
    Path->Rule = nullptr;
    ShowEmerged(1);
}

void Chip::ShowEmerged(float part) {
    // The emitter hides what is still above the board.
    const bool hidden = part < 1 && Cell->Items.Emitter();
    auto show = [=](M3View* view) {
        if (!view) return;
        view->SetAlpha(part);
        if (view->Masked() != hidden) view->SetMasked(hidden);
    };
    show(View);
    Items.GetAll([&](const Item* rider) { show(rider->View); });
}

void Chip::UpdatePos() {
    // Sideways as far as it is still above: it slides in on a slope.
    auto place = [this] {
        float above = Cell::Size - Dist;
        float aside = Teleporting || !CellPrev || CellPrev->Col == Cell->Col ? 0
            : CellPrev->Col < Cell->Col                                      ? -above
                                                                             : above;
        const Engine::Vec2 pushed = pushedBy * (above / Cell::Size);
        return Engine::Vec3(Cell->Pos.x + aside + pushed.x, Cell->Pos.y + above + pushed.y, Cell->Pos.z);
    };
    Engine::Vec3 to = place();
    if (Teleporting) {
        const Games::Cell* entry = Teleport->Link->Cell;
        Clone->View->SetPosition({entry->Pos.x, entry->Pos.y - Dist, entry->Pos.z});
    } else if (float now = View->Pos().y; to.y > now) {
        // It was lower already, in the middle of a landing: no chip ever goes up.
        Dist += to.y - now;
        to = place();
    }
    View->SetPosition(to);
    View->SetScale(1 - ScaleOffset, 1 + ScaleOffset, 1);
    if (Path->Emitted) ShowEmerged(std::min(Dist / Cell::Size, 1.f));
}

void Chip::CompleteMoving() {
    Moving = false;
    if (CellPrev) RemoveFromCellPrev();
    if (Teleporting) StopTeleporting();
    if (Path->Emitted) StopEmitting();
    AddItemsToCell();
    Cell->RefreshAfterMoving();
    Deformation->PlayAfterMoving(Field->Settings, View->SceneTransform, Cell->Pos, Speed, Cell->Cans().ScaleEffect());
    TimeFallingComplete = Engine::Time::Frame();
    // Of a column that comes down only the first is heard.
    const Games::Cell* below = Cell->Neighbors[int(Direction::Bottom)];
    const Chip* landed = below ? below->Chip : nullptr;
    if (!landed || TimeFallingComplete - landed->TimeFallingComplete > .3f) Game::Sounds->Play("m3_chip_land_sound");
}

void Chip::MoveToLastCell(Games::Cell* cell) {
    if (!Cell) {
        AddToCell(cell);
        AddItemsToCell();
    } else if (Cell != cell) {
        throw std::logic_error("MoveToLastCell: Cell != cell");
    }
    CellPrev = nullptr;
    EmitterRule* rule = Path->Rule;
    Path->Clear();
    Path->Rule = rule;
    cell->ChipPrev = nullptr;
    cell->PathsNext.clear();
    Deformation->StopIfActive();
}

void Chip::SwapPaths(Chip* other) {
    CellPrev = std::exchange(other->CellPrev, nullptr);
    if (CellPrev && CellPrev->ChipPrev == other) CellPrev->ChipPrev = this;
    std::swap(Path, other->Path);
}

// ---- Through teleports

void Chip::StartTeleporting(Games::Cell* cell) {
    Games::Teleport* exit = cell->Items.TeleportOut();
    Games::Teleport* entry = exit->Link;
    if (!Teleporting) {
        Clone = static_cast<Chip*>(CreateClone());
        Clone->Draw(Field->View->SceneObject, entry->Cell->Pos);
        Clone->Items.GetAll([this](Item* rider) { rider->Draw(Clone->View->SceneObject, {}); });
    } else {
        Teleport->Stop();
        Teleport->Link->Stop();
    }
    Teleporting = true;
    Teleport = exit;
    const int exitDepth = exit->GetMaskDepth(), entryDepth = entry->GetMaskDepth();
    exit->Start(exitDepth);
    entry->Start(entryDepth);
    StartTeleport(exitDepth);
    Clone->StartTeleport(entryDepth);
}

void Chip::StopTeleporting() {
    Teleporting = false;
    Teleport->Link->Stop();
    Teleport->Stop();
    Teleport = nullptr;
    std::exchange(Clone, nullptr)->Kill();
    StopTeleport();
}

void Chip::StartTeleport(int depth) {
    View->SetDepth(depth);
    View->SetMasked(true);
    Items.GetAll([&depth](Item* rider) { rider->StartTeleport(++depth); });
}

void Chip::StopTeleport() {
    View->SetDepth(ViewDepth::Chips);
    View->SetMasked(false);
    Items.GetAll([](Item* rider) { rider->StopTeleport(); });
}

}  // namespace Games
