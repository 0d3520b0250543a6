#include "core/SoundsManager.h"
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
        bool falls = false;
    };
    std::map<unsigned, Seen> seen;
    int frames = 0;

    /// No chip on its way leaps, stops, goes up, fades or covers another.
    void Watch(const std::string& board) {
        Frame();
        frames++;
        std::map<unsigned, Seen> now;
        for (const Item* item : field->Items->Find(ItemType::SimpleChip)) {
            const auto* chip = static_cast<const Chip*>(item);
            if (!chip->View || !chip->Cell || chip->Cell->Chip != chip) continue;
            const Engine::Vec3 at = chip->View->Pos();
            const Seen& is = now[chip->Id] = {{at.x / Cell::Size, -at.y / Cell::Size}, chip->View->Alpha()};
            const std::string who = Engine::Format("{0}: chip {1} in frame {2}", board, int(chip->Id), frames);
            for (const auto& [other, its] : now)
                if (other != chip->Id) EXPECT_GT((its.place - is.place).Length(), .6f) << who << " covers another";
            chip->Items.GetAll([&](const Item* rider) {
                if (!rider->View) return;
                EXPECT_EQ(rider->View->Alpha(), is.alpha) << who << " comes without what lies on it";
                EXPECT_EQ(rider->View->Masked(), chip->View->Masked()) << who << " comes without what lies on it";
            });
            if (is.place.y < -.3f) EXPECT_TRUE(is.alpha < .8f && chip->View->Masked()) << who << " shows above the rim";
            if (!seen.count(chip->Id)) continue;
            const Seen& was = seen[chip->Id];
            const Engine::Vec2 way = is.place - was.place;
            if (!chip->Moving) {
                if (was.falls) EXPECT_GT(way.y, 0) << who << " stops above its place";
                continue;
            }
            EXPECT_GE(is.alpha, was.alpha) << who << " fades";
            EXPECT_LT(std::max(way.y, std::abs(way.x)), .3f) << who << " leaps";
            EXPECT_GE(way.y, was.falls ? .08f : 0) << who << " stops";
            now[chip->Id].falls = way.y > 0;
        }
        seen = now;
    }
    void WatchToTheEnd(const std::string& board) {
        frames = 0;
        do Watch(board);
        while (!field->HasRested() && frames < 300);
        EXPECT_LT(frames, 300) << board;
        Pass(.5f);
        for (const Item* chip : field->Items->Find(ItemType::SimpleChip)) {
            EXPECT_EQ(chip->View->Pos(), chip->Cell->Pos) << board;
            EXPECT_EQ(chip->View->SceneTransform->GetLocalScale(), Engine::Vec3(1, 1, 1)) << board;
        }
        seen.clear();
    }
    void Remove(int col, int row) {
        if (At(col, row)->Locked() || !At(col, row)->Chip) return;
        At(col, row)->Chip->Kill();
        At(col, row)->Refresh();
    }
};

TEST_F(FallTest, NoChipLeapsOrStopsOnItsWay) {
    for (const Rows& board :
        std::vector<Rows>{{"1", "2", "3", "_", "_", "_", "_"}, {"1", "_", "_", "_", "_", "_", "_", "_", "_", "_", "_"},
            {"1.", "2.", "3.", "._", "._", "._"}, {"1_2", "3_4", "5_1", ".__", ".__"}}) {
        Play(board);
        WatchToTheEnd(testing::PrintToString(board));
    }
}

TEST_F(FallTest, AChipStretchesOnItsWayAndSquashesWhereItLands) {
    Play({"1", "_", "_", "_", "_", "_"});
    const Chip* chip = At(0, 0)->Chip;
    float lowest = 0, highest = 0, widest = 0, tallest = 0, tallestInTheAir = 0;
    for (int i = 0; i < 60; i++, Frame()) {
        const Engine::Vec3 size = chip->View->SceneTransform->GetLocalScale();
        if (chip->Moving) {
            tallestInTheAir = std::max(tallestInTheAir, size.y - size.x);
            continue;
        }
        const float above = chip->View->Pos().y - At(0, 5)->Pos.y;
        lowest = std::min(lowest, above), highest = std::max(highest, above);
        widest = std::max(widest, size.x - size.y), tallest = std::max(tallest, size.y - size.x);
    }
    EXPECT_GT(tallestInTheAir, .05f);
    EXPECT_LT(lowest, -.04f);
    EXPECT_GT(highest, .02f);
    EXPECT_GT(widest, .15f);
    EXPECT_GT(tallest, .05f);
}

TEST_F(FallTest, AChipSinksIntoATeleportWhileItComesOutOfItsOtherEnd) {
    Draw(R"({"Steps": 9, "Background": ["101", "101", "001"], "Items": [{"J": 1, "Type": "TeleportIn", "Int1": 2},
        {"Type": "SimpleChip", "Color": 1}, {"Type": "Key"}]})");
    field->Play();
    int frames = 0;
    float sinks = 0;
    while (!field->HasRested()) {
        Frame();
        const auto ends = field->Items->Find(ItemType::SimpleChip);
        if (ends.size() == 1) continue;
        frames++;
        EXPECT_EQ(Count(ItemType::Key), 2);
        for (const Item* item : ends) {
            const auto* chip = static_cast<const Chip*>(item);
            EXPECT_TRUE(chip->View->Masked()) << "it would show outside of the teleport";
            chip->Items.GetAll([](const Item* key) { EXPECT_TRUE(key->View->Masked()); });
            if (chip->View->Pos().x > Cell::Size) continue;
            EXPECT_LT(chip->View->Pos().y, sinks);
            sinks = chip->View->Pos().y;
        }
    }
    EXPECT_GT(frames, 3);
    EXPECT_EQ(Read(3, 3), (Rows{"_._", "_._", "..1"}));
    EXPECT_EQ(Count(ItemType::Key), 1);
    EXPECT_FALSE(Find(ItemType::Key, 2, 2)->View->Masked() || At(2, 2)->Chip->View->Masked());
}

TEST_F(FallTest, NewChipsComeOutOfTheirEmitterOneAfterAnother) {
    Play({"1", "2", "3", "4", "5"},
        R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}],
        "Items": [{"Type": "Emitter", "Queue": [{"Items": [{"Type": "Key"}]}, {"Items": [{"Type": "Web"}]}]}]})");
    Settle();
    for (int row : {1, 2, 4}) Remove(0, row);
    WatchToTheEnd("an emitter");
}

TEST_F(DrawnBoardTest, ChipsFallFasterAndFaster) {
    auto fall = [this](int cells) {
        Rows column(std::size_t(cells + 1), "_");
        column[0] = "1";
        Play(column);
        int frames = 0;
        for (; !At(0, cells)->Chip || At(0, cells)->Chip->Moving; frames++) Frame();
        return frames;
    };
    EXPECT_LT(fall(10), 4 * fall(2));
}

TEST_F(DrawnBoardTest, AMatchDoesntWaitForChipsThatStillFall) {
    Rows board(11, "...._");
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
    const Teleport *left = At(0, 2)->Items.TeleportIn(), *right = At(2, 2)->Items.TeleportIn();
    EXPECT_EQ(left->ViewColor, left->Link->ViewColor);
    EXPECT_NE(left->ViewColor, right->ViewColor) << "one sees which ends belong together";
    EXPECT_EQ(field->Items->Find(ItemType::SimpleChip).size(), 2u);
    for (Item* chip : field->Items->Find(ItemType::SimpleChip)) {
        EXPECT_FALSE(chip->View->Masked());
        EXPECT_EQ(chip->View->Pos(), chip->Cell->Pos);
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    for (int frames = 0; frames < 40; frames += 3) {
        Draw(R"({"Steps": 9, "Background": ["101", "101", "101"], "Items": [{"J": 2, "Type": "TeleportIn", "Int1": 2},
            {"Type": "SimpleChip", "Color": 1}, {"J": 1, "Type": "SimpleChip", "Color": 2}]})");
        for (const Item* chip : field->Items->Find(ItemType::SimpleChip))
            EXPECT_FALSE(chip->View->Masked()) << "the level before was left while it went through";
        field->Play();
        Frames(frames);
    }
    PlayWith(R"({"I": 0, "J": 0, "Type": "TeleportIn", "Int1": 2})", "", {"1.2", "_.."});
    EXPECT_EQ(Read(3, 2), (Rows{"1.2", "_.."})) << "it waits for its exit";
}

TEST_F(DrawnBoardTest, ATeleportIsSeenAndHeardAtWork) {
    Game::Sounds->SetEnabled(true);
    Draw(R"({"Steps": 9, "Background": ["10101", "10101", "10101"], "Items": [
        {"I": 4, "J": 0, "Type": "TeleportIn", "Int1": 4, "Int2": 2}, {"J": 2, "Type": "TeleportIn", "Int1": 2},
        {"J": 1, "Type": "SimpleChip", "Color": 1}, {"J": 1, "Type": "Key"}]})");
    const Teleport &entry = *At(0, 2)->Items.TeleportIn(), &exit = *entry.Link, &other = *At(4, 0)->Items.TeleportIn();
    auto tint = [](const Teleport& end) {
        const std::string clip = *Look(end).begin();
        return clip.substr(clip.rfind("active_"));
    };
    EXPECT_EQ(tint(entry), tint(exit)) << "one sees which ends belong together";
    EXPECT_EQ(tint(other), tint(*other.Link));
    EXPECT_NE(tint(entry), tint(other));
    auto above = [](const Teleport& end) {
        float height = 0;
        end.View->SceneObject->Each<Engine::ClipRenderer>(
            [&](const Engine::ClipRenderer& part) { height += part.GetBounds().Center().y - end.Cell->PosGlobal().y; });
        return height;
    };
    EXPECT_LT(above(entry), -.3f) << "chips leave their cell at its lower edge";
    EXPECT_GT(above(exit), .3f);

    field->Play();
    const Item *chip = At(0, 1)->Chip, *key = Find(ItemType::Key, 0, 1);
    std::set<const Teleport*> used;
    bool passes = false;
    for (int frames = 0; frames < 120; frames++) {
        Frame();
        EXPECT_EQ(key->View->Masked(), chip->View->Masked()) << "a key is cut off with its chip";
        passes |= chip->View->Masked();
        for (const Teleport* end : {&entry, &exit, &other})
            end->View->SceneObject->Each<Engine::ClipRenderer>([&](const Engine::ClipRenderer& part) {
                if (part.GetFrame() > 0) used.insert(end);
            });
    }
    EXPECT_TRUE(passes && At(2, 2)->Chip == chip);
    EXPECT_EQ(used, (std::set{&entry, &exit}));
    EXPECT_TRUE(Game::Sounds->StartTimes().contains("m3_drop_teleport_sound"));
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
            field->SetDirty();
        }
        Settle();
        EXPECT_EQ(Count(ItemType::Candy), 1);
        for (const Cell* cell : field->Cells->List) EXPECT_EQ(!cell->Chip, !cell->Items.Bg());
    }
}

TEST_F(DrawnBoardTest, ClosesCellsForATime) {
    Play({"1", "_", "_"});
    FallingLockerCell locker;
    locker.Start(At(0, 1), .5f);
    Pass(.3f);
    EXPECT_EQ(Read(1, 3), (Rows{"1", "_", "_"}));
    Pass(.3f);
    Settle();
    EXPECT_EQ(Read(1, 3), (Rows{"_", "_", "1"}));
    field->Faller->UnlockCell(0, 0);
    EXPECT_TRUE(Logged("FieldFaller already unlocked cell (0, 0)!"));
}

TEST_F(DrawnBoardTest, NothingFallsWhileASunGathersItsColour) {
    Play({"S1.4", "31.3", "13.2", "", "......1121"});
    Settle();
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    while (At(1, 0)->Chip) Frame();  // until the sun has left its place
    Blast(3, 1);
    auto ones = [this] { return std::ranges::count(field->Items->Find(ItemType::SimpleChip), 1, &Item::Color); };
    for (; ones() > 0; Frame()) ASSERT_EQ(Read(4, 2)[1][3], '_');
    Settle();
    EXPECT_EQ(Read(4, 3)[1][3], '4');
}

class RandomPlayTest : public GameTest {};

TEST_F(RandomPlayTest, LeavesNoTraceAndRepeatsItself) {
    for (float rate : {10.f, 60.f}) {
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
