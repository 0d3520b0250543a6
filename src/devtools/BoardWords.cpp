/*
 * Lets scripts look at one match-3 board and act on it, through states, conditions and words
 * registered with the driver. What a script asks for is built as JSON from the live field at that
 * moment, so nothing here is kept between two questions. The handlers hold the bare pointer that
 * was given to Add and own nothing. Places come from scripts as column, then row.
 */
#include "devtools/BoardWords.h"
#include "engine/Camera.h"
#include "engine/Driver.h"
#include "foundation/utils/EnumUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/items/snails/FieldSnails.h"
#include "match3/items/snails/SnailPetardView.h"
#include "match3/rules/FieldBonusesSpreader.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/tasks/TaskDestroyColors.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

using Engine::Json;

/// Items from bottom to top, as "SimpleChip:2+Ice:1"; null where there is no cell.
static Json DescribeCell(const Cell& cell) {
    // The Bg item tells a cell from a gap. A cell that has nothing else worth naming gives an
    // empty text, not null.
    if (!cell.Items.Has(ItemType::Bg)) return {};
    std::string text;
    cell.Items.GetAllReverse([&](const Item* item) {
        if (item->Type == ItemType::Bg || item->Type == ItemType::Emitter) return;
        if (!text.empty()) text += '+';
        text += Engine::EnumName(item->Type);
        // Color goes before Power, which is used only when Color is 0: color 2 gives ":2", color 0
        // with power 1 gives ":1". When both are 0 the name stands alone.
        if (int number = item->Color ? item->Color : item->Power) text += ':' + std::to_string(number);
    });
    return Json(text);
}

static Json DescribeBoard(const Field& field) {
    // Picked by the number of the field's status, so the words must stand in the order of that
    // enum, and a new status needs its word here.
    static constexpr const char* lost[] = {"playing", "won", "no_moves", "no_swaps"};
    Json json = Json::Object();
    // "idle" is for a level that has no outcome yet while the user isn't playing; an outcome is
    // told whether the user plays or not.
    json.Set(
        "status", field.Status() == FieldStatus::None && !field.UserPlaying() ? "idle" : lost[int(field.Status())]);
    json.Set("moves", field.Steps->Left());
    Json goals = Json::Array();
    for (const Task* task : field.Tasks->List) {
        Json goal = Json::Object();
        goal.Set("type", Engine::EnumName(task->ItemType));
        if (auto* colors = dynamic_cast<const TaskDestroyColors*>(task)) goal.Set("color", colors->Color);
        goals.Add(goal.Set("left", task->Count));
    }
    json.Set("goals", std::move(goals));
    Json rows = Json::Array(), closed = Json::Array();
    int locks = 0;
    for (int row = 0; row < FieldCells::Rows; row++) {
        Json cells = Json::Array();
        for (int col = 0; col < FieldCells::Cols; col++) {
            const Cell& cell = *field.Cells->Find(col, row);
            cells.Add(DescribeCell(cell));
            // Adds 1 for a cell with any lock, so this counts locked cells, not the locks on them.
            locks += cell.Locks != CellLocks::None;
            // The column comes first here, while "cells" is a list of rows: the closed place [3,4]
            // is cells[4][3].
            if (field.Faller->IsClosed(col, row)) closed.Add(Json::Array().Add(col).Add(row));
        }
        rows.Add(std::move(cells));
    }
    json.Set("cells", std::move(rows)).Set("closed", std::move(closed));
    return json.Set("busy", field.CountActivities()).Set("locks", locks);
}

/// Every swap that makes a match: [[column, row], [column, row], what it makes].
static Json DescribeMoves(const Field& field) {
    Json moves = Json::Array();
    // Looks only to the right and down, so that a pair of neighbours comes up once: [3,4] with
    // [4,4] is found from [3,4] and not again from [4,4].
    for (const Cell* from : field.Cells->List)
        for (const Cell* to : {from->Neighbors[int(Direction::Right)], from->Neighbors[int(Direction::Bottom)]}) {
            if (!field.Swaps->CanExecute(from, to)) continue;
            ItemType made = FieldHints::CalcMatchTypeAfterSwap(field.Cells->MatchColors, from, to);
            // A swap may be allowed and still match nothing; such a one is left out.
            if (made == ItemType::None) continue;
            auto place = [](const Cell* cell) { return Json::Array().Add(cell->Col).Add(cell->Row); };
            moves.Add(Json::Array().Add(place(from)).Add(place(to)).Add(Engine::EnumName(made)));
        }
    return moves;
}

void BoardWords::Add(Field* field) {
    using Engine::Driver;
    Driver::AddState("board", [field] { return DescribeBoard(*field); });
    Driver::AddState("moves", [field] { return DescribeMoves(*field); });
    Driver::AddCondition("level_over", [field](std::string_view) { return field->Status() != FieldStatus::None; });
    // A level with an outcome counts as stable even if the field hasn't rested, so a script's wait
    // ends then too.
    Driver::AddCondition(
        "stable", [field](std::string_view) { return field->Status() != FieldStatus::None || field->HasRested(); });
    Driver::SetCellPlace(
        [field](int col, int row) { return Engine::Camera::WorldToScreen(field->View->CalcPosGlobal(col, row).XY()); });
    // What a rewarded video gives; they come from the upper right corner.
    Driver::AddWord("spinners", [field](const Json& line) {
        Reward reward;
        reward.AddRewardItem(std::make_unique<RewardMatch3Spinners>(line["count"].Int(1)));
        const Engine::Vec2 corner = Engine::Camera::ScreenToWorld(Engine::Screen::GetSize() * .9f);
        field->BonusesSpreader->GiveOutRewardForAds({corner, 0}, &reward).Forget();
        return Json();
    });
    // No snail's rocket carries a bonus in the game.
    Driver::AddWord("petard", [field](const Json& line) {
        // A missing coordinate becomes -1, which is no column or row; 0 would pick a real one.
        const Cell* cell = field->Cells->Find(line["cell"][0].Int(-1), line["cell"][1].Int(-1));
        if (!cell) return Json::Object().Set("error", "no such cell");
        SnailPetardView* petard = field->Snails->CreatePetard(cell, line["color"].Int(1));
        petard->SetBonusType(EnumUtils::ToEnum<ItemType>(line["carries"].Text("None")));
        petard->FlyAfter(0);
        return Json::Object();
    });
    Driver::AddWord("empty", [field](const Json& line) {
        int emptied = 0;
        for (const Json& place : line["cells"].Items()) {
            Cell* cell = field->Cells->Find(place[0].Int(-1), place[1].Int(-1));
            // Places without a chip and locked cells are passed over and not counted, so "emptied"
            // can be less than the number of places asked for.
            if (!cell || !cell->Chip || cell->Locked()) continue;
            cell->Chip->RemoveItemsFromCell();  // they go with it
            cell->Chip->Kill();
            cell->Refresh();
            emptied++;
        }
        return Json::Object().Set("emptied", emptied);
    });
    // As one bonus blast would.
    Driver::AddWord("hit", [field](const Json& line) {
        // Made once, before the loop: one for each place would make them separate blasts.
        const Hitting blast = Hitting::Create(HittingType::ByBonus);
        for (const Json& place : line["cells"].Items())
            if (Cell* cell = field->Cells->Find(place[0].Int(-1), place[1].Int(-1))) cell->HitByBonus(blast);
        return Json::Object();
    });
}

}  // namespace Games
