/*
 * Checks the large items that are taken apart bit by bit: flower beds, shell boxes, altars,
 * firefly baskets and dragons. A test lays an item on a bare board, strikes it with Blast or
 * Match, and compares what is left in the item, in the goal's count and in the pictures on view.
 * Effects run on after the numbers have changed, so time is passed before the look is judged. The
 * end is usually ExpectGone, which wants the item off the field and the board quiet.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldSettings.h"
#include "match3/items/altar/Altar.h"
#include "match3/items/dragons/Dragon.h"
#include "match3/items/flowers/Flowers.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/sand/Sand.h"
#include "match3/rules/FieldHittings.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

/// Items of 2 × 2 cells that lose one part at each blast.
class PartsTest : public DrawnBoardTest {
protected:
    // Three rows of five empty cells: with no chips about, nothing but the test's own hits can
    // change the item or the goal.
    void PlayWith(const std::string& item, const std::string& tasks) {
        DrawnBoardTest::PlayWith(item, tasks, Rows(3, "_____"));
    }
    void Blast(std::initializer_list<ItemSize> cells) {
        // One Hitting is shared by the cells, so an item struck in several of them knows it for a
        // single blast and loses one part. Separate calls are separate blasts.
        const Hitting blast = Hitting::Create(HittingType::ByBonus);
        for (ItemSize cell : cells) At(cell.x, cell.y)->HitByBonus(blast);
    }
    static bool Covers(const Item& item, const Cell* cell) {
        // It is enough that the bounds of one part contain the middle of the cell.
        return std::ranges::any_of(PartsOf(*item.View),
            [cell](const Engine::Renderer* part) { return part->GetBounds().Contains(cell->PosGlobal().XY()); });
    }
    void ExpectGone(ItemType type) {
        // The last effects need this time; asked at once, the item or its sparks could still be
        // there.
        Pass(3.3f);
        EXPECT_FALSE(field->Items->Any(type));
        ExpectQuiet();
    }
};

// The four numbers are the colours row by row, and a picture's name holds place and colour:
// m3_fl_3_4 is the third flower, lower left, in colour 4. A flower torn off leaves 0 in its place.
TEST_F(PartsTest, OneBlastTearsOneFlowerOffAndAMatchTheNearestOfItsColour) {
    PlayWith(R"({"I": 1, "J": 1, "Type": "Flowers", "Ints1": [1, 4, 4, 2]})", R"({"Item": "Flowers"})");
    auto* bed = static_cast<Flowers*>(At(1, 1)->Items.Get(ItemType::Flowers));
    const Task* task = field->Tasks->List[0];
    EXPECT_EQ(task->Count, 4);
    for (const char* flower : {"m3_fl_1_1", "m3_fl_2_4", "m3_fl_3_4", "m3_fl_4_2"})
        EXPECT_TRUE(Look(*bed).contains(flower)) << flower;
    using Colors = std::array<int, 4>;
    Match(1, 1, 3);
    EXPECT_EQ(bed->Colors, (Colors{1, 4, 4, 2})) << "no green one";
    // Flowers 2 and 3 both have colour 4. The match is at the upper left cell, and flower 2, in
    // the same row, goes before flower 3 below it.
    Match(1, 1, 4, At(1, 1));
    Frames(8);
    EXPECT_FALSE(Look(*bed).contains("m3_fl_2_4")) << "it flies";
    EXPECT_EQ(bed->Colors, (Colors{1, 0, 4, 2})) << "in the same row is nearer";
    Settle();
    Pass(1);
    EXPECT_FALSE(Look(*bed).contains("m3_fl_2_4"));
    EXPECT_TRUE(Look(*bed).contains("m3_fl_3_4"));
    // Four cells are struck, but it is one blast, so only flower 1 goes.
    Blast({{1, 1}, {2, 1}, {1, 2}, {2, 2}});
    EXPECT_EQ(bed->Colors, (Colors{0, 0, 4, 2}));
    Settle();
    const Hitting light = Hitting::Create(HittingType::ByBonus);
    // The blast is entered as a LightV in column 2 before it strikes. Flower 2 in the struck cell
    // is gone already, so it takes flower 4, which lies in that column, and not flower 3 beside
    // it.
    field->Hittings->Add(light.Id, ItemType::LightV, 2, 0, 0);
    At(2, 1)->HitByBonus(light);
    EXPECT_EQ(bed->Colors, (Colors{0, 0, 4, 0})) << "inside the blast";
    EXPECT_EQ(task->Count, 1);
    Settle();
    Blast({{1, 1}});
    ExpectGone(ItemType::Flowers);
    EXPECT_TRUE(task->Completed);
    EXPECT_TRUE(task->Items.empty()) << "all have landed on the panel";
}

TEST_F(PartsTest, FlowersMayBeOfOneColourAndATapTearsNoneOff) {
    // A single Color stands for all four flowers when no list is given.
    PlayWith(R"({"I": 1, "J": 1, "Type": "Flowers", "Color": 3})", "");
    EXPECT_EQ(static_cast<Flowers*>(At(1, 1)->Items.Get(ItemType::Flowers))->Colors, (std::array<int, 4>{3, 3, 3, 3}));
    At(2, 2)->PlayTapEffect();
    Pass(2);
    EXPECT_EQ(Look(*At(1, 1)->Items.Get(ItemType::Flowers)).size(), 5u) << "the bed and its flowers";
}

TEST_F(PartsTest, NoFlowerFliesToAGoalThatIsMet) {
    // The goal for chips stays open, so the level as a whole isn't won when the one for flowers
    // has been met by hand.
    PlayWith(R"({"I": 1, "J": 1, "Type": "Flowers", "Color": 9})",
        R"({"Item": "Flowers"}, {"Item": "SimpleChip", "Color": 1, "Count": 9})");
    Task* met = field->Tasks->List[0];
    while (!met->Completed) met->DecCount();
    for (unsigned flower = 1; flower <= 4; flower++) {
        Blast({{1, 1}});
        Pass(1);
        // After the fourth blast the bed may be gone already, and then there is nothing to count.
        if (const Item* left = At(1, 1)->Items.Get(ItemType::Flowers))
            EXPECT_EQ(Look(*left).size(), 5u - flower) << "the bed and its flowers";
    }
    EXPECT_TRUE(met->Items.empty());
    ExpectGone(ItemType::Flowers);
}

// Flowers are numbered from 0, row by row, so number i lies in column 1 + i % 2 and row 1 + i / 2.
TEST_F(PartsTest, ABlastTearsOffWhatItStrikesOrElseWhatLiesInItsWay) {
    struct Case {
        ItemType type;     // of the blast; the flower that it strikes is gone already where another is torn
        int col, row;      // where it starts
        int struck, torn;  // of the four, row by row
    };
    // A LightH along row 1 that finds flower 0 gone takes flower 1 beside it, while a LightV down
    // column 1 takes flower 2 below. The Bomb above the bed reaches only its upper row, and the
    // one to the left only its left column. Without an entry for the blast, the flower in the
    // struck cell goes.
    for (const Case& c : std::vector<Case>{{ItemType::None, 0, 0, 0, 0}, {ItemType::None, 0, 0, 1, 1},
             {ItemType::None, 0, 0, 2, 2}, {ItemType::None, 0, 0, 3, 3}, {ItemType::LightH, 0, 1, 0, 1},
             {ItemType::LightV, 1, 0, 0, 2}, {ItemType::LightX, 4, 1, 0, 1}, {ItemType::LightX, 1, 0, 0, 2},
             {ItemType::Bomb, 1, 0, 0, 1}, {ItemType::Bomb, 0, 1, 0, 2}})
        for (int time = 0; time < 5; time++) {  // chance must not choose
            const bool gone = c.struck != c.torn;
            // Where another flower is to be torn, flower 0 is laid as 0, which means that it is
            // missing from the start.
            PlayWith(
                Engine::Format(R"({"I": 1, "J": 1, "Type": "Flowers", "Ints1": [{0}, 2, 3, 4]})", gone ? 0 : 1), "");
            const auto& left = static_cast<Flowers*>(At(1, 1)->Items.Get(ItemType::Flowers))->Colors;
            const Hitting blast = Hitting::Create(HittingType::ByBonus);
            // The blast is known by its Id, so its kind and starting cell have to be entered
            // before it strikes.
            if (c.type != ItemType::None) field->Hittings->Add(blast.Id, c.type, c.col, c.row, 1);
            At(1 + c.struck % 2, 1 + c.struck / 2)->HitByBonus(blast);
            // Flower 0 is passed over when it was missing from the start, since its 0 says nothing
            // about this blast.
            for (int i = gone; i < 4; i++)
                EXPECT_EQ(left[std::size_t(i)] == 0, i == c.torn)
                    << Engine::EnumName(c.type) << " " << c.col << " " << c.struck << " " << i;
        }
}

// Power 10 gives a goal of 9, and at Power 1 the count is 1. Of the first nine blasts, then, one
// brings the goal nothing, and the tenth brings it to 0.
TEST_F(PartsTest, AShellBoxTakesTenBlasts) {
    PlayWith(
        R"({"I": 1, "J": 1, "Type": "ShellBox", "Power": 10})", R"({"Item": "ShellBox"}, {"Item": "Ice", "Count": 1})");
    const Item* box = At(1, 1)->Items.Get(ItemType::ShellBox);
    EXPECT_EQ(field->Tasks->List[0]->Count, 9);
    for (int blast = 1; blast < 10; blast++) {
        // Each round strikes the four cells at once and must still cost just one.
        Blast({{1, 1}, {2, 1}, {1, 2}, {2, 2}});
        EXPECT_EQ(box->Power, 10 - blast);
    }
    Settle();
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    Blast({{2, 2}});
    Frames(3);
    EXPECT_TRUE(Look(*box).contains("shellbox_1_destr")) << "it breaks off";
    ExpectGone(ItemType::ShellBox);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);

    PlayWith(R"({"I": 1, "J": 1, "Type": "ShellBox", "Power": 4})", "");
    // With Power 4 only the first four shells are laid, and each blast takes one picture from the
    // box.
    const auto look = Look(*At(1, 1)->Items.Get(ItemType::ShellBox));
    EXPECT_TRUE(look.contains("shellbox_4_click") && !look.contains("shellbox_5_click")) << "it shows those it has";
    Blast({{1, 1}});
    Pass(2);
    EXPECT_EQ(Look(*At(1, 1)->Items.Get(ItemType::ShellBox)).size(), look.size() - 1) << "also without a goal";
}

TEST_F(PartsTest, AlsoTheLastPartIsSeenToFlyToItsGoal) {
    for (const char* type : {"Flowers", "ShellBox"}) {
        // The goal asks for more than the four parts, so it is still open when the last one flies.
        PlayWith(Engine::Format(R"({"I": 1, "J": 1, "Type": "{0}", "Power": 4})", type),
            Engine::Format(R"({"Item": "{0}", "Count": 9})", type));
        for (int part = 4; part > 0; part--) {
            Blast({{1, 1}});
            // Counts the frames in which something is on its way to the panel, and those in which
            // the trail of its flight is seen.
            int counting = 0, trail = 0;
            for (int frame = 0; frame < 150; frame++) {
                Frame();
                counting += !field->Tasks->List[0]->Items.empty();
                trail += std::ranges::any_of(
                    GetEffects(), [](const std::string& name) { return name.find("_fly") != std::string::npos; });
            }
            // At 60 frames a second both must last for the whole flight, the trail with one frame
            // to spare, also when the item itself goes with its last part.
            EXPECT_GE(counting, 60 * field->Settings.TaskFlyEffectDuration) << "the number falls when it arrives";
            EXPECT_GE(trail, 60 * field->Settings.TaskFlyEffectDuration - 1) << type << " " << part;
            // Once a part has flown, only the resting clips of the others may be left. After the
            // last part there is no box to ask.
            if (Item* box = At(1, 1)->Items.Get(ItemType::ShellBox))
                for (const std::string& clip : Look(*box))
                    EXPECT_TRUE(clip.ends_with("_click")) << clip << " is still there";
        }
        ExpectGone(field->Items->Any(ItemType::Flowers) ? ItemType::Flowers : ItemType::ShellBox);
    }
}

// The altar has eight buttons, two of them for colour 1. Two matches bring the total from 8 to 6,
// a third finds none, five blasts leave one, and the next sets off the wave.
TEST_F(PartsTest, TheLastButtonOfAnAltarSendsAWaveOverTheBoard) {
    PlayWith(
        R"({"I": 1, "J": 0, "Type": "Altar"}, {"I": 4, "J": 2, "Type": "Box", "Power": 3}, {"I": 0, "J": 0, "Type": "Box", "Power": 1},
            {"I": 0, "J": 2, "Type": "Sand", "Power": 2}, {"I": 2, "J": 1, "Type": "Sand", "Power": 1})",
        R"({"Item": "Altar"}, {"Item": "Ice", "Count": 1})");
    auto* altar = static_cast<Altar*>(At(1, 0)->Items.Get(ItemType::Altar));
    Match(2, 1, 1);
    Match(2, 1, 1);
    EXPECT_EQ(altar->GetSpinnersTotal(), 6);
    Match(2, 1, 1);
    EXPECT_EQ(altar->GetSpinnersTotal(), 6) << "no red button is left";
    Settle();
    Pass(1);
    // A button counts as pressed once its clip has left the first frame, so the pictures are
    // checked against the total.
    int pressed = 0;
    for (int button = 1; button <= 8; button++)
        pressed += altar->View->SceneObject->Need<Engine::ClipRenderer>(Engine::Format("Dynamic/Color{0}/Swf", button))
                       ->GetFrame() > 0;
    EXPECT_EQ(pressed, 2) << "as the player sees it";
    for (int i = 0; i < 5; i++) Blast({{1, 0}, {1, 1}});
    EXPECT_EQ(altar->GetSpinnersTotal(), 1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    Blast({{1, 1}});
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    Pass(.3f);
    // The exact set is compared, so no button or base may remain in view beside the two bursting
    // clips.
    EXPECT_EQ(Look(*altar), (std::multiset<std::string>{"m3_altar_destroy", "m3_altar_destroy_effect"})) << "it bursts";
    EXPECT_GT(altar->View->Depth(), ViewDepth::Blocks) << "over what lies around it";
    ExpectGone(ItemType::Altar);
    // The wave takes one layer from each thing: the box goes from 3 to 2 and the open sand from 2
    // to 1, while the box and the sand with a single layer vanish.
    EXPECT_EQ(At(4, 2)->Items.Get(ItemType::Box)->Power, 2);
    EXPECT_FALSE(At(0, 0)->Items.Has(ItemType::Box));
    EXPECT_EQ(At(0, 2)->Items.Sand()->Power, 1);
    EXPECT_FALSE(At(2, 1)->Items.Has(ItemType::Sand)) << "under the altar";
    // With no time fixed any more, this call has to complain. The complaint is the proof that the
    // wave gave the clock free when it ended.
    field->Loaches->RemoveFixedTime();
    EXPECT_TRUE(Logged("There is NO fixed times at Loach")) << "their clock runs again";
}

// The shell box loses one part, from 9 to 8, and the bed one flower, but BoxX4 loses a layer for
// each of its four cells, from 9 to 5.
TEST_F(PartsTest, AnAltarsWaveTakesOnePartOfALargeThingAndOneLayerForEachCellOfABigBox) {
    DrawnBoardTest::PlayWith(
        R"({"I": 0, "J": 0, "Type": "Altar"}, {"I": 3, "J": 0, "Type": "ShellBox", "Power": 9}, {"I": 5, "J": 0, "Type": "BoxX4", "Power": 9},
            {"I": 3, "J": 2, "Type": "Flowers", "Color": 9})",
        "", Rows(4, "________"));
    for (int button = 0; button < 8; button++) Blast({{0, 0}});
    // The light passes quickly, so its peak is sought over 120 frames on the floor in the far
    // corner, which the wave reaches late.
    float lit = 0;
    for (int i = 0; i < 120; i++, Frame())
        lit = std::max(lit,
            Find(ItemType::Bg, 7, 3)->View->SceneObject->Find("Icon")->Get<Engine::Renderer>()->GetLook().highlight);
    EXPECT_GT(lit, 0) << "one sees it run over the floor";
    ExpectGone(ItemType::Altar);
    EXPECT_EQ(Find(ItemType::ShellBox, 3, 0)->Power, 8);
    EXPECT_EQ(Find(ItemType::BoxX4, 5, 0)->Power, 5);
    EXPECT_EQ(std::ranges::count(static_cast<Flowers*>(Find(ItemType::Flowers, 3, 2))->Colors, 0), 1);
}

TEST_F(PartsTest, AnAltarKeepsItsShapeWhenItIsTappedAndHitAtOnce) {
    // Tap and blast follow each other by four frames, in either order, so the second begins while
    // the first still moves the altar. Neither may take the moving shape for the one to come back
    // to.
    for (bool tapFirst : {false, true}) {
        PlayWith(R"({"I": 1, "J": 0, "Type": "Altar"})", "");
        const auto look = [view = At(1, 0)->Items.Get(ItemType::Altar)->View] {
            // Height and width are rounded to hundredths, so tiny remainders of the movement don't
            // count as a difference.
            std::vector<long> hundredths;
            view->SceneObject->Each<Engine::Renderer>([&](const Engine::Renderer& part) {
                hundredths.push_back(std::lround(part.GetTransform().GetPosition().y * 100));
                hundredths.push_back(std::lround(part.GetTransform().GetWorldScale().x * 100));
            });
            return hundredths;
        };
        const auto before = look();
        for (bool taps : {tapFirst, !tapFirst}) {
            if (taps) At(1, 0)->PlayTapEffect();
            else Blast({{1, 0}});
            Frames(4);
        }
        Pass(1);
        EXPECT_EQ(look(), before) << tapFirst;
    }
}

// The basket starts with colour 2 and goes through the list 2, 4 by one place at each move,
// starting over at its end.
TEST_F(PartsTest, FirefliesLeaveForMatchesOfTheirColourWhichChangesAfterEachMove) {
    PlayWith(R"({"I": 1, "J": 1, "Type": "Fireflies", "Power": 9, "Int1": 2, "Ints1": [2, 4]})",
        R"({"Item": "Fireflies"}, {"Item": "Ice", "Count": 1})");
    ASSERT_TRUE(Logged("Fireflies Power 9 > MaxPower 6!"));
    // The complaint about Power 9 is expected; it is taken away so that it isn't counted as an
    // error later on.
    errors.clear();
    const Item* basket = At(1, 1)->Items.Get(ItemType::Fireflies);
    const Task* task = field->Tasks->List[0];
    EXPECT_EQ(basket->Power, 6) << "there is no room for more";
    EXPECT_EQ(task->Count, 6);
    // Neither a match nor a sun of colour 4 may free a firefly while the basket is set to 2. After
    // that a match of colour 2 and one blast over three cells free one each, from 6 to 4.
    Match(1, 1, 4);
    At(1, 1)->HitBySun(Hitting::Create(HittingType::BySun, 4));
    EXPECT_EQ(basket->Power, 6);
    Match(2, 2, 2);
    Blast({{1, 1}, {2, 1}, {1, 2}});
    EXPECT_EQ(basket->Power, 4);
    Settle();
    for (int color : {4, 2, 4}) {
        field->UserListener->DoStep();
        field->SetUnstable();
        Settle();
        // The record that would be saved tells the present colour.
        ItemJson record;
        basket->CreateJson(record);
        EXPECT_EQ(record.Int1, color);
        Pass(2);
        EXPECT_EQ(Look(*basket).count(Engine::Format("m3_firefly_{0}_idle", color)), 4u)
            << "all are seen in the colour for which they leave";
    }
    // After three moves the colour is 4, so the same match that was in vain before now frees one.
    Match(1, 2, 4);
    EXPECT_EQ(task->Count, 3);
    for (int i = 0; i < 3; i++) Blast({{2, 2}});
    ExpectGone(ItemType::Fireflies);
    EXPECT_EQ(task->Count, 0);
}

// Power is the length in cells, and Int1 the way in which the body runs from the head: 0 right, 1
// left, 2 down, 3 up. With Power 3 the far end is two cells from the head.
TEST_F(PartsTest, ADragonLosesItsFarEndAtEachBlastAndItsHeadLast) {
    struct Case {
        int direction, col, row;
        ItemSize end;
    };
    for (const Case& c :
        std::vector<Case>{{0, 1, 1, {3, 1}}, {1, 4, 1, {2, 1}}, {2, 2, 0, {2, 2}}, {3, 0, 2, {0, 0}}}) {
        SCOPED_TRACE(c.direction);
        PlayWith(Engine::Format(R"({"I": {0}, "J": {1}, "Type": "StoneDragon", "Power": 3, "Int1": {2}},
                     {"I": {3}, "J": {4}, "Type": "Sand", "Power": 2})",
                     c.col, c.row, c.direction, c.end.x, c.end.y),
            R"({"Item": "StoneDragon"}, {"Item": "Ice", "Count": 1})");
        Engine::Life<Item> dragon(At(c.col, c.row)->Items.Get(ItemType::StoneDragon));
        // Adds up the longer side of each sprite that is switched on, which gives the length of
        // the body whichever way it lies.
        auto body = [&dragon] {
            float length = 0;
            dragon->View->SceneObject->Each<Engine::SpriteRenderer>(
                [&](const Engine::SpriteRenderer& part) {
                    if (part.IsEnabled()) length += std::max(part.GetBounds().width, part.GetBounds().height);
                },
                false);
            return length;
        };
        const float whole = body();
        EXPECT_TRUE(Look(*dragon.Get()).contains("m3_dragon_stone_tap"));
        // Head and end are struck by one blast, so the dragon loses one cell, and that at the end.
        Blast({{c.col, c.row}, c.end});
        EXPECT_EQ(dragon->Power, 2) << "one blast";
        EXPECT_FALSE(At(c.end.x, c.end.y)->Items.Has(ItemType::StoneDragon));
        // The blast struck the end cell too, but the sand there keeps both layers; only the next
        // hit could reach it.
        EXPECT_EQ(At(c.end.x, c.end.y)->Items.Get(ItemType::Sand)->Power, 2) << "which has covered the sand";
        Settle();
        Pass(1);
        // The mean of head and end: a head in column 1 and an end in column 3 give column 2.
        const Cell* middle = At((c.col + c.end.x) / 2, (c.row + c.end.y) / 2);
        EXPECT_TRUE(Covers(*dragon.Get(), middle));
        EXPECT_NEAR(whole - body(), Cell::Size, .05f);
        EXPECT_FALSE(Covers(*dragon.Get(), At(c.end.x, c.end.y))) << "one sees what is left of it";
        // Though the head is struck, it is the middle that goes, as the body shortens from behind.
        Blast({{c.col, c.row}});
        Pass(1);
        EXPECT_FALSE(Covers(*dragon.Get(), middle));
        EXPECT_TRUE(Look(*dragon.Get()).contains("m3_dragon_stone_single_tap")) << "nothing goes on behind it";
        EXPECT_EQ(field->Items->Find(ItemType::StoneDragon).size(), 1u);
        EXPECT_EQ(field->Tasks->List[0]->Count, 1);
        Blast({{c.col, c.row}});
        EXPECT_EQ(field->Tasks->List[0]->Count, 0);
        ExpectGone(ItemType::StoneDragon);
    }

    // A caterpillar along the body takes all of it, one across it the end.
    for (int direction : {0, 2}) {
        PlayWith(Engine::Format(R"({"I": 1, "J": 0, "Type": "MetalDragon", "Power": 3, "Int1": {0}})", direction), "");
        auto* head = static_cast<Dragon*>(At(1, 0)->Items.Get(ItemType::MetalDragon));
        // The caterpillar heads for column 4 of row 0. Direction 0 lies in its way with all three
        // cells and drops to 0; direction 2 hangs down from that row and drops from 3 to 2.
        head->HitByCaterpillar(Hitting::Create(HittingType::ByCaterpillar, 0, At(4, 0)));
        EXPECT_EQ(head->Power, direction == 0 ? 0 : 2);
    }
    // From column 1 to the left, three cells would need column -1.
    PlayWith(R"({"I": 1, "J": 0, "Type": "MetalDragon", "Power": 3, "Int1": 1})", "");
    EXPECT_TRUE(Logged("it reaches off the board"));
}

TEST_F(PartsTest, ALevelLeftAtAnyMomentLeavesNothing) {
    // The moments run from right after the blasts to the time when parts are in flight or
    // bursting, as things are cleared up differently in each.
    for (int frames : {0, 5, 15, 30, 60})
        for (const char* type : {"Flowers", "ShellBox", "Altar", "Fireflies", "StoneDragon"}) {
            PlayWith(Engine::Format(R"({"I": 1, "J": 1, "Type": "{0}", "Power": {1}})", type,
                         type == std::string("StoneDragon") ? 4 : 6),
                Engine::Format(R"({"Item": "{0}"})", type));
            // Goes twice round the four cells, so eight separate blasts fall, whether or not the
            // item lasts that long.
            for (int i = 0; i < 8; i++) Blast({{1 + i % 2, 1 + i / 2 % 2}});
            Frames(frames);
            ExpectToLeaveNothing();
        }
}

TEST_F(PartsTest, ABasketThatHasChangedItsColourLooksLikeOneThatBeganWithIt) {
    for (auto [from, to] : {std::pair{1, 2}, {2, 1}, {2, 4}}) {
        const std::string basket =
            R"({"I": 1, "J": 1, "Type": "Fireflies", "Power": 5, "Int1": {0}, "Ints1": [{0}, {1}]})";
        // The pattern is filled with the colours the other way round, which gives a basket that
        // had the wanted colour from the start. Its look is the measure for the one that changes.
        PlayWith(Engine::Format(basket, to, from), "");
        Pass(2);
        const auto wanted = Look(*At(1, 1)->Items.Get(ItemType::Fireflies));
        PlayWith(Engine::Format(basket, from, to), "");
        const Item* changed = At(1, 1)->Items.Get(ItemType::Fireflies);
        // One move takes the second basket from its first colour to the next.
        field->UserListener->DoStep();
        field->SetUnstable();
        Settle();
        Pass(2);
        EXPECT_EQ(Look(*changed), wanted) << from << " to " << to;
        // Five fireflies were laid, so the first blast leaves 4, and one shadow must go with each
        // that leaves.
        for (int left = 4; left > 0; left--) {
            Blast({{1, 1}});
            Pass(2);
            const auto seen = Look(*changed);
            EXPECT_EQ(
                std::ranges::count_if(seen, [](const std::string& part) { return part.find("shadow") != part.npos; }),
                left)
                << "none gleams where no firefly is left";
        }
    }
}

// Each wave must take one layer from the box between the altars, so 3 becomes 2 and then 1. A mark
// left on the box by the first wave must not shield it from the second.
TEST_F(PartsTest, TheWaveOfEachAltarStrikesWhatAnotherHasStruckBefore) {
    DrawnBoardTest::PlayWith(
        R"({"I": 0, "J": 0, "Type": "Altar"}, {"I": 8, "J": 0, "Type": "Altar"}, {"I": 5, "J": 2, "Type": "Box", "Power": 3})",
        "", Rows(3, "____________"));
    for (int col : {0, 8}) {
        for (int i = 0; i < 8; i++) Blast({{col, 0}});
        // The first wave has to be over before the other altar is struck.
        Pass(4);
    }
    EXPECT_EQ(At(5, 2)->Items.Get(ItemType::Box)->Power, 1);
    ExpectQuiet();
}

TEST_F(PartsTest, ChipsFallToWhereAnAltarOrABasketWasOnceItIsGone) {
    for (ItemType type : {ItemType::Altar, ItemType::Fireflies}) {
        SCOPED_TRACE(Engine::EnumName(type));
        // The item fills the hole in the lower two rows, and emitters over columns 1 and 2 send
        // new chips down once the way is free.
        DrawnBoardTest::PlayWith(Engine::Format(R"({"I": 1, "J": 2, "Type": "{0}", "Power": 1})", type), "",
            {"12345", "34512", "1__45", "3__12"},
            R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4]}], "Items": [{"I": 1, "Type": "Emitter"}, {"I": 2, "Type": "Emitter"}]}, )");
        // The item goes before its view has finished bursting, so the view is held by itself and
        // asked when it has ended.
        const M3View* view = At(1, 2)->Items.Get(type)->View;
        auto chips = [this] {
            int count = 0;
            for (int col : {1, 2})
                for (int row : {2, 3}) count += At(col, row)->Chip != nullptr;
            return count;
        };
        // Eight blasts are enough for either item; the altar has that many buttons.
        for (int i = 0; i < 8; i++) Blast({{1, 2}});
        // Until the view has ended, the four cells must stay empty. Only after that may they fill,
        // and then all four must.
        for (int frame = 0; frame < 300 && !view->Killed(); frame++) {
            EXPECT_EQ(chips(), 0) << "they would be seen through it";
            Frame();
        }
        Pass(1);
        Settle();  // new ones may match
        EXPECT_EQ(chips(), 4);
        ExpectQuiet();
    }
}
