/*
 * Hits obstacles on a drawn board and checks what they lose, what they shield and what they leave
 * behind. The fixture turns items into JSON records and lays them on a small floor without chips.
 * Tests then send blasts or matches into cells and settle the board before reading power, goals
 * and locks. Where a test hits again or clears the board before settling, it is after what happens
 * in the middle of a break. The last test needs no views and uses the plain board.
 */
#include "engine/Particles.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/ItemX4.h"
#include "match3/board/ItemXN.h"
#include "match3/board/SwfView.h"
#include "match3/items/boxes/BoxX4Spinners.h"
#include "match3/items/sand/Sand.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class BoxTest : public DrawnBoardTest {
protected:
    // This name hides the class Item inside the fixture, which is why its tests write Games::Item
    // for the type.
    static std::string Item(ItemType type, int col, int row, int power, int color = 0) {
        return Engine::Format(
            R"({"I": {0}, "J": {1}, "Type": "{2}", "Power": {3}, "Color": {4}})", col, row, type, power, color);
    }
    void PlayItems(std::initializer_list<std::string> items, const std::string& tasks = "") {
        std::string list;
        for (const std::string& item : items) list += (list.empty() ? "" : ", ") + item;
        // Four columns by three rows of bare floor make 12 cells, a number that later tests count
        // on.
        PlayWith(list, tasks, Rows(3, "____"), R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}]}, )");
    }
};

TEST_F(BoxTest, ObstaclesLoseALayerAHit) {
    struct Case {
        ItemType type;
        int power, color;
        std::vector<int> hits;  // colours of matches; 0 a bonus
        int left;
    };
    // A coloured box of colour 1 ignores matches of 2, 3 and 4 and keeps both layers, but it
    // yields to its own colour and to a bonus. A plain box of power 5 takes any hit, so a match
    // and a bonus leave 3.
    for (const Case& c : std::vector<Case>{{ItemType::Box, 5, 0, {1, 0}, 3}, {ItemType::Box, 4, 0, {1, 2, 3}, 1},
             {ItemType::Box, 1, 0, {4}, 0}, {ItemType::BoxColored, 2, 1, {2, 3, 4}, 2},
             {ItemType::BoxColored, 2, 1, {1, 2}, 1}, {ItemType::BoxColored, 2, 1, {0, 1}, 0},
             {ItemType::BoxColored, 1, 5, {5}, 0}, {ItemType::BoxSuper, 3, 0, {1, 0}, 1},
             {ItemType::BoxSuper, 3, 0, {1, 0, 2}, 0}, {ItemType::Coconut, 3, 0, {0, 0}, 1},
             {ItemType::Coconut, 1, 0, {0}, 0}, {ItemType::TinCan, 2, 0, {0}, 1}, {ItemType::TinCan, 2, 0, {0, 0}, 0},
             {ItemType::Stone, 0, 0, {0}, 0}, {ItemType::Ice, 3, 0, {0, 1}, 1}, {ItemType::Ice, 1, 0, {0}, 0}}) {
        const std::string name = Engine::Format("{0} {1}", c.type, c.power);
        // Two types get a goal of 2, which must drop to 1 when the obstacle breaks and stay at 2
        // while it stands.
        const bool counted = c.type == ItemType::Box || c.type == ItemType::Coconut;
        PlayItems({Item(c.type, 1, 2, c.power, c.color)},
            counted ? Engine::Format(R"({"Item": "{0}", "Count": 2})", c.type) : "");
        Engine::Life<Games::Item> box(At(1, 2)->Items.Get(c.type));
        ASSERT_TRUE(box) << name;
        std::size_t hits = 0;
        for (int color : c.hits) {
            if (color) Match(1, 2, color);
            else Blast(1, 2);
            // The count has to come first in the condition, or it would stand still whenever a
            // layer is meant to remain. The last hit must empty the cell right away, before the
            // board settles.
            if (++hits == c.hits.size() && !c.left) EXPECT_FALSE(At(1, 2)->Items.Has(c.type)) << name;
            // An item can be off its cell and yet alive while its end is still playing.
            if (box && !box->Cell && c.type != ItemType::Stone)
                EXPECT_FALSE(At(1, 2)->Locked()) << name << ": the cell is free before the splinters have flown";
            // A tap in the middle of the break must neither log an error nor hold up the board.
            At(1, 2)->PlayTapEffect();
            Settle();
            Frames(20);  // a coconut's last splinters hold nobody up
        }
        if (counted) EXPECT_EQ(field->Tasks->List.at(0)->Count, c.left ? 2 : 1) << name;
        EXPECT_EQ(bool(box), c.left > 0) << name;
        if (box) EXPECT_EQ(box->Power, c.left) << name;
        EXPECT_EQ(field->CountActivities(), 0) << name;
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoxTest, ChipsFallWhileTheSplintersStillFly) {
    for (ItemType type : {ItemType::Box, ItemType::BoxColored}) {
        PlayWith(Item(type, 4, 1, 1, 1), "", {"123451234512", "3451_3455255"});
        Blast(4, 1);
        // Waits up to 60 frames for the chip from above. The burst must still be in the air when
        // it lands, which shows that the fall didn't wait for it.
        for (int frames = 0; !At(4, 1)->Chip && frames < 60; frames++) Frame();
        EXPECT_GT(CountBursts(At(4, 1)), 0) << Engine::EnumName(type);
    }
}

TEST_F(BoxTest, IceKeepsAHitFromWhatLiesBelow) {
    PlayItems({Item(ItemType::Ice, 1, 2, 2), Item(ItemType::SimpleChip, 1, 2, 0, 3)});
    Engine::Life<Games::Item> chip(At(1, 2)->Chip);
    EXPECT_TRUE(Look(*At(1, 2)->Items.Get(ItemType::Ice)).contains("m3_ice_update")) << "it cracks before it melts";
    // Two blasts go into the ice, from 2 to 1 to nothing, and only the third reaches the chip.
    for (bool left : {true, true, false}) {
        Blast(1, 2);
        EXPECT_EQ(At(1, 2)->Chip != nullptr, left);
        Settle();
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoxTest, SandGoesWithWhatIsHitAboveIt) {
    PlayItems({Item(ItemType::Sand, 1, 2, 2), Item(ItemType::SimpleChip, 1, 2, 0, 3), Item(ItemType::Sand, 2, 2, 1)});
    auto* sand = static_cast<Sand*>(At(1, 2)->Items.Get(ItemType::Sand));
    const Hitting known = Hitting::Create(HittingType::ByBonus);
    // The sand is told which hit to ignore. The blast with that id then takes the chip but leaves
    // both layers of sand.
    sand->SendHittingIds({known.Id});
    At(1, 2)->HitByBonus(known);
    EXPECT_EQ(At(1, 2)->Chip, nullptr);
    EXPECT_EQ(sand->Power, 2) << "this blast has made the sand itself";
    Settle();
    Blast(1, 2);
    EXPECT_EQ(sand->Power, 1);
    Settle();
    // The sands have one layer each by now and lie bare, and a blast takes them without a chip on
    // top.
    for (int col : {1, 2}) Blast(col, 2);
    Settle();
    EXPECT_FALSE(field->Items->Any(ItemType::Sand));
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoxTest, SandStaysWholeUnderACrate) {
    PlayItems({Item(ItemType::Sand, 2, 0, 2), Item(ItemType::Box, 2, 0, 1)});
    // The first blast breaks the crate and leaves the sand at 2. The second finds it open and
    // takes a layer.
    for (int left : {2, 1}) {
        Blast(2, 0);
        Settle();
        EXPECT_EQ(At(2, 0)->Items.Sand()->Power, left);
    }
}

TEST_F(BoxTest, AMatchAlsoHitsWhatLiesBesideIt) {
    PlayItems({Item(ItemType::SimpleChip, 1, 2, 0, 1), Item(ItemType::BoxColored, 0, 2, 2, 1),
        Item(ItemType::BoxColored, 2, 2, 2, 3), Item(ItemType::Box, 1, 1, 3), Item(ItemType::Box, 2, 1, 3)});
    Match(1, 2, 1);
    Settle();
    // The box on the left has the colour of the match and loses a layer, as does the plain one
    // above.
    EXPECT_EQ(Find(ItemType::BoxColored, 0, 2)->Power, 1);
    EXPECT_EQ(Find(ItemType::BoxColored, 2, 2)->Power, 2) << "of another colour";
    EXPECT_EQ(Find(ItemType::Box, 1, 1)->Power, 2);
    EXPECT_EQ(Find(ItemType::Box, 2, 1)->Power, 3) << "over a corner";
    ExpectQuiet();
}

TEST_F(BoxTest, ChipsFallToWhereAMatchWasAndWhereItBrokeWhatLayBeside) {
    for (ItemType type : {ItemType::Box, ItemType::Coconut, ItemType::TinCan}) {
        SCOPED_TRACE(Engine::EnumName(type));
        // The match lies between a box that survives with 2 of its 3 layers and an obstacle that
        // breaks. Chips must come down both into the matched cell and into the freed one, each in
        // its own column.
        PlayWith(Item(ItemType::BoxSuper, 1, 3, 3) + ", " + Item(type, 3, 3, 1), "",
            {"123451234512", "345123451234", "123451234512", "3_5_23455255"});
        Match(2, 3, 5);
        Settle();
        EXPECT_EQ(Find(ItemType::BoxSuper, 1, 3)->Power, 2);
        EXPECT_FALSE(Find(type, 3, 3));
        EXPECT_TRUE(At(2, 3)->Chip && At(3, 3)->Chip);
        ExpectQuiet();
    }
}

TEST_F(BoxTest, CastlesAndJarsLeaveSandThatTheirOwnBlastSpares) {
    struct Case {
        ItemType type;
        // Here cells is the number of places that hold sand at the end: the whole floor for the
        // castle, half of it for the jar.
        int power, cells;
    };
    for (const Case& c : {Case{ItemType::SandCreator, 2, 12}, Case{ItemType::SandJar, 2, 6}}) {
        PlayItems({Item(c.type, 1, 1, c.power), Item(ItemType::Sand, 0, 0, 1)}, R"({"Item": "Sand"})");
        // Declared outside the loop because the blow that breaks the item is used again below.
        Hitting blast;
        for (int hit = 0; hit < c.power; hit++) {
            blast = Hitting::Create(HittingType::ByBonus);
            for (int col : {1, 2}) At(col, 2)->HitByBonus(blast);  // one layer, though a castle stands in both
            // The board isn't settled after the last hit, so that the same blast can meet the sand
            // while its work is still going on.
            if (hit + 1 < c.power) Settle();
        }
        Frames(30);
        // The blast sweeps the whole board with its old id, and the sand that it brought about has
        // to keep both layers.
        for (Cell* cell : field->Cells->List) cell->HitByBonus(blast);
        Settle();
        EXPECT_FALSE(field->Items->Any(c.type));
        int layers = 0, sands = 0;
        for (const Games::Item* sand : field->Items->Find(ItemType::Sand)) sands++, layers += sand->Power;
        EXPECT_EQ(sands, c.cells);
        EXPECT_EQ(layers, 2 * c.cells);
        EXPECT_EQ(field->CountActivities(), 0);
        // The goal names no count and ends up asking for as many as there are sands on the board.
        EXPECT_EQ(field->Tasks->List.at(0)->Count, sands);
        for (Cell* cell : field->Cells->List) cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
        // All sands lose one layer to a new id and stand at 1, so all had exactly 2, even the one
        // laid with 1.
        for (const Games::Item* sand : field->Items->Find(ItemType::Sand)) EXPECT_EQ(sand->Power, 1) << "others don't";
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoxTest, NewSandLooksWholeWhenTheLevelBeforeWasLeftWhileACastlePoured) {
    const std::string castle = Item(ItemType::SandCreator, 1, 1, 1);
    std::multiset<std::string> whole;
    // Each round ends with a castle broken off after a number of frames, and the next round looks
    // at fresh sand. The first look, taken before any castle was hit, is the measure for the
    // others.
    for (int frames = 0; frames < 40; frames += 4) {
        PlayItems({castle, Item(ItemType::Sand, 0, 0, 2)});
        const auto look = Look(*At(0, 0)->Items.Sand());
        if (!frames) whole = look;
        EXPECT_EQ(look, whole) << frames;
        PlayItems({castle, Item(ItemType::Sand, 0, 0, 1)});
        Blast(1, 1);
        Frames(frames);
    }
}

TEST_F(BoxTest, OneBlastOverTwoCellsCountsTwiceForTheBigBoxAndOnceForTheSpinnerCrate) {
    std::string boxes;  // for the four spinners
    for (int col = 0; col < 4; col++) boxes += (col ? ", " : "") + Item(ItemType::Box, col, 0, 1);
    PlayItems({Item(ItemType::BoxX4, 0, 1, 5), Item(ItemType::BoxX4Spinners, 2, 1, 3), boxes});
    const Hitting blast = Hitting::Create(HittingType::ByBonus);
    // The blast strikes two cells of each big item. The box counts both, from 5 to 3, while the
    // crate counts the blast once, from 3 to 2.
    for (int col = 0; col < 4; col++) At(col, 2)->HitByBonus(blast);
    EXPECT_EQ(At(0, 1)->Items.Get(ItemType::BoxX4)->Power, 3);
    Frames(4);
    EXPECT_GT(At(0, 1)->Items.Get(ItemType::BoxX4)->View->SceneTransform->GetLocalScale().x, 1) << "one sees the hit";
    EXPECT_EQ(At(2, 1)->Items.Get(ItemType::BoxX4Spinners)->Power, 2);

    field->CollectInfo->BindToCollect({{ItemType::Spinner, 0, "m3_box_x4"}});
    Blast(2, 2);
    // Two separate blasts take the crate's last two layers and release its four spinners, which
    // have the four small boxes to fly at.
    Blast(3, 2);
    EXPECT_EQ(field->CollectInfo->GetAll()[0].Count, 4) << "an event that collects spinners counts them";
    // Each of these strikes a single cell of the big box, so three are needed for its last three
    // layers.
    for (int i = 0; i < 3; i++) Blast(1, 2);
    for (int col = 0; col < 4; col++) EXPECT_TRUE(At(col, 1)->Locked()) << col;
    Settle();
    for (int col = 0; col < 4; col++)
        for (int row = 1; row < 3; row++) {
            EXPECT_EQ(At(col, row)->HittingItemType, ItemType::None) << col;
            EXPECT_FALSE(At(col, row)->Locked()) << col;
        }
    EXPECT_EQ(field->Items->GetAll().size(), 12u) << "only the floor is left";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoxTest, AColouredCrateIsSeenAgainWhenTheLevelIsReplayed) {
    // The second round plays the same level again, and the crate must once more have a clip, in
    // the right colour.
    for (int time = 0; time < 2; time++) {
        PlayItems({Item(ItemType::BoxColored, 1, 2, 1, 2)});
        auto* view = static_cast<SwfView*>(At(1, 2)->Items.Get(ItemType::BoxColored)->View);
        ASSERT_TRUE(view->Clip()->GetClip()) << time;
        EXPECT_TRUE(view->Clip()->GetClip()->GetName().ends_with("yellow")) << "the colour that it takes";
    }
}

TEST_F(BoxTest, ACaterpillarTakesAllLayersOfTheSpinnerCrate) {
    PlayItems({Item(ItemType::BoxX4Spinners, 1, 1, 4)});
    // The call goes to a cell other than the one in the item's record, and still the whole crate
    // goes, all four layers at once.
    static_cast<BoxX4Spinners*>(At(2, 2)->Items.Get(ItemType::BoxX4Spinners))
        ->HitByCaterpillar(Hitting::Create(HittingType::ByCaterpillar));
    EXPECT_FALSE(At(1, 1)->Items.Has(ItemType::BoxX4Spinners));
    Settle();
    EXPECT_FALSE(field->Items->Any(ItemType::BoxX4Spinners));
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoxTest, ALevelLeftInTheMiddleOfABreakLeavesNothing) {
    // The stops range from the very moment of the hit to well into the break.
    for (int frames : {0, 1, 8, 20}) {
        PlayItems({Item(ItemType::BoxX4, 0, 1, 1), Item(ItemType::BoxX4Spinners, 2, 1, 1), Item(ItemType::Box, 0, 0, 1),
            Item(ItemType::BoxColored, 1, 0, 2, 1), Item(ItemType::BoxSuper, 2, 0, 2)});
        const Hitting blast = Hitting::Create(HittingType::ByBonus);
        for (int row = 0; row < 2; row++)
            for (int col = 0; col < 4; col++) At(col, row)->HitByBonus(blast);
        Frames(frames);
        auto splinters = [this] {
            int count = 0;
            field->View->SceneObject->Each<Engine::ParticleSystem>([&](const auto&) { count++; }, false);
            return count;
        };
        // There must be splinters before the board is cleared, or finding none afterwards would
        // prove nothing.
        EXPECT_GT(splinters(), 0);
        field->Clear();
        EXPECT_EQ(splinters(), 0) << "they would fly over the next level";
        ExpectToLeaveNothing();
    }
}

TEST_F(BoardTest, AMultiCellItemStandsInEachOfItsCells) {
    Construct(R"({"Background": ["111", "111"], "Items": [{"I": 1, "J": 0, "Type": "BoxX4", "Power": 300}]})");
    auto* head = static_cast<ItemX4*>(At(1, 0)->Items.Get(ItemType::BoxX4));
    ASSERT_TRUE(head && head->IsHead());
    ASSERT_EQ(head->Children.size(), 3u);
    EXPECT_EQ(head->Children[0]->RelativePosition, (ItemSize{1, 0}));
    EXPECT_EQ(head->Children[1]->RelativePosition, (ItemSize{0, 1}));
    // The third part lies one right and one down from the head at (1,0), which is cell (2,1).
    EXPECT_EQ(At(2, 1)->Items.Get(ItemType::BoxX4), head->Children[2]);
    EXPECT_EQ(head->Children[2]->GetHead(), head);

    std::vector<SpinnerTarget> targets;
    for (Item* item : field->Items->Find(ItemType::BoxX4)) item->GetSpinnerTarget(targets);
    ASSERT_EQ(targets.size(), 4u);
    EXPECT_EQ(targets[0].HeadId, 0u);
    EXPECT_EQ(targets[3].HeadId, head->Id);
    // The power of 300 is held at 255. Cut down to a byte it would have become 44.
    EXPECT_EQ(targets[3].SpinnersMaxHead, 255) << "many, not none";
    ItemJson record;
    EXPECT_TRUE(head->CreateJson(record));
    // The head alone writes a record; if its parts did so too, one box would be saved as several.
    EXPECT_FALSE(head->Children[0]->CreateJson(record));

    head->Children[0]->Kill();
    // Outside the editor a part dies alone and leaves the head's list, so three of the four pieces
    // remain.
    EXPECT_EQ(head->Children.size(), 2u);
    EXPECT_EQ(field->Items->Find(ItemType::BoxX4).size(), 3u);
    field->Editing = true;
    head->Children[0]->Kill();
    EXPECT_FALSE(field->Items->Any(ItemType::BoxX4)) << "in the editor the whole goes";
    field->Editing = false;
}
