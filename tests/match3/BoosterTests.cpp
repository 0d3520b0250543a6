/*
 * Plays the shovel, the two rakes and the glove as a player would, on a drawn board. A choice goes
 * out through the panel's listeners, taps go to cells by finger, and frames then run until the
 * tool is done. The panel here just remembers which booster the field shows as selected. Results
 * are read from the stock, the steps left, the rows of the board and the sounds. A tool is paid
 * for when it is used, so many tests check that a refused or cancelled one leaves the stock alone.
 */
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "engine/Time.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/IM3Panels.h"
#include "match3/rules/boosters/M3Booster.h"
#include "wealth/BoostersManager.h"

using namespace Games;

namespace Games {
// GoogleTest finds this by the namespace of its argument, so it must stand in Games. Failures then
// print the booster's name.
static void PrintTo(BoosterId id, std::ostream* out) { *out << Engine::EnumName(id); }
}  // namespace Games

class BoosterTest : public DrawnBoardTest {
protected:
    // Since boosters cost no move, the steps a level opens with are also what must be left after
    // one was used.
    static constexpr int stock = 3, moves = 9;

    struct Panel final : IM3BoostersPanel {
        BoosterId selected = BoosterId::None;
        void SetSelectedBooster(BoosterId id) override { selected = id; }
    } panel;

    void SetUp() override {
        DrawnBoardTest::SetUp();
        Engine::Sprites::LoadAtlas("atlases/interface.json");
        Game::Mouse->Init();
        // Choose speaks through the panel's listeners, so the field has to know the panel before a
        // test chooses anything.
        field->Boosters->SetPanel(&panel);
        for (BoosterId id : tools) Game::Boosters->SetCount(id, stock);
    }
    static constexpr BoosterId tools[]{BoosterId::Shovel, BoosterId::RakeV, BoosterId::Rake, BoosterId::Glove};

    void Choose(BoosterId id) { panel.OnBoosterSelectListeners(id); }
    void Tap(int col, int row) { TapsByFinger(At(col, row)); }
};

TEST_F(BoosterTest, CostsOneOfTheStockWhenUsedAndNeverAMove) {
    struct Case {
        BoosterId id;
        std::vector<std::pair<int, int>> taps;
        Rows after;
        const char* sound;
    };
    Game::Sounds->SetEnabled(true);
    const Rows board{"..3..", "12345", "", "......1121"};  // the last row offers a move, else all would be shuffled
    // The rake clears the lower row and the 3 above drops into its middle. The upright rake takes
    // both chips of the column, the shovel takes the 5, and the glove trades the 1 for the 5.
    for (const Case& c : {Case{BoosterId::Shovel, {{4, 1}}, {"..3..", "1234_"}, "m3_booster_shovel_activate_sound"},
             Case{BoosterId::Rake, {{1, 1}}, {".._..", "__3__"}, "m3_booster_rake_activate_sound"},
             Case{BoosterId::RakeV, {{2, 1}}, {".._..", "12_45"}, "m3_booster_rake_activate_sound"},
             Case{BoosterId::Glove, {{0, 1}, {4, 1}}, {"..3..", "52341"}, "m3_booster_glove_activate_sound"}}) {
        Play(board);
        Settle();
        Choose(c.id);
        EXPECT_EQ(panel.selected, c.id);
        EXPECT_EQ(Game::Boosters->GetCount(c.id), stock) << Engine::EnumName(c.id);
        Pass(1);
        // Sounds are compared with this moment. The two rakes share a sound, and without it the
        // one heard in the case before would pass for this one.
        const float begun = Engine::Time::Frame();
        // The tap lands beyond the four rows of the level, which puts the tool back without cost.
        Tap(7, 7);
        EXPECT_GE(HeardAt("click_sound"), begun) << "put back";
        EXPECT_EQ(panel.selected, BoosterId::None);
        EXPECT_FALSE(field->Boosters->Current());
        EXPECT_EQ(Game::Boosters->GetCount(c.id), stock) << "cancelled " << Engine::EnumName(c.id);

        Choose(c.id);
        for (auto [col, row] : c.taps) Tap(col, row);
        Tap(c.taps.back().first, c.taps.back().second);  // a double tap is one
        // The stock falls as soon as the tool is used, before its animation has played.
        EXPECT_EQ(Game::Boosters->GetCount(c.id), stock - 1) << Engine::EnumName(c.id);
        EXPECT_EQ(panel.selected, BoosterId::None);
        field->Boosters->TryCompleteFaster();  // as when the player wants to leave: it plays out
        Pass(3);
        Settle();
        EXPECT_FALSE(field->Boosters->Current()) << Engine::EnumName(c.id);
        EXPECT_EQ(Read(5, 2), c.after) << Engine::EnumName(c.id);
        EXPECT_EQ(field->Steps->Left(), moves) << Engine::EnumName(c.id);
        EXPECT_GE(HeardAt(c.sound), begun) << Engine::EnumName(c.id);
        EXPECT_TRUE(SwapsByFinger(*field)) << "the board is deaf after " << Engine::EnumName(c.id);
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(BoosterTest, TheGlovesBonusComesWhereItPutTheChip) {
    // The glove brings the 1 from the lower right into the gap of "11_11". The five in a row leave
    // their bonus in column 2, where the chip was put down, and the 2 that lay there goes the
    // other way with its key.
    PlayWith(R"({"I": 2, "J": 0, "Type": "Key"})", "", {"11211", "3...1"});
    Choose(BoosterId::Glove);
    Tap(4, 1);
    Tap(2, 0);
    Pass(3);
    EXPECT_EQ(Read(5, 2), (Rows{"__S__", "3...2"}));
    EXPECT_TRUE(Find(ItemType::Key, 4, 1)) << "a key goes with its chip";
}

TEST_F(BoosterTest, TheGloveShowsWhatItHoldsAndCarriesItOver) {
    Play({"12345", "34123", "1121"});
    Settle();
    Choose(BoosterId::Glove);
    Game::Sounds->SetEnabled(true);
    Tap(0, 0);
    EXPECT_TRUE(Heard("m3_chip_touch_sound"));
    Pass(.5f);
    EXPECT_EQ(CellsWith("m3_cell_selector"), (Places{{0, 0}}));
    // Taken before the second tap, because afterwards the two cells hold each other's chips.
    Chip *first = At(0, 0)->Chip, *second = At(3, 0)->Chip;
    Tap(3, 0);
    EXPECT_LT(FollowUntilStill({first, second}), .5f) << "a chip leaps";
    EXPECT_EQ(Read(5, 1), Rows{"42315"});
    EXPECT_TRUE(CellsWith("m3_cell_selector").empty());
}

// An exchange by glove sets nothing off: both bonuses are still there, with their places changed.
TEST_F(BoosterTest, TheGloveExchangesBonusesOfTwoKinds) {
    Play({"1234H", "3412B", "1121"});
    Settle();
    Choose(BoosterId::Glove);
    Tap(4, 0);
    Tap(4, 1);
    Settle();
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Glove), stock - 1);
    EXPECT_EQ(Read(5, 2), (Rows{"1234B", "3412H"}));
}

TEST_F(BoosterTest, WaitsForACellItCanUse) {
    // Nothing on the board has colour 5, so the goal stays open until the test counts it down
    // itself.
    Play({"1_12", ".1..", "1121"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 5, "Count": 1}])");
    Settle();
    Choose(BoosterId::Shovel);
    Tap(1, 0);  // nothing to strike
    // The lock makes the cell look busy for the length of one tap.
    At(0, 0)->Lock(CellLocks::Hitting);
    Tap(0, 0);  // it bursts already
    At(0, 0)->Unlock(CellLocks::Hitting);
    ASSERT_TRUE(field->Boosters->Current());
    EXPECT_FALSE(field->Boosters->Current()->Executing());
    Choose(BoosterId::Glove);  // one at a time
    EXPECT_EQ(panel.selected, BoosterId::Shovel);
    // A tool that still waits for its cell is dropped here and not paid for, which the last line
    // of the test confirms.
    field->Boosters->TryCompleteFaster();

    Choose(BoosterId::Glove);
    At(3, 0)->Lock(CellLocks::Hitting);
    Tap(3, 0);  // it bursts already
    At(3, 0)->Unlock(CellLocks::Hitting);
    // The glove holds this chip. The taps after it offer the chip itself, one of equal colour and
    // an empty cell, and none of them starts the exchange.
    Tap(0, 0);
    Tap(0, 0);
    Tap(2, 0);  // the same colour
    Tap(1, 0);  // no chip
    EXPECT_FALSE(field->Boosters->Current()->Executing());
    EXPECT_EQ(field->Steps->Left(), moves) << "without a tool the last two taps would have been a swap";
    field->Boosters->TryCompleteFaster();
    // What the glove held must be let go when it is put back, or the cell would stay shut.
    EXPECT_FALSE(At(0, 0)->Locked());

    PlayWith(R"({"Type": "Web"}, {"I": 1, "Type": "Stone"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 1})",
        {"1_12", ".1..", "1121"});
    Choose(BoosterId::Glove);
    for (int col : {0, 1}) Tap(col, 0);
    EXPECT_FALSE(At(0, 0)->Locked() || At(1, 0)->Locked()) << "what is held or heavy stays";
    field->Boosters->TryCompleteFaster();

    field->Steps->SetLeft(0);  // what still falls decides
    Choose(BoosterId::Rake);
    EXPECT_FALSE(field->Boosters->Current());
    field->AddStepsAndResume(5);
    Choose(BoosterId::Shovel);
    // This meets the only goal, which takes the chosen shovel away and keeps others from being
    // chosen.
    field->Tasks->List[0]->DecCount();
    EXPECT_FALSE(field->Boosters->Current()) << "or it would be spent on a level that is won";
    Choose(BoosterId::Rake);
    EXPECT_FALSE(field->Boosters->Current());
    for (BoosterId id : tools) EXPECT_EQ(Game::Boosters->GetCount(id), stock) << Engine::EnumName(id);
}

TEST_F(BoosterTest, ARakeWaitsUntilLiftsStand) {
    // The lift carries its chip two cells to the right, from column 5 to column 7.
    PlayWith(R"({"I": 5, "Type": "Lift", "Int1": 1, "Int2": 1}, {"I": 5, "Type": "SimpleChip", "Color": 4})", "",
        {"12121_", "", "1121"}, R"("Lifts": [{"Id": 1, "Steps": [{"Di": 2}, {}]}], )");
    Choose(BoosterId::Rake);
    field->Lifts->TryDirtyNormal();
    field->SetUnstable();
    // The bound makes a lift that never starts fail at the next line instead of hanging the test.
    for (int frames = 0; frames < 60 && !field->Lifts->Moving(); frames++) Frame();
    ASSERT_TRUE(field->Lifts->Moving());
    Tap(0, 0);
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Rake), stock);
    Settle();
    Tap(0, 0);
    Pass(3);
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Rake), stock - 1);
    // The lift now stands in column 7 with bare floor, so the rake struck its chip as well.
    EXPECT_EQ(Read(8, 1), (Rows{"_____.._"}));
    Choose(BoosterId::Rake);
    Tap(0, 1);
    EXPECT_FALSE(field->Boosters->Current()) << "there is no floor";
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Rake), stock - 1);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(BoosterTest, ARakeRunsOverAllThatItStrikes) {
    struct Case {
        BoosterId id;
        Rows board;
        Places line;
    };
    Case across{BoosterId::Rake, {"121212121212", "", "1121"}, {}};
    // The last row holds the foot of the column and, beyond a gap, the four chips that offer a
    // move.
    Case down{BoosterId::RakeV, {"1", "2", "1", "2", "1", "2", "1", "2", "1", "2", "1", "2.1121"}, {}};
    for (int i = 0; i < 12; i++) across.line.emplace(i, 0), down.line.emplace(0, i);
    for (const Case& c : {across, down}) {
        SCOPED_TRACE(Engine::EnumName(c.id));
        Play(c.board);
        Settle();
        Choose(c.id);
        Tap(0, 0);
        Places passed;
        while (field->Boosters->Current()) {
            Frame();
            const Places now = CellsWith("booster_rake");
            // Places are sorted, so these are the two ends of the line. A rake seen at both in one
            // frame would mean that two are running.
            ASSERT_FALSE(now.contains(*c.line.begin()) && now.contains(*c.line.rbegin())) << "there are two";
            passed.insert(now.begin(), now.end());
        }
        for (const auto& cell : c.line) EXPECT_TRUE(passed.contains(cell)) << cell.first << "," << cell.second;
        EXPECT_TRUE(CellsWith("booster_rake").empty());
        Settle();
        // The twelve chips of the line are gone, and those left are the four of "1121".
        EXPECT_EQ(Count(ItemType::SimpleChip), 4);
    }
}

TEST_F(BoosterTest, TheShovelIsntLostOnWhatTakesNoMoreHits) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "Well"}, {"I": 1, "J": 0, "Type": "LiftSwitch", "Power": 2},
                {"I": 3, "J": 0, "Type": "Candy"})",
        "", {"__12", "2323", "1121"});
    Settle();
    At(0, 0)->Items.Get(ItemType::Well)->Hit();  // no goal asks for its chips: it closes
    // Without power the switch is used up. The shovel must go on waiting over it rather than be
    // spent.
    At(1, 0)->Items.Get(ItemType::LiftSwitch)->SetPower(0);
    for (int col : {0, 1, 3}) {
        Choose(BoosterId::Shovel);
        Tap(col, 0);
        EXPECT_FALSE(field->Boosters->Current()->Executing()) << col;
        field->Boosters->TryCompleteFaster();
    }
}

TEST_F(BoosterTest, ToolsLetALoachGrowIntoWhatTheyStrike) {
    Play({"12_12", "23123", "31231", "11211"});
    Item* loach = Put(ItemType::Loach, At(2, 1));
    // The loach was added after the level had been drawn, so it needs a view of its own.
    loach->Draw(field->View->SceneObject, At(2, 1)->Pos);
    field->Cells->Refresh();
    Settle();
    Choose(BoosterId::Shovel);
    Tap(2, 0);
    Pass(3);
    EXPECT_TRUE(At(2, 0)->Items.Has(ItemType::Loach)) << "even on bare ground";
    Choose(BoosterId::Rake);
    Tap(0, 1);
    Pass(3);
    Settle();
    // Five cells of the raked row and the one above it that the shovel struck.
    EXPECT_EQ(field->Items->Find(ItemType::Loach).size(), 6u);
    for (int col = 0; col < 5; col++) EXPECT_TRUE(At(col, 1)->Items.Has(ItemType::Loach)) << col;
    // No loach is next to row 3 yet, so this hit comes to nothing. When one later grows into row
    // 2, it must not go on into row 3 on the strength of it.
    field->Loaches->Hit(0, 3);
    Pass(5);
    for (int row : {1, 2}) field->Loaches->Hit(0, row);
    EXPECT_TRUE(At(0, 2)->Items.Has(ItemType::Loach));
    EXPECT_FALSE(At(0, 3)->Items.Has(ItemType::Loach)) << "that was hit long ago";
}

TEST_F(BoosterTest, LeavesACleanBoardWhereverItIsStopped) {
    const Rows board{"12312", "23123", "31231", "11211"};
    for (BoosterId id : tools)
        for (int frames = 0; frames < 120; frames += 9) {
            // Fourteen uses would soon empty a stock of 3.
            Game::Boosters->SetCount(id, stock);
            Play(board);
            Settle();
            Choose(id);
            Tap(1, 1);
            if (id == BoosterId::Glove) Tap(4, 0);
            for (int i = 0; i < frames; i++) Frame();
            field->Clear();
            EXPECT_EQ(field->CountActivities(), 0);
            EXPECT_TRUE(field->Items->GetAll().empty());
        }
    // One more level after all the broken ones shows that neither chips nor a locked mouse were
    // carried over.
    Play(board);
    Settle();
    EXPECT_EQ(Read(5, 4), board);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(errors, std::vector<std::string>());
}
