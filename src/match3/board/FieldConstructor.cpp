/*
 * Builds the board from a parsed level: floor first, then emitters, then items, record by record
 * through ConstructItem, which checks a record, replaces or refreshes what already lies there and
 * puts the new thing into its cell. For play the items come in three passes, with the faller run
 * between the first and the second, so the order of calls matters; for the editor one pass is
 * enough. Field->Editing is the shared switch that decides how strict the checks are and how cells
 * are drawn. For play, drawing is a separate call to Draw.
 */
#include "match3/board/FieldConstructor.h"
#include "engine/Log.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/board/MultiCellItem.h"
#include "match3/items/carpets/FieldCarpets.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/mails/FieldMails.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

void FieldConstructor::ConstructLevel(const FieldJson& json) {
    Field->Emitters->Read(json);
    ConstructBackground(json);
    ConstructEmitters(json);

    // Standing things must be in their cells before the faller fills its paths. The chips a level
    // names come after the faller, so that each can take the place of a chip already in its cell.
    ConstructItems(json, false, false);  // all that stands still
    Field->Cells->Refresh();
    Field->Faller->RuntimeFalling = false;
    Field->Faller->NumDestroyableEmitters = 0;
    Field->Faller->FillPaths();
    Field->Faller->MoveChipsToLastCell();
    ConstructItems(json, true, false);  // chips
    ConstructItems(json, false, true);  // what lies on them
    Field->Cells->Refresh();

    Field->Colorizer->ColorizeAtStartLevel();
    Field->Cells->RefreshMatchColors();
    Field->Keys->CreateKeysAtStartLevel();
    ReadRest(json);
}

// Comes after the items because a goal with a Count of 0 means all that the board holds.
void FieldConstructor::ReadRest(const FieldJson& json) {
    Field->Lifts->Read(json);
    Field->Tasks->Read(json);
    Field->Steps->Init(json.Steps);
}

void FieldConstructor::ConstructLevelForEditor(const FieldJson& json) {
    // Set before anything is built, since FindFault, ConstructItem and DrawCell all read it.
    Field->Editing = true;
    Field->Emitters->Read(json);
    ConstructBackground(json);
    ConstructEmitters(json);
    // File order will do here: in the editor a thing that rides on a chip needs only a floor, so
    // it may come before its chip.
    for (const ItemJson& item : json.Items) ConstructItem(item);
    ReadRest(json);
    Field->Carpets->Prepare();
    Field->Mails->Prepare();
    DrawCells();
    for (const Cell* cell : Field->Cells->List)
        if (Emitter* emitter = cell->Items.Emitter()) emitter->UpdateEditorView();
}

void FieldConstructor::ConstructBackground(const FieldJson& json) {
    for (std::size_t row = 0; row < json.Background.size(); row++) {
        const std::string& cells = json.Background[row];
        // A row that is too long is logged but not dropped: the cells that fit still get their
        // floor. The row "0110" puts a floor in columns 1 and 2.
        if (row >= std::size_t(FieldCells::Rows) || cells.size() > std::size_t(FieldCells::Cols))
            Engine::Log::Error("Level: row {0} of the background reaches off the board", int(row));
        for (std::size_t col = 0; col < cells.size(); col++)
            if (Cell* cell = Field->Cells->Find(int(col), int(row)); cell && cells[col] == '1')
                Field->Items->Create(ItemType::Bg)->AddToCell(cell);
    }
}

void FieldConstructor::ConstructEmitters(const FieldJson& json) {
    if (!json.Emitters) return;
    for (const EmitterJson& record : json.Emitters->Items) {
        if (record.TypeParsed != ItemType::Emitter) {
            Engine::Log::Error("Level: {0} at ({1}, {2}) is left out: no emitter", record.Type, record.I, record.J);
            continue;
        }
        ConstructItem(record);
        // The record may have been left out or lie off the board, so the emitter is looked up
        // before its queue is read.
        const Cell* cell = Field->Cells->Find(record.I, record.J);
        if (Emitter* emitter = cell ? cell->Items.Emitter() : nullptr) emitter->ReadQueue(record);
    }
}

void FieldConstructor::ConstructItems(const FieldJson& json, bool fall, bool letFall) {
    // Both answers must match, so a record is built in at most one of the three passes.
    for (const ItemJson& item : json.Items)
        if (ItemsSettings::Cans(item.TypeParsed).Fall() == fall &&
            ItemsSettings::CansLegacy(item.TypeParsed).Fall() == letFall)
            ConstructItem(item);
}

/// Why a record can't be built; none when it can.
static const char* FindFault(const ItemJson& json) {
    // A negative number turns into a huge unsigned one, so one comparison catches both ends: -1
    // becomes 4294967295.
    auto outside = [](int col, int row) {
        return unsigned(col) >= unsigned(FieldCells::Cols) || unsigned(row) >= unsigned(FieldCells::Rows);
    };
    if (json.TypeParsed == ItemType::None) return "no type";
    if (!ItemsFactory::Has(json.TypeParsed)) return "a type that can't lie on a board";
    if (outside(json.I, json.J)) return "off the board";
    if (json.TypeParsed == ItemType::TeleportIn && outside(json.Int1, json.Int2)) return "its exit is off the board";
    if (json.TypeParsed == ItemType::Carpets) {
        if (json.Ints1.empty()) return "no group";
        // The head is known to be on the board by now, so each difference is at least 1. On a
        // board of 9 columns with I = 7, an Int1 of 2 fits and 3 does not.
        if (json.Int1 < 1 || json.Int2 < 1 || json.Int1 > FieldCells::Cols - json.I ||
            json.Int2 > FieldCells::Rows - json.J)
            return "it reaches off the board";
    }
    return nullptr;
}

/// Why a thing with all its parts can't lie there; it may take the place of one with the same head.
static const char* FindFault(const MultiCellItem& item, const Cell& head) {
    // A thing of the same type can be replaced only at its head; finding another part of it here
    // means the cell is covered from elsewhere.
    const Item* replaced = head.Items.Get(item.Type);
    if (replaced && !replaced->IsHead()) return "its place is taken";
    for (const MultiCellItem* part : item.Children) {
        const Cell* cell =
            item.Field->Cells->Find(head.Col + part->RelativePosition.x, head.Row + part->RelativePosition.y);
        if (!cell) return "it reaches off the board";
        Item* there = cell->Items.Get(item.Type);
        // Cells held by the thing about to be replaced count as free, since it is killed once this
        // check has passed.
        if (there && there->GetHead() != replaced) return "its place is taken";
        if (!item.Field->Editing && !cell->Items.Bg() && item.Type == ItemType::Carpets)
            return "it reaches over a hole";
    }
    return nullptr;
}

void FieldConstructor::ConstructItem(const ItemJson& json) {
    auto leaveOut = [&](const char* why) {
        Engine::Log::Error("Level: {0} at ({1}, {2}) is left out: {3}", json.Type, json.I, json.J, why);
    };
    // Must come first: the code below uses the cell and a teleport's exit without testing them for
    // null.
    if (const char* fault = FindFault(json)) return leaveOut(fault);

    Cell* cell = Field->Cells->Find(json.I, json.J);
    Item* there = cell->Items.Get(json.TypeParsed);
    // A second record for a one-cell type adds no item but is read into the one that is there.
    // Large things go on, to be checked and replaced as a whole.
    if (there && !dynamic_cast<MultiCellItem*>(there)) return there->Read(json);
    if (json.TypeParsed == ItemType::TeleportIn &&
        Field->Cells->Find(json.Int1, json.Int2)->Items.Has(ItemType::TeleportOut))
        return leaveOut("its exit belongs to another");
    const ItemSettings& settings = ItemsSettings::Get(json.TypeParsed);
    // In play nothing that can be hit is seen there; in the editor only a chip needs its floor at once.
    const bool needsFloor = Field->Editing ? settings.IsChip() || settings.OnChip() : json.TypeParsed < ItemType::Bg;
    if (needsFloor && !cell->Items.Bg()) return leaveOut("there is no floor");

    // Create registers the item at once, so from here on leaving it out also means killing it. Its
    // parts are made before the check, which walks them.
    Item* item = Field->Items->Create(json.TypeParsed);
    item->Read(json);
    item->CreateParts(cell);
    if (auto* large = dynamic_cast<MultiCellItem*>(item)) {
        if (const char* fault = FindFault(*large, *cell)) {
            large->KillAll();
            return leaveOut(fault);
        }
        // The old one goes only now, so a faulty record leaves it in place. The cast holds because
        // anything but a large thing has returned above.
        if (there) static_cast<MultiCellItem*>(there)->KillAll();
    }
    if (settings.IsChip() && cell->Chip) {
        // The colour has to be taken before the old chip is killed: a new chip with Color 0 put
        // over one of colour 3 gets 3.
        if (item->Color == 0) item->SetColor(cell->Chip->Color);
        cell->Chip->Kill();
    } else if (!Field->Editing && settings.OnChip() && !cell->Chip) {
        // In play a thing that rides needs a chip under it, so one is made where the level names
        // none.
        Field->Items->Create(ItemType::SimpleChip)->AddToCell(cell);
    }
    item->AddToCell(cell);
}

void FieldConstructor::Draw() {
    Field->CellsBorders->Construct();
    DrawCells();
}

// In play a cell without a floor is skipped together with whatever lies in it.
void FieldConstructor::DrawCells() {
    for (Cell* cell : Field->Cells->List)
        if (Field->Editing || cell->Items.Bg()) DrawCell(cell);
}

void FieldConstructor::DrawCell(Cell* cell) {
    Engine::SceneObject* board = Field->View->SceneObject;
    // The chip is drawn first because in play the things that ride on it are hung on its view,
    // with no offset of their own. In the editor they hang on the board like the rest.
    if (cell->Chip) cell->Chip->Draw(board, cell->Pos);
    cell->Items.GetAllReverse([&](Item* item) {
        if (item == cell->Chip) return;
        bool rides = !Field->Editing && cell->Chip && item->Settings().OnChip();
        if (rides) item->Draw(cell->Chip->View->SceneObject, {});
        else item->Draw(board, cell->Pos);
    });
}

}  // namespace Games
