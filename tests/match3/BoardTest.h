/*
 * Gives each test its own Field without views, to which levels come as JSON text. The Field is
 * made after the base fixture is up and freed before that goes down. A test builds a level or puts
 * items by hand, then reads the cells and the logged errors.
 */
#pragma once
#include "core/GameTest.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsFactory.h"
#include "match3/rules/FieldTasks.h"

/// A board without views.
class BoardTest : public GameTest {
protected:
    std::unique_ptr<Games::Field> field;

    void SetUp() override {
        GameTest::SetUp();
        field = std::make_unique<Games::Field>();
    }
    void TearDown() override {
        field.reset();
        GameTest::TearDown();
    }
    void Construct(std::string_view json) {
        field->Clear();
        field->Constructor->ConstructLevel(*Games::FieldJson::Load(json, "test"));
        field->Tasks->Prepare();
        ForgetDeadStart();
    }
    /// Boards of a few cells offer no move; that is no fault of a test about something else.
    void ForgetDeadStart() {
        // Drops just the lines with "first Swap", so other errors from building the level still
        // reach the checks.
        std::erase_if(errors, [](const std::string& line) { return line.find("first Swap") != line.npos; });
    }
    Games::Cell* At(int col, int row) { return field->Cells->Find(col, row); }
    Games::Item* Put(Games::ItemType type, Games::Cell* cell) {
        Games::Item* item = field->Items->Create(type);
        item->AddToCell(cell);
        return item;
    }
    bool Logged(std::string_view part) const {
        return std::ranges::any_of(errors, [&](const std::string& line) { return line.find(part) != line.npos; });
    }
};
