/*
 * Turns a press or a stroke over the board into changes of the level's records. Press and Move
 * both lead to Use, which hands the cell to Remove while removal is on, and otherwise goes by the
 * type of the chosen tool to a painter of its own or to Lay. These write to the records through
 * editor.Level, and several then open the settings tab where the item can be set further. The
 * groups and numbers they write are the ones chosen in the tabs and kept here as public fields. A
 * teleport takes two presses, and its first cell is held between them.
 */
#include "devtools/editor/M3EditorPainter.h"
#include "devtools/editor/M3Editor.h"
#include "engine/Input.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ItemsSettings.h"
#include <algorithm>

namespace Games {

M3EditorPainter::M3EditorPainter(M3Editor& editor) : editor(editor) {
    const auto palette = M3EditorTool::GetAll();
    Tools.assign(palette.begin(), palette.end());
}

// Null when the palette has no such tool; Remove uses that to leave such an item alone. The
// pointer leads into Tools, so LayTeleport can make an index of it.
M3EditorTool* M3EditorPainter::FindTool(ItemType type) {
    auto found = std::ranges::find_if(Tools, [type](const M3EditorTool& tool) { return tool.ItemType == type; });
    return found == Tools.end() ? nullptr : &*found;
}

/// The tab that a tool opens when it is chosen, or when it has laid an item.
static M3EditorTab TabOf(ItemType type) {
    switch (type) {
        case ItemType::None:
            return M3EditorTab::EmitterRule;
        case ItemType::BlowZone:
            return M3EditorTab::BlowZones;
        case ItemType::Carpets:
            return M3EditorTab::Carpets;
        case ItemType::Lift:
            return M3EditorTab::Lifts;
        case ItemType::Caterpillar:
            return M3EditorTab::Caterpillars;
        case ItemType::CandyGenerator:
            return M3EditorTab::CandyGenerator;
        case ItemType::StoneDragon:
        case ItemType::MetalDragon:
            return M3EditorTab::Dragons;
        case ItemType::Fireflies:
            return M3EditorTab::Fireflies;
        case ItemType::Lump:
            return M3EditorTab::Lump;
        case ItemType::LiftSwitch:
            return M3EditorTab::LiftSwitch;
        case ItemType::Emitter:
            return M3EditorTab::Emitter;
        case ItemType::ButterflyGround:
            return M3EditorTab::Butterflies;
        // Tasks stands for "no tab of its own": Select, Lay and the removal then leave the open
        // tab where it is.
        default:
            return M3EditorTab::Tasks;
    }
}

/// Such a tab opens and goes with its item; the others are of goals, rules and groups.
static bool IsOfOneItem(M3EditorTab tab) {
    using enum M3EditorTab;
    // Select opens the tabs refused here at once, as they need no cell. The ones accepted wait
    // until Lay or Use has an item to show in them.
    return tab != Tasks && tab != EmitterRule && tab != BlowZones && tab != Carpets && tab != Lifts;
}

void M3EditorPainter::Select(int tool) {
    Selected = tool;
    Removing = false;
    if (std::exchange(teleport, nullptr)) editor.Select(nullptr);
    // A rule tool has the type None and its rule number in Power. The number is set before SetTab,
    // which fills the tab from it at once.
    if (GetTool().ItemType == ItemType::None) EmitterRule = GetTool().Power;
    const M3EditorTab tab = TabOf(GetTool().ItemType);
    if (tab != M3EditorTab::Tasks && !IsOfOneItem(tab)) editor.Settings.SetTab(tab);
}

bool M3EditorPainter::IsRemoving() const { return Removing || Engine::Input::IsHeld(Engine::Key::Control); }

void M3EditorPainter::Press(const Cell* cell) {
    last = cell;
    if (cell) Use(cell, true);
}

// A null cell leaves last as it was, so a stroke that leaves the board and returns to the same
// cell doesn't use it again. Only the latest cell is remembered: A, B, A uses A twice.
void M3EditorPainter::Move(const Cell* cell) {
    // Each cell once, so that one stroke takes one layer off.
    if (cell && std::exchange(last, cell) != cell) Use(cell, false);
}

void M3EditorPainter::Use(const Cell* cell, bool pressed) {
    if (IsRemoving()) return Remove(cell);
    const M3EditorTool& tool = GetTool();
    switch (tool.ItemType) {
        case ItemType::Bg:
            return editor.Level->SetBg(cell, true);
        case ItemType::SimpleChip:
            return PaintColor(cell);
        case ItemType::Lift:
            return LayLift(cell);
        case ItemType::Carpets:
            return LayCarpet(cell);
        // Rules and teleports answer the press alone. A stroke would make an emitter of each floor
        // cell it passes, or pair a teleport with its neighbour.
        case ItemType::None:
            if (pressed) PaintRule(cell, tool.Power);
            return;
        case ItemType::TeleportIn:
        case ItemType::TeleportOut:
            if (pressed) LayTeleport(cell);
            return;
        case ItemType::Emitter:
            if (editor.Level->FindEmitter(cell)) editor.Settings.SetTab(M3EditorTab::Emitter, cell);
            else PaintRule(cell, 0);
            return;
        case ItemType::ButterflyGround:
            if (const int group = editor.Level->AddButterfly(cell); group >= 0) {
                ButterflyGroup = group;
                editor.Settings.SetTab(M3EditorTab::Butterflies, cell);
            }
            return;
        default:
            Lay(cell);
    }
}

void M3EditorPainter::Remove(const Cell* cell) {
    // The button takes whatever lies on top. Control alone takes only the chosen tool's type, so
    // an ice tool leaves the chip under it.
    ItemType type = Removing ? editor.Level->FindTop(cell) : GetTool().ItemType;
    if (type == ItemType::Butterfly) type = ItemType::ButterflyGround;
    if (type == ItemType::None || !FindTool(type) || !cell->Items.Has(type)) return;
    editor.Level->Remove(type, cell);
    if (IsOfOneItem(TabOf(type))) editor.Settings.SetTab(M3EditorTab::Tasks);
    else editor.Settings.Fill();
}

/// Chips, castles and what has several tools are given the tool's power; others stay as they are.
static bool TakesPower(ItemType type) {
    if (type == ItemType::SandJar) return false;
    // A type with a single tool keeps the power set in its tab when it is clicked again; with
    // several tools a click asks for this one's variant.
    return ItemsSettings::Get(type).IsChip() || type == ItemType::SandCreator ||
        std::ranges::count(M3EditorTool::GetAll(), type, &M3EditorTool::ItemType) > 1;
}

void M3EditorPainter::Lay(const Cell* cell) {
    M3EditorLevel& level = *editor.Level;
    const M3EditorTool& tool = GetTool();
    const M3EditorTab tab = TabOf(tool.ItemType);
    ItemJson record = tool.CreateRecord(cell->Col, cell->Row);
    if (ItemJson* there = level.Find(tool.ItemType, cell)) {
        if (IsOfOneItem(tab)) editor.Settings.SetTab(tab, cell);
        if (!TakesPower(tool.ItemType)) return;
        if (there->Power == record.Power && there->Color == record.Color) return;
        there->Power = record.Power, there->Color = record.Color;
        return level.Refresh();
    }
    // The floor comes first, so that sand can be laid on a bare place with one click.
    if (tool.ItemType == ItemType::Sand) level.SetBg(cell, true);
    if (tool.ItemType == ItemType::BlowZone) record.Int1 = BlowZone;
    if (tool.ItemType == ItemType::Fireflies)
        if (const ItemJson* other = editor.Settings.GetLastFireflies())
            record.Int1 = other->Int1, record.Ints1 = other->Ints1;
    if (tool.ItemType == ItemType::LiftSwitch) {
        const auto levers = level.FindAll(ItemType::LiftSwitch);
        auto taken = [&](int color) {
            return std::ranges::any_of(levers, [=](const ItemJson* lever) { return lever->Color == color; });
        };
        // The lowest colour from 1 to 9 that no other switch has: with 1, 2 and 4 taken it is 3.
        // When all nine are taken, 1 is shared.
        record.Color = 1;
        while (record.Color <= 9 && taken(record.Color)) record.Color++;
        if (record.Color > 9) record.Color = 1;
    }
    if (level.TryAdd(record) && IsOfOneItem(tab)) editor.Settings.SetTab(tab, cell);
}

void M3EditorPainter::PaintColor(const Cell* cell) {
    M3EditorLevel& level = *editor.Level;
    const int color = GetTool().Color;
    if (ItemJson* bed = level.Find(ItemType::Flowers, cell)) {
        bed->Ints1.resize(4);
        // A bed holds four colours row by row, counted from its own corner. For a bed at (3, 5)
        // the cell (4, 6) gives 1 + 2 * 1 = 3, the last of them.
        bed->Ints1[std::size_t(cell->Col - bed->I + 2 * (cell->Row - bed->J))] = color;
        return level.Refresh();
    }
    ItemJson* colored = level.Find(ItemType::BoxColored, cell);
    // Colour 5 passes over a caterpillar and goes to the chip in that cell.
    if (!colored && color >= 1 && color <= 4) colored = level.Find(ItemType::Caterpillar, cell);
    if (!colored) colored = level.Find(ItemType::SimpleChip, cell);
    if (!colored) return void(level.TryAdd(GetTool().CreateRecord(cell->Col, cell->Row)));
    colored->Color = color;
    level.Refresh();
}

void M3EditorPainter::PaintRule(const Cell* cell, int rule) {
    EmitterJson* emitter = editor.Level->FindEmitter(cell);
    const bool added = !emitter;
    if (added) {
        if (!cell->Items.Has(ItemType::Bg)) return;
        emitter = &editor.Level->Json.Emitters->Items.emplace_back();
        emitter->I = cell->Col, emitter->J = cell->Row, emitter->Type = "Emitter";
        emitter->SetTypeParsed(ItemType::Emitter);
    }
    emitter->Int1 = rule;
    // Called for its effect: it gives a reference, so a rule of that number is there when the
    // board is built anew.
    editor.Level->GetRule(rule);
    editor.Level->Refresh();
    if (added) editor.Settings.SetTab(M3EditorTab::Emitter, cell);
}

/// The pair comes onto the board when both ends are known.
void M3EditorPainter::LayTeleport(const Cell* cell) {
    const ItemType type = GetTool().ItemType;
    if (cell->Items.Has(type) || !cell->Items.Has(ItemType::Bg) || cell == teleport) return;
    if (const Cell* other = teleport) {
        // The record lies at the entrance and names the exit, whichever was pressed first. With
        // TeleportIn pressed at A and then TeleportOut at B, other is A, so in is A and out is B.
        const Cell *in = type == ItemType::TeleportIn ? cell : other, *out = in == cell ? other : cell;
        ItemJson record = FindTool(ItemType::TeleportIn)->CreateRecord(in->Col, in->Row);
        record.Int1 = out->Col, record.Int2 = out->Row;
        editor.Level->TryAdd(record);
        teleport = nullptr;
        editor.Select(nullptr);
    } else {
        teleport = cell;
        editor.Select(cell);
    }
    // Each press swaps the tool for the opposite end. Selected is set directly, because Select
    // would drop the end that waits.
    Selected =
        int(FindTool(type == ItemType::TeleportIn ? ItemType::TeleportOut : ItemType::TeleportIn) - Tools.data());
    editor.FillTools();
}

void M3EditorPainter::LayLift(const Cell* cell) {
    M3EditorLevel& level = *editor.Level;
    if (LiftGroup <= 0) return editor.Settings.Tell("Choose Lift Rule in Settings Panel");
    int count = 0;
    for (const ItemJson* lift : level.FindAll(ItemType::Lift)) count += lift->Int1 == LiftGroup;
    if (ItemJson* lift = level.Find(ItemType::Lift, cell)) {
        if (lift->Int1 == LiftGroup) return;
        // A lift that changes groups goes to the end of the new one: with three lifts there it
        // becomes the fourth.
        lift->Int1 = LiftGroup, lift->Int2 = count + 1;
        return level.Refresh();
    }
    ItemJson record = GetTool().CreateRecord(cell->Col, cell->Row);
    record.Int1 = LiftGroup, record.Int2 = count + 1;
    level.TryAdd(record);
}

void M3EditorPainter::LayCarpet(const Cell* cell) {
    M3EditorLevel& level = *editor.Level;
    if (CarpetsGroup <= 0) return editor.Settings.Tell("Choose Carpet Rule in Settings Panel");
    // Size, colour and counter come from the group, so that its carpets stay alike; only the place
    // is new.
    ItemJson record = editor.Settings.GetCarpet(CarpetsGroup);
    record.I = cell->Col, record.J = cell->Row;
    if (level.TryAdd(record)) editor.Settings.SetTab(M3EditorTab::Carpets);
}

}  // namespace Games
