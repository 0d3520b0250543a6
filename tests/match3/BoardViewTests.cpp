/*
 * Checks what a drawn board shows: borders, depth of rows, floor tiles, the number of scene
 * objects, the choice of tile sprites and a blow effect driven by curves. The tests about the
 * board draw or play a level through the fixture and then count or read what is in the scene.
 * Those about tiles and the blow make their own objects and need no level.
 */
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Renderer.h"
#include "engine/Templates.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/board/Tiles.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

TEST_F(DrawnBoardTest, ClosesTheRimAroundCellsAndHoles) {
    struct Case {
        const char* background;
        int borders;
    };
    // The numbers follow the outline: one cell has 4 sides, a block of three by three has 12, and
    // a hole in its middle adds 4. Two cells that touch at a corner make 7, not 8.
    for (const Case& c : {Case{R"(["1"])", 4}, Case{R"(["111", "111", "111"])", 12},
             Case{R"(["111", "101", "111"])", 16}, Case{R"(["100", "100", "111"])", 12}, Case{R"(["10", "01"])", 7}}) {
        Draw(R"({"Background": )" + std::string(c.background) + "}");
        EXPECT_EQ(field->CellsBorders->Count(), c.borders) << c.background;
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, DrawsLowerRowsNearer) {
    Draw(
        R"({"Background": ["1", "1"], "Items": [{"Type": "SimpleChip", "Color": 1}, {"J": 1, "Type": "SimpleChip", "Color": 2}]})");
    // A smaller z is nearer to the viewer. Both chips have the same Depth, so it doesn't tell the
    // rows apart.
    EXPECT_LT(At(0, 1)->Chip->View->PosGlobal().z, At(0, 0)->Chip->View->PosGlobal().z);
    EXPECT_EQ(At(0, 0)->Chip->View->Depth(), At(0, 1)->Chip->View->Depth());
    EXPECT_EQ(At(0, 1)->Chip->View->SceneObject->GetName().substr(0, 11), "SimpleChip_");
}

TEST_F(DrawnBoardTest, EachCellHasItsFloorAndTheLevelBeforeLeavesNone) {
    // The levels have 6, 2 and 4 floor cells. A floor left over from the first would push the
    // count of the second above 2.
    for (const Rows& rows : std::vector<Rows>{{"___", "___"}, {"_._"}, {"___", "_.."}}) {
        Play(rows);
        int tiles = 0, cells = 0;
        for (const std::string& row : rows) cells += int(std::ranges::count(row, '_'));
        const std::string floor = *Look(*Find(ItemType::Bg, 0, 0)).begin();
        field->View->SceneObject->Each<Engine::SpriteRenderer>(
            [&](const Engine::SpriteRenderer& part) { tiles += part.GetSprite() && part.GetSprite()->name == floor; },
            false);
        EXPECT_EQ(tiles, cells);
    }
}

TEST_F(DrawnBoardTest, ReusesItsObjectsLevelAfterLevel) {
    int objects = 0;
    for (int i = 0; i < 22; i++) {
        Draw(*Engine::Files::ReadShipped("levels/level_" + std::to_string(1 + i % 10) + ".json"));
        field->Play();
        Pass(.2f);
        int now = Engine::Scene::CountObjects();
        // By now all ten levels have been played and level 2 is on its second turn. From here on,
        // replaying any of them must find its objects among those already made.
        if (i == 11) objects = now;
        if (i > 11) EXPECT_LE(now, objects) << "level " << i;
    }
}

TEST_F(DrawnBoardTest, PicksTilesByNeighbours) {
    Tiles borders("cell_border_", TilesType::BorderAll);
    // A cell with neighbours all round needs no border, hence no sprite.
    borders.CalcCurrParams(DirectionNeighbors::All);
    EXPECT_EQ(borders.CurrSprite(), nullptr);
    borders.CalcCurrParams(DirectionNeighbors::Left | DirectionNeighbors::Bot);
    ASSERT_NE(borders.CurrSprite(), nullptr);
    EXPECT_EQ(borders.CurrSprite()->name, "cell_border_1001");
    Tiles turned("cell_border_", TilesType::FillRotation);
    turned.CalcCurrParams(DirectionNeighbors::Top);
    EXPECT_EQ(turned.CurrSprite()->name, "cell_border_0010");
    // With rotation one picture serves several sides, so the answer is a sprite together with an
    // angle.
    EXPECT_EQ(turned.CurrRotation(), 90);
    Tiles none("no_such_", TilesType::FillAll);
    none.CalcCurrParams(DirectionNeighbors::None);
    EXPECT_EQ(none.CurrSprite(), nullptr);
    EXPECT_THROW(none.CalcCurrParams(DirectionNeighbors::Top), std::exception);
}

TEST_F(DrawnBoardTest, ABlowScriptRepeatsItsCurves) {
    // Scale grows to 2 and 4, so y is twice x, while alpha falls from 1 to 0 as x goes from 0 to
    // 2. The displacement is 3 times that alpha. The helper below checks these ties at each stop.
    Engine::Templates::Load("Blow", R"({"SpriteRenderer": {}, "M3BlowScript": {"Duration": 0.1,
        "ScaleProgress": [[0, 0], [1, 1]], "ScalePower": [2, 4, 0], "AlphaProgress": [[0, 1], [1, 0]],
        "PropertyProgress": [[0, 1], [1, 0]], "PropertyPower": 3}})");
    Engine::SceneObject* object = Engine::Templates::Instantiate("Blow");
    auto shown = [&](int frames) {
        for (int i = 0; i < frames; i++) Frame();
        const Engine::Vec3 scale = object->GetTransform().GetLocalScale();
        EXPECT_FLOAT_EQ(scale.y, 2 * scale.x);
        EXPECT_FLOAT_EQ(object->Get<Engine::SpriteRenderer>()->GetAlpha(), 1 - scale.x / 2);
        EXPECT_FLOAT_EQ(object->Get<Engine::SpriteRenderer>()->GetLook().displacement, 3 * (1 - scale.x / 2));
        return scale.x;
    };
    EXPECT_FLOAT_EQ(shown(1), 0);
    // Three frames are half of the 0.1 seconds, so x is half of 2.
    EXPECT_FLOAT_EQ(shown(3), 1);
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_FLOAT_EQ(shown(0), 0) << "being shown again starts it anew, at once";
    EXPECT_FLOAT_EQ(shown(1), 0);
    EXPECT_GT(shown(5), 1.5f);
    // Five frames reach about 1.67. Three more pass the end and begin again, at about 0.67.
    EXPECT_LT(shown(3), 1) << "it repeats";
    object->Destroy();
    Engine::Templates::Unload("Blow");
}
