/*
 * Draws small boards with gaps, lets the chips fall and checks both where they end and how they
 * get there. Some tests compare only the board at rest. `FallTest` records each chip in each frame
 * and compares it with the frame before, so a leap, a halt or an overlap on the way is noticed
 * even when the end is right. Teleports, emitters and locked cells are covered too, and the last
 * test plays whole games from a fixed seed to see that they repeat.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/RandomPlayer.h"
#include "match3/items/teleports/Teleport.h"
#include "match3/rules/FallingLockerCell.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldUserListener.h"
#include <map>

using namespace Games;

/// Chips without emitters fall from how a board is drawn to how it should end.
TEST_F(DrawnBoardTest, LetsChipsFall) {
    struct Case {
        Rows before, after;
    };
    // Chips keep their order in a column, so 1 above 2 stays above it. Where a gap has no cell
    // above it, a neighbour from higher up slides in: in the third case the 2 rests and the 1
    // passes over it to the right. The fifth case has nothing to fill and must stay as drawn.
    for (const Case& c : std::vector<Case>{{{"1", "2", "_", "_"}, {"_", "_", "1", "2"}}, {{"12", "_4"}, {"_2", "14"}},
             {{"1.", "2_"}, {"_.", "21"}},  // sideways under no cell
             {{"1_", "2_"}, {"__", "21"}},  // and into an empty column
             {{"12_", "43."}, {"12_", "43."}}, {{"1.2", "4_5"}, {"_.2", "415"}}}) {
        // From which side it comes is random: both are right.
        Play(c.before);
        Settle();
        Rows mirrored = {"1._", "425"};
        Rows now = Read(int(c.before[0].size()), int(c.before.size()));
        EXPECT_TRUE(now == c.after || (c.before[0] == "1.2" && now == mirrored)) << testing::PrintToString(now);
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

/// Watches each chip in each frame.
class FallTest : public DrawnBoardTest {
protected:
    struct Seen {
        Engine::Vec2 place;  // in cells, downwards
        float alpha = 0;
        // True only when the chip was moving and had come lower since the frame before. A chip
        // seen for the first time has no frame to compare with and starts as false.
        bool falls = false;
    };
    std::map<unsigned, Seen> seen;  // by the chips' ids, in the last frame

    /// What lies on a chip comes and goes with it, and nothing shows above the board.
    static void ExpectToShowAsAWhole(const Chip& chip, const Seen& now) {
        chip.Items.GetAll([&](const Item* rider) {
            if (!rider->View) return;
            EXPECT_EQ(rider->View->Alpha(), now.alpha) << "it comes without what lies on it";
            EXPECT_EQ(rider->View->Masked(), chip.View->Masked()) << "it comes without what lies on it";
        });
        if (now.place.y < -.3f) EXPECT_TRUE(now.alpha < .8f && chip.View->Masked()) << "it shows above the rim";
    }
    // Limits for one frame, in cells. A chip that was falling must go on by at least .08 and by
    // less than .3: from 1.00 it may reach 1.10, but 1.05 counts as a stop and 1.35 as a leap. One
    // that wasn't falling yet may stand still, but not rise.
    static void ExpectToFallOn(const Seen& was, const Seen& now) {
        const Engine::Vec2 way = now.place - was.place;
        EXPECT_GE(now.alpha, was.alpha) << "it fades";
        EXPECT_LT(std::max(way.y, std::abs(way.x)), .3f) << "it leaps";
        EXPECT_GE(way.y, was.falls ? .08f : 0) << "it stops";
    }
    void WatchToTheEnd(const std::string& board) {
        int frames = 0;
        do {
            Frame();
            std::map<unsigned, Seen> now;
            for (const Item* item : field->Items->Find(ItemType::SimpleChip)) {
                const auto* chip = static_cast<const Chip*>(item);
                // Passes over chips without a view or a cell, and those whose cell no longer names
                // them as its chip. The rules below are meant for chips that have a place on the
                // board.
                if (!chip->View || !chip->Cell || chip->Cell->Chip != chip) continue;
                SCOPED_TRACE(Engine::Format("{0}: chip {1} in frame {2}", board, int(chip->Id), frames));
                const Engine::Vec2 place = chip->View->Pos().XY() / Cell::Size;
                // World heights grow upwards, so y is turned round to grow with the rows.
                Seen is{{place.x, -place.y}, chip->View->Alpha()};
                // `now` holds just the chips handled before this one, so each pair is measured
                // once.
                for (const auto& [id, other] : now)
                    EXPECT_GT((other.place - is.place).Length(), .6f) << "it covers chip " << id;
                ExpectToShowAsAWhole(*chip, is);
                if (const auto was = seen.find(chip->Id); was != seen.end()) {
                    // In the frame in which a falling chip comes to rest it must still have moved
                    // down. Otherwise it had stood still before its fall was declared over.
                    if (chip->Moving) ExpectToFallOn(was->second, is);
                    else if (was->second.falls) EXPECT_GT(is.place.y, was->second.place.y) << "it stops in the air";
                    is.falls = chip->Moving && is.place.y > was->second.place.y;
                }
                now[chip->Id] = is;
            }
            // The whole map is replaced, so chips that have gone are forgotten.
            seen = now;
        } while (!field->HasRested() && ++frames < 300);
        // When the board comes to rest the counter is no longer raised, so 300 is reached only by
        // a board that never rested.
        EXPECT_LT(frames, 300) << board;
        // Half a second for the bounce to die away. After it each chip must stand exactly on its
        // cell at its normal size.
        Pass(.5f);
        for (const Item* chip : field->Items->Find(ItemType::SimpleChip)) {
            EXPECT_EQ(chip->View->Pos(), chip->Cell->Pos) << board;
            EXPECT_EQ(chip->View->SceneTransform->GetLocalScale(), Engine::Vec3(1, 1, 1)) << board;
        }
        // Otherwise chips of the next board could be compared with those of this one.
        seen.clear();
    }
};

// The boards are a stack falling together, a single long fall, a step sideways in the middle of a
// fall, and two outer columns with an empty one between them, where the left column ends early and
// has to give its chips away.
TEST_F(FallTest, NoChipLeapsOrStopsOnItsWay) {
    for (const Rows& board :
        std::vector<Rows>{{"1", "2", "3", "_", "_", "_", "_"}, {"1", "_", "_", "_", "_", "_", "_", "_", "_", "_", "_"},
            {"1.", "2.", "3.", "._", "._", "._"}, {"1_2", "3_4", "5_1", ".__", ".__"}}) {
        Play(board);
        WatchToTheEnd(testing::PrintToString(board));
    }
}

TEST_F(FallTest, AChipStretchesOnItsWayAndBouncesWhereItLands) {
    Play({"1", "_", "_", "_", "_", "_"});
    const Chip* chip = At(0, 0)->Chip;
    float stretched = 0, squashed = 0, lowest = 0, highest = 0;
    for (int frame = 0; frame < 60; frame++, Frame()) {
        const Engine::Vec3 size = chip->View->SceneTransform->GetLocalScale();
        if (chip->Moving) stretched = std::max(stretched, size.y - size.x);
        else {
            squashed = std::max(squashed, size.x - size.y);
            // Heights grow upwards here, so a negative value is the chip sinking below the place
            // where it rests, and a positive one its spring above it.
            const float above = chip->View->Pos().y - At(0, 5)->Pos.y;
            lowest = std::min(lowest, above), highest = std::max(highest, above);
        }
    }
    EXPECT_GT(stretched, .05f);
    EXPECT_GT(squashed, .15f);
    EXPECT_LT(lowest, -.04f);
    EXPECT_GT(highest, .02f);
}

TEST_F(FallTest, AChipSinksIntoATeleportWhileItComesOutOfItsOtherEnd) {
    Game::Sounds->SetEnabled(true);
    // The entry is at the foot of the left column and leads to the head of the right one. The chip
    // carries a key, falls one cell, passes through and falls two more, to the lower right corner.
    Draw(R"({"Steps": 9, "Background": ["101", "101", "001"], "Items": [{"J": 1, "Type": "TeleportIn", "Int1": 2},
        {"Type": "SimpleChip", "Color": 1}, {"Type": "Key"}]})");
    field->Play();
    int frames = 0;
    float sunk = 0;
    while (!field->HasRested()) {
        Frame();
        const auto halves = field->Items->Find(ItemType::SimpleChip);
        // During the passage the chip exists twice, once at each end. Frames with a single chip
        // have nothing to compare.
        if (halves.size() == 1) continue;
        frames++;
        EXPECT_EQ(Count(ItemType::Key), 2) << "a key is seen at both ends, too";
        for (const Item* half : halves) {
            EXPECT_TRUE(half->View->Masked()) << "it would show outside of the teleport";
            const Engine::Vec3 place = half->View->Pos();
            // The half at the exit is skipped. The one at the entry has to be lower in each frame
            // than in the one before.
            if (place.x > Cell::Size) continue;
            EXPECT_LT(place.y, sunk);
            sunk = place.y;
        }
        for (const Item* key : field->Items->Find(ItemType::Key)) EXPECT_TRUE(key->View->Masked());
    }
    // Makes sure that the passage was seen at all, since otherwise the checks inside the loop
    // would never have run.
    EXPECT_GT(frames, 3);
    EXPECT_EQ(Read(3, 3), (Rows{"_._", "_._", "..1"}));
    EXPECT_EQ(Count(ItemType::Key), 1);
    EXPECT_FALSE(Find(ItemType::Key, 2, 2)->View->Masked() || At(2, 2)->Chip->View->Masked());
    EXPECT_TRUE(Heard("m3_drop_teleport_sound"));
}

// Three of five chips are removed. The 1 and the 4 fall to the two lowest rows, and three new
// chips have to follow each other out of the emitter. The first two carry a key and a web, so what
// lies on them is watched as well.
TEST_F(FallTest, NewChipsComeOutOfTheirEmitterOneAfterAnother) {
    Play({"1", "2", "3", "4", "5"},
        R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}],
        "Items": [{"Type": "Emitter", "Queue": [{"Items": [{"Type": "Key"}]}, {"Items": [{"Type": "Web"}]}]}]})");
    Settle();
    for (int row : {1, 2, 4}) {
        At(0, row)->Chip->Kill();
        At(0, row)->Refresh();
    }
    WatchToTheEnd("an emitter");
}

TEST_F(DrawnBoardTest, ChipsFallFasterAndFaster) {
    auto fall = [this](int cells) {
        Rows column(std::size_t(cells + 1), "_");
        column[0] = "1";
        Play(column);
        int frames = 0;
        // The lowest cell can have its chip while that is still on the way, so the end of the
        // movement is awaited too.
        for (; !At(0, cells)->Chip || At(0, cells)->Chip->Moving; frames++) Frame();
        return frames;
    };
    // Ten cells are five times as far as two. At a steady speed they would take about five times
    // as long, so staying below four times shows that the fall gathers speed.
    EXPECT_LT(fall(10), 4 * fall(2));
}

TEST_F(DrawnBoardTest, AMatchDoesntWaitForChipsThatStillFall) {
    Rows board(11, "...._");
    // The 1 drops one cell and completes 111 in the second row, while the 5 has ten cells to fall
    // in a column of its own. The match must be gone before the 5 gets to the bottom.
    board[0] = "1...5";
    board[1] = "_11._";
    Play(board);
    for (int frames = 0; At(1, 1)->Chip && frames < 200; frames++) Frame();
    EXPECT_FALSE(At(1, 1)->Chip);
    EXPECT_FALSE(At(4, 10)->Chip);
}

TEST_F(DrawnBoardTest, PassesTeleportsAndSurvivesARingOfThem) {
    // From the left column's foot to the right one's head, and back again.
    PlayWith(R"({"I": 0, "J": 2, "Type": "TeleportIn", "Int1": 2, "Int2": 0},
        {"I": 2, "J": 2, "Type": "TeleportIn", "Int1": 0, "Int2": 0})",
        "", {"1.2", "_._", "_._"});
    Pass(.4f);
    EXPECT_EQ(field->Items->Find(ItemType::SimpleChip).size(), 2u);
    for (Item* chip : field->Items->Find(ItemType::SimpleChip)) {
        EXPECT_FALSE(chip->View->Masked());
        EXPECT_EQ(chip->View->Pos(), chip->Cell->Pos);
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    // Leaves the level after 0, 3, 6 and up to 39 frames, so that some rounds end in the middle of
    // the passage. The next drawing then has to show its chips unmasked before anything moves.
    for (int frames = 0; frames < 40; frames += 3) {
        Draw(R"({"Steps": 9, "Background": ["101", "101", "101"], "Items": [{"J": 2, "Type": "TeleportIn", "Int1": 2},
            {"Type": "SimpleChip", "Color": 1}, {"J": 1, "Type": "SimpleChip", "Color": 2}]})");
        for (const Item* chip : field->Items->Find(ItemType::SimpleChip))
            EXPECT_FALSE(chip->View->Masked()) << "the level before was left while it went through";
        field->Play();
        Frames(frames);
    }
    // The exit is taken by the 2, which has no cell to fall to. The 1 stays in the entry, though
    // the cell below it is empty.
    PlayWith(R"({"I": 0, "J": 0, "Type": "TeleportIn", "Int1": 2})", "", {"1.2", "_.."});
    EXPECT_EQ(Read(3, 2), (Rows{"1.2", "_.."})) << "it waits for its exit";
}

TEST_F(DrawnBoardTest, ATeleportShowsWhereItLeadsAndMovesWhenItIsUsed) {
    Draw(R"({"Steps": 9, "Background": ["10101", "10101", "10101"], "Items": [
        {"I": 4, "J": 0, "Type": "TeleportIn", "Int1": 4, "Int2": 2}, {"J": 2, "Type": "TeleportIn", "Int1": 2},
        {"J": 1, "Type": "SimpleChip", "Color": 1}]})");
    const Teleport &entry = *At(0, 2)->Items.TeleportIn(), &other = *At(4, 0)->Items.TeleportIn();
    auto picture = [](const Teleport& end) { return end.View->SceneObject->GetBelow<Engine::ClipRenderer>(); };
    auto colour = [&](const Teleport& end) {
        const std::string clip = picture(end)->GetClip()->GetName();
        // Takes the end of the clip's name, from its last underscore, as the colour. A name
        // without an underscore would make `substr` throw.
        return clip.substr(clip.rfind('_'));
    };
    EXPECT_EQ(colour(entry), colour(*entry.Link));
    EXPECT_EQ(colour(other), colour(*other.Link));
    EXPECT_NE(colour(entry), colour(other));
    for (const Teleport* end : {&entry, &other})
        EXPECT_EQ(Look(*end).size(), 2u) << "chips pass between its back and its front";
    auto above = [&](const Teleport& end) { return picture(end)->GetBounds().Center().y - end.Cell->PosGlobal().y; };
    EXPECT_LT(above(entry), -.3f) << "chips leave their cell at its lower edge";
    EXPECT_GT(above(*entry.Link), .3f);

    field->Play();
    std::set<const Teleport*> used;
    for (int frames = 0; frames < 120; frames++) {
        Frame();
        // Each frame is looked at and every end that was seen moving is remembered, so it doesn't
        // matter whether its picture has come to rest later. Nothing falls in the right column, so
        // the second pair must stay still.
        for (const Teleport* end : std::initializer_list<const Teleport*>{&entry, entry.Link, &other, other.Link})
            if (picture(*end)->GetFrame() > 0) used.insert(end);
    }
    EXPECT_EQ(used, (std::set<const Teleport*>{&entry, entry.Link}));
}

TEST_F(DrawnBoardTest, ACandyComesOnceThoughItsFallIsPlannedAnew) {
    PlayWith(R"({"Type": "Candy"})", R"({"Item": "Candy", "Count": 9})", {"_2", "13", "21", "13", "32"},
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3], "Shooters": {"Candy": {"Enabled": true}}}],
        "Items": [{"Type": "Emitter"}, {"I": 1, "Type": "Emitter"}]}, )");
    for (int round = 0; round < 10; round++) {
        for (Cell* cell : field->Cells->List) {
            if (!cell->Chip) continue;
            cell->Chip->Kill();
            cell->Refresh();
        }
        for (int i = 0; i < 20; i++) {
            Frame();
            // Marks the board as changed in every frame, so that the falls are planned again while
            // they are under way. An emitter that counted its candy at each planning would bring
            // more than one.
            field->SetDirty();
        }
        Settle();
        EXPECT_EQ(Count(ItemType::Candy), 1);
        // A chip must lie in exactly those cells that have a background: no gap is left, and
        // nothing lies outside the board.
        for (const Cell* cell : field->Cells->List) EXPECT_EQ(!cell->Chip, !cell->Items.Bg());
    }
}

TEST_F(DrawnBoardTest, ClosesCellsForATime) {
    Play({"1", "_", "_"});
    FallingLockerCell locker;
    locker.Start(At(0, 1), .5f);
    // The cell below is closed for half a second. At .3 s the chip still hangs above it; at .6 s
    // it is open and the chip falls to the bottom.
    Pass(.3f);
    EXPECT_EQ(Read(1, 3), (Rows{"1", "_", "_"}));
    Pass(.3f);
    Settle();
    EXPECT_EQ(Read(1, 3), (Rows{"_", "_", "1"}));
    // Opening a cell that isn't closed only leaves a message in the log.
    field->Faller->UnlockCell(0, 0);
    EXPECT_TRUE(Logged("FieldFaller already unlocked cell (0, 0)!"));
}

TEST_F(DrawnBoardTest, NothingFallsWhileASunGathersItsColour) {
    // The sun trades places with a 1 and so gathers the ones. The four chips in the lowest row
    // stand apart and add three more to gather.
    Play({"S1.4", "31.3", "13.2", "", "......1121"});
    Settle();
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    while (At(1, 0)->Chip) Frame();  // until the sun has left its place
    Blast(3, 1);
    auto ones = [this] { return std::ranges::count(field->Items->Find(ItemType::SimpleChip), 1, &Item::Color); };
    // The blast has opened a gap under the 4. As long as a single 1 is left, that gap must stay
    // empty; only then may the 4 drop into it.
    for (; ones() > 0; Frame()) ASSERT_EQ(Read(4, 2)[1][3], '_');
    Settle();
    EXPECT_EQ(Read(4, 3)[1][3], '4');
}

class RandomPlayTest : public GameTest {};

TEST_F(RandomPlayTest, LeavesNoTraceAndRepeatsItself) {
    for (float rate : {10.f, 60.f}) {
        // Starts anew for each frame rate, as games are compared only at the same rate. Of the
        // levels 2, 2 and 7, the first sets the value, the second must equal it, and the third is
        // played just for its faults. Zero means that there is nothing to compare with yet.
        std::uint64_t first = 0;
        for (int level : {2, 2, 7}) {
            RandomPlayer player("levels/level_" + std::to_string(level) + ".json", 3, rate);
            player.Play(25);
            for (const std::string& fault : player.Faults) ADD_FAILURE() << fault;
            if (level == 7) continue;
            if (first) EXPECT_EQ(player.Fingerprint, first) << "the same seed gives the same game";
            first = player.Fingerprint;
        }
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}
