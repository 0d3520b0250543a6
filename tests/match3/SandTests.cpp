/*
 * Checks how sand is drawn, spread and counted on a drawn board. The fixture turns rows of digits
 * into level items, and the tests then blast or match cells and read the names, opacities and
 * drawing order of the pictures. Some look a few frames after the hit, to catch fades and splashes
 * midway, others once the board has settled. The strictest check rebuilds the resulting sand as a
 * fresh level and expects the same pictures.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/items/sand/Sand.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class SandTest : public DrawnBoardTest {
protected:
    /// A floor with so many layers of sand on each cell.
    void PlaySand(const Rows& layers, const std::string& more = "", const std::string& tasks = "") {
        // The other items come first, and a comma is set only if something stands before. "12"
        // adds Power 1 in column 0 and Power 2 in column 1; a 0 adds nothing.
        std::string items = more;
        for (int row = 0; row < int(layers.size()); row++)
            for (int col = 0; col < int(layers[std::size_t(row)].size()); col++)
                if (const char power = layers[std::size_t(row)][std::size_t(col)]; power > '0')
                    items += Engine::Format(R"({0}{"I": {1}, "J": {2}, "Type": "Sand", "Power": {3}})",
                        items.empty() ? "" : ", ", col, row, power - '0');
        // The first row sets the width of the floor, so there must be one, and the rows should be
        // equally long.
        PlayWith(items, tasks, Rows(layers.size(), std::string(layers[0].size(), '_')));
    }
    // The cell must have sand, as its item is dereferenced.
    std::multiset<std::string> LookAt(int col, int row) { return Look(*At(col, row)->Items.Sand()); }
    /// All sand looks as if its layers had always lain so.
    void ExpectSeamless(int cols, int rows) {
        Settle();
        // Gives fades time to end, since a picture half faded in would differ from a fresh one.
        Pass(.5f);
        std::map<int, std::multiset<std::string>> now, anew;
        // Must have the size of the board: at() throws for sand outside, and a different width
        // could shift the cell indices that both maps use as keys.
        Rows layers(std::size_t(rows), std::string(std::size_t(cols), '0'));
        for (const Sand* sand : field->Items->Find<Sand>(ItemType::Sand)) {
            now[sand->Cell->Index] = Look(*sand);
            layers.at(std::size_t(sand->Cell->Row)).at(std::size_t(sand->Cell->Col)) = char('0' + sand->Power);
        }
        // This replaces the board, so the old looks had to be stored before. Only the sand is laid
        // again, not the jar or castle it came from.
        PlaySand(layers);
        for (const Sand* sand : field->Items->Find<Sand>(ItemType::Sand)) anew[sand->Cell->Index] = Look(*sand);
        EXPECT_EQ(now, anew) << testing::PrintToString(layers);
    }
    /// Of the pictures of sand that lie on that cell.
    std::vector<float> Opacities(const Cell* cell) const {
        std::vector<float> found;
        // Searching the scene by place rather than through the sand item also works for a cell
        // whose sand is gone while its picture still fades.
        field->View->SceneObject->Each<Engine::SpriteRenderer>(
            [&](const Engine::SpriteRenderer& part) {
                const Engine::Vec2 way = (part.GetTransform().GetPosition() - cell->PosGlobal()).XY();
                if (way.Length() < .1f && part.GetSprite() && part.GetSprite()->name.starts_with("m3_sand_6"))
                    found.push_back(part.GetAlpha());
            },
            false);
        return found;
    }
    bool Fades(const Cell* cell) const {
        // Fully hidden and fully opaque pictures both don't count.
        return std::ranges::any_of(Opacities(cell), [](float part) { return part > 0 && part < 1; });
    }
};

TEST_F(SandTest, APatchHasARimOnlyWhereItEnds) {
    // The pictures are named by the sides on which it goes on: left, top, right, bottom.
    PlaySand({"12", "10"});
    // Layer 1 goes on to the right and down, hence 0011. The cell diagonally below is bare, which
    // calls for the corner piece.
    EXPECT_TRUE(LookAt(0, 0).contains("m3_sand_6_1_0011"));
    EXPECT_EQ(LookAt(0, 0).size(), 2u) << "with a piece in its inner corner";
    auto order = [this](const char* part) { return Picture(*At(0, 0)->Items.Sand(), part)->GetOrder(); };
    EXPECT_GT(order("m3_sand_6_corner"), order("m3_sand_6_1"));
    // Its lower layer joins the sand on the left, but the upper one has no second layer beside it
    // and so has a rim all round.
    EXPECT_EQ(LookAt(1, 0), (std::multiset<std::string>{"m3_sand_6_1_1000", "m3_sand_6_2_0000"}));
    EXPECT_EQ(LookAt(0, 1), (std::multiset<std::string>{"m3_sand_6_1_0100"}));

    PlaySand({"11", "11"});
    // With the diagonal cell filled as well, no corner piece is needed.
    EXPECT_EQ(LookAt(0, 0).size(), 1u) << "all is sand";
}

TEST_F(SandTest, TheRimFollowsWhereSandGoesOrComes) {
    struct Case {
        Rows layers;
        const char* source;  // where a blast hits
        int blasts = 1;
    };
    // Without a source the blasts hit the sand itself, once or twice; a jar or a castle in the
    // same cell pours out new sand beside and onto what lies there.
    for (const Case& c : std::vector<Case>{{{"22222", "22222", "22222"}, ""}, {{"22222", "22222", "22222"}, "", 2},
             {{"01000", "21000", "22200"}, R"({"I": 2, "J": 1, "Type": "SandJar", "Power": 1})"},
             {{"01000", "21000", "22200", "00001"}, R"({"I": 2, "J": 1, "Type": "SandCreator", "Power": 1})"}}) {
        PlaySand(c.layers, c.source);
        for (int i = 0; i < c.blasts; i++) Blast(2, 1);
        ExpectSeamless(5, int(c.layers.size()));
    }
}

TEST_F(SandTest, SandJoinsOnlyWhatMovesWithItAndLiesOnItsLift) {
    struct Case {
        const char* snake;
        // The lift carries columns 2 and 3. Sand never joins across its edge between columns 1 and
        // 2, and on a snake not even the two carried cells join.
        Rows goesOn;  // of each cell: to the left, up, right, down
    };
    // The parts of a snake turn one after another, which would tear the sand on them apart.
    for (const Case& c :
        std::vector<Case>{{"false", {"0010", "1000", "0010", "1000"}}, {"true", {"0010", "1000", "0000", "0000"}}}) {
        Draw(Engine::Format(R"({"Steps": 9, "Background": ["1111"], "Lifts": [
            {"Id": 1, "Snake": {0}, "Steps": [{"Di": 4}, {}]}], "Items": [
            {"I": 0, "Type": "Sand", "Power": 1}, {"I": 1, "Type": "Sand", "Power": 1},
            {"I": 2, "Type": "Sand", "Power": 1}, {"I": 3, "Type": "Sand", "Power": 1}, {"I": 3, "Type": "Lift", "Int1": 1, "Int2": 1},
            {"I": 2, "Type": "Lift", "Int1": 1, "Int2": 2}]})",
            c.snake));
        Rows goesOn;
        // The last four characters of a name are the sides. With one layer each and no corners in
        // a single row, this gives one entry per cell.
        for (int col = 0; col < 4; col++)
            for (const std::string& part : LookAt(col, 0)) goesOn.push_back(part.substr(part.size() - 4));
        EXPECT_EQ(goesOn, c.goesOn);
        auto order = [this](int col) { return Picture(*At(col, 0)->Items.Sand(), "m3_sand")->GetOrder(); };
        const int lift =
            Find(ItemType::Lift, 2, 0)->View->SceneObject->Need<Engine::SpriteRenderer>("Icon")->GetOrder();
        // Sand on the floor is drawn below the lift, sand on the lift above it.
        EXPECT_TRUE(order(1) < lift && lift < order(2));
    }
}

TEST_F(SandTest, ALayerFadesAwayWithASplash) {
    PlaySand({"12"});
    for (Cell* cell : {At(0, 0), At(1, 0)}) {
        Blast({cell});
        Frames(3);
        EXPECT_TRUE(Fades(cell)) << cell->Col;
        EXPECT_GT(CountBursts(cell), 0) << cell->Col;
        Pass(1);
        // The column happens to equal the layers left: 1 - 1 = 0 pictures in column 0, and 2 - 1 =
        // 1 opaque picture in column 1.
        EXPECT_EQ(Opacities(cell), std::vector<float>(std::size_t(cell->Col), 1)) << "only what is left";
    }
    ExpectQuiet();
}

TEST_F(SandTest, ACastleGoesAsItsSandComesInAWave) {
    // The same level is played twice, so the second round shows that nothing of the first lingers.
    for (const char* level : {"first", "next"}) {
        SCOPED_TRACE(level);
        PlaySand({"000000", "011020", "000000", "000000", "000000", "000000"},
            R"({"I": 2, "J": 2, "Type": "SandCreator", "Power": 1})", R"({"Item": "SandCreator"}, {"Item": "Sand"})");
        // Tells later whether the castle still exists, which a plain pointer couldn't.
        const Engine::Life<Item> castle(Find(ItemType::SandCreator, 2, 2));
        const auto* picture = castle->View->SceneObject->Need<Engine::SpriteRenderer>("Icon");
        Blast(3, 3);
        // Waits at most 60 frames for the first sand; the assertion below fails if none has come.
        for (int frames = 0; !At(4, 4)->Items.Sand() && frames < 60; frames++) {
            EXPECT_TRUE(picture->GetObject().IsActiveInScene()) << "it stands until then";
            Frame();
        }
        ASSERT_TRUE(At(4, 4)->Items.Sand());
        EXPECT_TRUE(LookAt(4, 4).empty()) << "it fades in";
        for (Cell* cell : {At(4, 4), At(3, 1)}) EXPECT_GT(CountBursts(cell), 0) << "it splashes down";
        // Counts one picture per layer by leaving out the corner pieces.
        auto layers = [this](int col, int row) {
            return std::ranges::count_if(
                LookAt(col, row), [](const std::string& part) { return part.find("corner") == part.npos; });
        };
        EXPECT_EQ(layers(1, 1), 1) << "the wave comes there last";
        bool fades = false;
        for (int i = 0; i < 8; i++) {
            Frame();
            fades |= Fades(At(2, 2));
            EXPECT_EQ(layers(4, 1), 2) << "it lay there before";
        }
        EXPECT_TRUE(fades) << "it doesn't lie there from one moment to the next";
        // The castle is asked first, so the picture isn't touched once its owner is gone.
        EXPECT_FALSE(castle && picture->GetObject().IsActiveInScene());
        Settle();
        EXPECT_EQ(layers(1, 1), 2);
        // Counts cells, not layers: the 4 x 4 cells from (1, 1) to (4, 4) make 16, though some
        // have two layers.
        EXPECT_EQ(field->Tasks->List[1]->Count, 16);
        ExpectQuiet();
    }
}

TEST_F(SandTest, TheGoalTellsHowMuchIsLeftOnceNoMoreComes) {
    // The castle's sand fills the whole 4 x 4 floor. The jar stands in the bottom row, so its sand
    // covers only 3 columns by 2 rows, which makes 6.
    for (auto [type, row, cells] : {std::tuple{ItemType::SandCreator, 1, 16}, {ItemType::SandJar, 3, 6}}) {
        SCOPED_TRACE(Engine::EnumName(type));
        PlaySand(Rows(4, "0000"), Engine::Format(R"({"I": 1, "J": {0}, "Type": "{1}", "Power": 1})", row, type),
            Engine::Format(R"({"Item": "{0}"}, {"Item": "Sand"})", type));
        const Task& goal = *field->Tasks->List[1];
        // While a source is left the amount can still grow, so the goal shows no number yet.
        EXPECT_FALSE(goal.GetMarkAndCountVisible());
        Blast(1, row);
        Frames(6);
        if (type == ItemType::SandJar) EXPECT_GT(CountBursts(At(1, row)), 0);
        Settle();
        EXPECT_TRUE(goal.GetMarkAndCountVisible());
        EXPECT_EQ(goal.Count, cells);
    }
}

TEST_F(SandTest, WhatLiesAboveAJarFallsOnceItHasBurst) {
    for (bool match : {false, true}) {
        // A chip lies right above the jar in a single column, so it can only fall into the jar's
        // cell.
        PlayWith(R"({"I": 0, "J": 1, "Type": "SandJar", "Power": 1})", "", {"1", "_"});
        if (match) Match(0, 1, 2);
        else Blast(0, 1);
        Frames(6);
        EXPECT_TRUE(At(0, 0)->Chip) << "not into its splinters";
        Settle();
        EXPECT_TRUE(At(0, 1)->Chip);
        ExpectQuiet();
    }
}

TEST_F(SandTest, WhatAJarPoursUnderAPoolIsHiddenUntilThatIsGone) {
    PlayWith(R"({"I": 0, "J": 1, "Type": "SandJar", "Power": 1},
                {"I": 1, "J": 1, "Type": "Carpets", "Color": 1, "Power": 1, "Int1": 1, "Int2": 1, "Ints1": [1]})",
        "", {"234", "_34", "342"});
    Blast(0, 1);
    Pass(1.5f);
    const Item* sand = Find(ItemType::Sand, 1, 1);
    // The sand must already exist as an item; only its view is invisible under the pool.
    ASSERT_TRUE(sand);
    EXPECT_EQ(sand->View->Alpha(), 0);
}
