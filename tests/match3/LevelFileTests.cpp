#include "engine/Files.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldConstructor.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/lifts/FieldLifts.h"

using namespace Games;

/// What the level editor would store of the board.
static FieldJson Write(const Field& field) {
    FieldJson json;
    json.Background.assign(FieldCells::Rows, std::string(FieldCells::Cols, '0'));
    json.Emitters = field.Emitters->CreateJson();
    json.Lifts = field.Lifts->CreateJson();
    for (const Cell* cell : field.Cells->List)
        cell->Items.GetAll([&](const Item* item) {
            if (item->Type == ItemType::Bg) json.Background[std::size_t(cell->Row)][std::size_t(cell->Col)] = '1';
            if (item->Type == ItemType::Bg || item->Type == ItemType::TeleportOut) return;
            if (item->Type == ItemType::Emitter)
                return json.Emitters->Items.push_back(static_cast<const Emitter*>(item)->CreateEmitterJson());
            if (ItemJson record; item->CreateJson(record)) json.Items.push_back(record);
        });
    return json;
}

TEST_F(DrawnBoardTest, KeepsLevelsAsTheyAreThroughTheEditor) {
    for (const std::string& file : Engine::Files::ListShipped("levels", ".json")) {
        SCOPED_TRACE(file);
        const FieldJson shipped = *FieldJson::Load(*Engine::Files::ReadShipped(file), file);
        auto pass = [&](const FieldJson& json) {
            field->Clear();
            field->Constructor->ConstructLevelForEditor(json);
            return Write(*field);
        };
        const FieldJson written = pass(shipped);
        EXPECT_EQ(written.Items.size(), shipped.Items.size());
        EXPECT_EQ(written.Emitters->Items.size(), shipped.Emitters->Items.size());
        const std::string text = Engine::Fields::Write(written).Dump();
        EXPECT_EQ(Engine::Fields::Write(pass(*FieldJson::Load(text, "written"))).Dump(), text);
    }
    field->Clear();
    field->Editing = false;
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}
