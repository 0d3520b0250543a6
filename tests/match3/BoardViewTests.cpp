#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Renderer.h"
#include "engine/Templates.h"
#include "locations/HelpTypeChooser.h"
#include "match3/BoardTest.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/board/Tiles.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

/// A board that is drawn and plays.
class BoardViewTest : public BoardTest {
protected:
    Engine::Ref<Engine::SceneObject> root;

    void SetUp() override {
        BoardTest::SetUp();
        for (const char* atlas : {"atlases/board.json", "atlases/effects.json"}) Engine::Sprites::LoadAtlas(atlas);
        root = Engine::SceneObject::Create("Root");
        field->View->CreateSceneObject(root);
        field->SetLevelNumber(0);
    }
    void Draw(std::string_view json) {
        field->Clear();
        field->Draw(*FieldJson::Load(json, "test"));
        ForgetDeadStart();
    }
};

TEST_F(BoardViewTest, ClosesTheRimAroundCellsAndHoles) {
    struct Case {
        const char* background;
        int borders;
    };
    for (const Case& c : {Case{R"(["1"])", 4}, Case{R"(["111", "111", "111"])", 12},
             Case{R"(["111", "101", "111"])", 16}, Case{R"(["100", "100", "111"])", 12}, Case{R"(["10", "01"])", 7}}) {
        Draw(R"({"Background": )" + std::string(c.background) + "}");
        EXPECT_EQ(field->CellsBorders->Count(), c.borders) << c.background;
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoardViewTest, DrawsLowerRowsNearer) {
    Draw(
        R"({"Background": ["1", "1"], "Items": [{"Type": "SimpleChip", "Color": 1}, {"J": 1, "Type": "SimpleChip", "Color": 2}]})");
    EXPECT_LT(At(0, 1)->Chip->View->PosGlobal().z, At(0, 0)->Chip->View->PosGlobal().z);
    EXPECT_EQ(At(0, 0)->Chip->View->Depth(), At(0, 1)->Chip->View->Depth());
    EXPECT_EQ(At(0, 1)->Chip->View->SceneObject->GetName().substr(0, 11), "SimpleChip_");
}

TEST_F(BoardViewTest, ReusesItsObjectsLevelAfterLevel) {
    int objects = 0;
    for (int i = 0; i < 22; i++) {
        Draw(*Engine::Files::ReadShipped("levels/level_" + std::to_string(1 + i % 10) + ".json"));
        field->Play();
        Pass(.2f);
        int now = Engine::Scene::CountObjects();
        if (i == 11) objects = now;
        if (i > 11) EXPECT_LE(now, objects) << "level " << i;
    }
}

TEST_F(BoardViewTest, CountsAChipAtOnceAndLetsACopyFlyToItsGoal) {
    Draw(
        R"({"Background": ["11"], "Items": [{"Type": "SimpleChip", "Color": 2}, {"I": 1, "Type": "SimpleChip", "Color": 1}],
             "Tasks": [{"Item": "SimpleChip", "Color": 2, "Count": 5}]})");
    field->Play();
    Pass(.1f);
    Task* task = field->Tasks->List[0];
    auto hit = [&](Cell* cell) {
        cell->Lock(CellLocks::Hitting);
        cell->SetHitting(Hitting::Create(HittingType::ByMatch, cell->Chip->Color));
        cell->Hit();
    };
    hit(At(0, 0));
    EXPECT_EQ(At(0, 0)->Chip, nullptr);
    EXPECT_EQ(task->Count, 4);
    EXPECT_EQ(task->Items.size(), 1u) << "the panel still shows it";
    EXPECT_FALSE(field->IsStable());
    hit(At(1, 0));
    Pass(1.5f);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_TRUE(field->IsStable());
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_EQ(errors.size(), 0u) << errors[0];

    // Leaving in the middle of a flight.
    for (int i = 0; i < 30; i++) {
        Draw(
            R"({"Background": ["1"], "Items": [{"Type": "SimpleChip", "Color": 2}], "Tasks": [{"Item": "SimpleChip", "Color": 2, "Count": 5}]})");
        field->Play();
        hit(At(0, 0));
        for (int frames = i; frames > 0; frames--) Frame();
    }
    field->Clear();
    Pass(1);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoardViewTest, PicksTilesByNeighbours) {
    Tiles borders("cell_border_", TilesType::BorderAll);
    borders.CalcCurrParams(DirectionNeighbors::All);
    EXPECT_EQ(borders.CurrSprite(), nullptr);
    borders.CalcCurrParams(DirectionNeighbors::Left | DirectionNeighbors::Bot);
    ASSERT_NE(borders.CurrSprite(), nullptr);
    EXPECT_EQ(borders.CurrSprite()->name, "cell_border_1001");
    Tiles turned("cell_border_", TilesType::FillRotation);
    turned.CalcCurrParams(DirectionNeighbors::Top);
    EXPECT_EQ(turned.CurrSprite()->name, "cell_border_0010");
    EXPECT_EQ(turned.CurrRotation(), 90);
    Tiles none("no_such_", TilesType::FillAll);
    none.CalcCurrParams(DirectionNeighbors::None);
    EXPECT_EQ(none.CurrSprite(), nullptr);
    EXPECT_THROW(none.CalcCurrParams(DirectionNeighbors::Top), std::exception);
}

TEST(HelpTypeChooser, FollowsThePlayersHistory) {
    using Player = HelpTypeChooser::Player;
    struct Case {
        Player player;
        int node;
        HelpType low, high;  // for a small and a large chance
    };
    const HelpType None = HelpType::None, Curve = HelpType::Curve, Good = HelpType::Good, Bad = HelpType::Bad;
    for (const Case& c :
        std::vector<Case>{{{.LevelNumber = 7, .Attempts = 3, .LastPurchaseLevel = 5}, 11001, Good, Good},
            {{.LevelNumber = 8, .LastPurchaseLevel = 5}, 11005, Good, Good}, {{.Setting11002 = Bad}, 11002, Bad, Bad},
            {{.Attempts = 1, .LosesTotal = 1, .Setting11002 = Bad}, 11003, Good, Good},
            {{.Attempts = 1, .LosesTotal = 2, .Setting11002 = Bad, .Setting11004 = Curve}, 11004, Curve, Curve},
            {{.Attempts = 3, .HardLevel = true}, 11006, Bad, Curve},
            {{.Attempts = 4, .HardLevel = true}, 11007, Curve, Curve},
            {{.Attempts = 18, .HardLevel = true}, 11008, None, Curve},
            {{.Attempts = 19, .HardLevel = true}, 11009, None, Good},
            {{.Attempts = 1, .Coins = 899}, 11010, Curve, Good}, {{.Attempts = 1, .Coins = 900}, 11011, None, Curve},
            {{.Attempts = 1, .Coins = 3000}, 11012, None, Curve}}) {
        EXPECT_EQ(HelpTypeChooser::Decide(c.player, .05f).Node, c.node);
        EXPECT_EQ(HelpTypeChooser::Decide(c.player, .05f).Type, c.low) << c.node;
        EXPECT_EQ(HelpTypeChooser::Decide(c.player, .95f).Type, c.high) << c.node;
    }
}

TEST_F(BoardViewTest, ABlowScriptRepeatsItsCurves) {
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
    EXPECT_FLOAT_EQ(shown(3), 1);
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_FLOAT_EQ(shown(0), 0) << "being shown again starts it anew, at once";
    EXPECT_FLOAT_EQ(shown(1), 0);
    EXPECT_GT(shown(5), 1.5f);
    EXPECT_LT(shown(3), 1) << "it repeats";
    object->Destroy();
    Engine::Templates::Unload("Blow");
}
