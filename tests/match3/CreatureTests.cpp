/*
 * Plays small boards on which lumps, snails, bird houses and loaches live, strikes them and checks
 * what the board, the goals and the pictures show afterwards. A test builds a level from placed
 * things, goals and rows of chips, then hits cells through Blast or calls the field's own parts,
 * such as Snails or Loaches, directly. Time moves on only by Frame, Frames, Pass or Settle, so a
 * check before them sees what a hit does at once and a check after them sees what animations and
 * falling chips bring. Many tests start several levels in turn, since views and owed work of one
 * level could leak into the next. Pointers to items are good only while the item lives, so most
 * tests look them up anew or stop reading them after the last hit.
 */
#include "core/SoundsManager.h"
#include "engine/Time.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/lumps/Lump.h"
#include "match3/items/lumps/LumpViewEyes.h"
#include "match3/items/mails/MailBox.h"
#include "match3/items/snails/FieldSnails.h"
#include "match3/items/snails/SnailPetardMoving.h"
#include "match3/items/snails/SnailPetardView.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

class CreatureTest : public DrawnBoardTest {
protected:
    // Petards are known by the start of their sprite's name, as they are no items to be found on
    // the field. The pointers belong to the scene and may dangle once a petard has gone, so call
    // this anew after every frame.
    std::vector<const Engine::SpriteRenderer*> GetPetards() const {
        std::vector<const Engine::SpriteRenderer*> petards;
        field->View->SceneObject->Each<Engine::SpriteRenderer>(
            [&](const Engine::SpriteRenderer& part) {
                if (part.GetSprite() && part.GetSprite()->name.starts_with("item_petard_")) petards.push_back(&part);
            },
            false);
        return petards;
    }
};

TEST_F(CreatureTest, ALumpThrowsTwoStonesForEachToothButTheLast) {
    // The right end offers a move, else all would be shuffled, and a match might take stones.
    PlayWith(R"({"I": 2, "J": 0, "Type": "Lump", "Power": 3})", R"({"Item": "Lump"}, {"Item": "Stone", "Count": 2})",
        {"123451234512", "345123455255"});
    // The lambda keeps a bare pointer to the lump, so it may be called only before the third hit,
    // which takes the lump away.
    auto teeth = [lump = Find(ItemType::Lump, 2, 0)] {
        return std::ranges::count_if(
            Look(*lump), [](const std::string& part) { return part.starts_with("Lump_Match_Tooth"); });
    };
    EXPECT_EQ(teeth(), 3);
    // The lump stands on two cells, (2, 0) and (2, 1), and a hit on either costs it a tooth. Two
    // hits take power 3 down to 1 and give 2 * 2 = 4 stones.
    Blast(2, 0);
    Blast(2, 1);
    Frames(120);
    Settle();
    EXPECT_EQ(teeth(), 1);
    EXPECT_EQ(Count(ItemType::Stone), 4);
    // The goal asked for 2 stones, and the 4 thrown ones are added to it: 2 + 4 = 6.
    EXPECT_EQ(field->Tasks->List[1]->Count, 6) << "they are to go, too";
    for (const Item* stone : field->Items->Find(ItemType::Stone)) EXPECT_LE(std::abs(stone->Cell->Col - 2), 2);
    EXPECT_EQ(field->CountActivitiesDelayed(), 0);
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    Blast(2, 1);
    // The last hit frees the cell at once, while the count over the whole field is checked only
    // after the crash has had time to play.
    EXPECT_FALSE(At(2, 0)->Items.Has(ItemType::Lump));
    Frames(120);
    EXPECT_EQ(Count(ItemType::Lump), 0);
    // Still the 4 from before: the last tooth brings no stones.
    EXPECT_EQ(Count(ItemType::Stone), 4);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    EXPECT_FALSE(At(2, 0)->Locked() || At(2, 1)->Locked());
    ExpectQuiet();
}

TEST_F(CreatureTest, ALumpStirsByItselfAlsoAfterAHit) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "Lump", "Power": 2})", "", {"123451234512", "34_123451234", "12_455255345"});
    // Adds up the frames of all body clips, so that a step in one of them is enough to change the
    // sum.
    auto look = [lump = Find(ItemType::Lump, 2, 1)] {
        float frames = 0;
        for (const Engine::Renderer* part : PartsOf(*lump->View))
            if (auto* clip = dynamic_cast<const Engine::ClipRenderer*>(part);
                clip && clip->GetClip()->GetName().ends_with("_Under"))  // its body
                frames += clip->GetFrame();
        return frames;
    };
    for (const char* when : {"before a hit", "after a hit"}) {
        const float resting = look();
        bool stirs = false;
        // An idle lump may wait as long as LumpIdleDelayMax, so the loop runs a second longer, in
        // steps of one frame.
        for (float time = 0; time < field->Settings.LumpIdleDelayMax + 1; time += 1 / 60.f) {
            Frame();
            stirs |= look() != resting;
        }
        EXPECT_TRUE(stirs) << when;
        // In the first round this leaves the lump one of its two powers, so the second round can
        // still read it. In the second round it is the last hit, and nothing looks at the lump
        // afterwards.
        Blast(2, 1);
        Pass(2);
    }
}

TEST_F(CreatureTest, ALumpIsAngryUntilItsStonesFlyAndCrashesAtItsLastHit) {
    Game::Sounds->SetEnabled(true);
    PlayWith(R"({"I": 2, "J": 1, "Type": "Lump", "Power": 2})", "", {"123451234512", "34_123451234", "12_455255345"});
    const Item* lump = Find(ItemType::Lump, 2, 1);
    Blast(2, 1);
    Pass(.2f);
    EXPECT_TRUE(Picture(*lump, "lump_eyes"));
    // A copy of the part names, taken while the lump is angry. For every name that ends in _Under
    // the same name with _Over has to be there as well.
    const auto angry = Look(*lump);
    for (const std::string& part : angry)
        if (const std::size_t end = part.rfind("_Under"); end != part.npos)
            EXPECT_TRUE(angry.contains(part.substr(0, end) + "_Over")) << "its two halves move apart";
    // The stones have to land first, as the angry eyes stay until then; the further .6 s let them
    // go.
    Settle();
    Pass(.6f);
    EXPECT_EQ(Count(ItemType::Stone), 2);
    EXPECT_FALSE(Picture(*lump, "lump_eyes"));
    Blast(2, 1);
    Pass(.6f);
    // The item is still read .6 s after its last hit, so it has to outlive that hit while the
    // crash plays. By then nothing but the crash clip may be left of it.
    for (const std::string& part : Look(*lump)) EXPECT_EQ(part, "Lump_Destroy") << "a tooth hangs in the air";
    Settle();
    EXPECT_TRUE(Heard("m3_lump_crash_sound"));
    // The lump covered rows 1 and 2 of column 2, and a chip in either cell shows that they are
    // open again.
    EXPECT_TRUE(At(2, 1)->Chip || At(2, 2)->Chip) << "chips fall to where it was";
}

TEST_F(CreatureTest, ALumpThrowsNoFartherThanTwoCells) {
    Rows rows;
    for (int row = 0; row < 12; row++) rows.push_back(row % 2 ? "345123451234" : "123451234512");
    rows.back() = "345123455255";  // offers a move, else all would be shuffled
    PlayWith(R"({"I": 5, "J": 5, "Type": "Lump", "Power": 8})", "", rows);
    // Seven hits leave the last of the eight teeth and throw 7 * 2 = 14 stones.
    for (int tooth = 0; tooth < 7; tooth++) Blast(5, 5);
    Pass(2);
    Settle();
    EXPECT_EQ(Count(ItemType::Stone), 14);
    for (const Item* stone : field->Items->Find(ItemType::Stone)) {
        EXPECT_LE(std::abs(stone->Cell->Col - 5), 2);
        // The lump fills rows 5 and 6, so its middle is at 5.5. Doubling keeps this in whole
        // numbers: row 3 gives |6 - 11| = 5 and row 8 gives |16 - 11| = 5, both two cells from the
        // lump, while row 2 gives 7 and is too far.
        EXPECT_LE(std::abs(2 * stone->Cell->Row - 11), 5) << "it is two cells high";
    }
    // Here the lump fills rows 2 and 3, and the chips in the opposite corners, in rows 0 and 5,
    // are two columns and two rows away. That is the very edge of its reach, and both layouts
    // together try all four corners.
    for (const Rows& corners :
        {Rows{"1....", "", ".._", ".._", "", "....2"}, Rows{"....1", "", ".._", ".._", "", "2...."}}) {
        PlayWith(R"({"I": 2, "J": 2, "Type": "Lump", "Power": 2})", "", corners);
        Blast(2, 2);
        Pass(2);
        EXPECT_EQ(Count(ItemType::Stone), 2) << "but as far as that";
    }
}

TEST_F(CreatureTest, AStoneIsSeenWholeAlsoWhereItsViewHasShownTheEndOfAnother) {
    // The second round matters: the first stone's end changes alpha and scale, and a view that is
    // used again has to start from whole values.
    for (int round = 0; round < 2; round++) {
        PlayWith(R"({"I": 2, "J": 1, "Type": "Stone"})", R"({"Item": "Stone"})");
        auto* picture = At(2, 1)->Chip->View->SceneObject->Need<Engine::SpriteRenderer>("Anim/stone");
        EXPECT_EQ(picture->GetAlpha(), 1);
        EXPECT_NEAR(picture->GetTransform().GetLocalScale().x, .94f, .001f);
        Blast(2, 1);
        Frames(60);
        EXPECT_EQ(Count(ItemType::Stone), 0);
    }
}

TEST_F(CreatureTest, EyesThatAreToGoWhileTheyComeFadeInFirst) {
    Engine::SceneObject* object = Engine::SceneObject::Create("Eyes");
    auto* sprite = object->Add<Engine::SpriteRenderer>();
    LumpViewEyes eyes;
    eyes.Init(sprite);
    eyes.Show();
    // Six frames are too few for the eyes to have come fully, so Hide meets a fade that is still
    // running.
    Frames(6);
    eyes.Hide();
    Frames(12);
    // Were Hide to start fading out at once, the eyes would hardly be seen. Twelve frames after it
    // they are still more than half there, and 30 frames later the object is switched off.
    EXPECT_GT(sprite->GetColor().a, .5f);
    Frames(30);
    EXPECT_FALSE(object->IsActive());
    // Showing again after a finished Hide has to switch the object back on, and nothing left of
    // that Hide may take the eyes away later.
    eyes.Show();
    Frames(30);
    EXPECT_EQ(sprite->GetColor().a, 1) << "stays";
    object->Destroy();
}

TEST_F(CreatureTest, StonesOwedFromTheEndOfALostLevelComeWithTheNextOnes) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "Lump", "Power": 3}, {"I": 4, "J": 0, "Type": "Lump", "Power": 3})", "");
    // With the field stopped, the hit still costs a tooth but its two stones stay owed. They are
    // thrown with those of the next hit after play resumes: 2 + 2 = 4.
    field->StopUserPlaying(FieldStatus::NoSteps);
    Blast(0, 0);
    Frames(60);
    EXPECT_EQ(Count(ItemType::Stone), 0);
    field->AddStepsAndResume(5);
    Blast(4, 0);
    Frames(120);
    Settle();
    EXPECT_EQ(Count(ItemType::Stone), 4);
    ExpectQuiet();
}

TEST_F(CreatureTest, ALumpWithoutRoomKeepsItsStonesAndTheBoardGoesOn) {
    // Stones need chips to land on, and this board has a single one, so at least one of the two
    // stones has to wait.
    PlayWith(R"({"I": 2, "J": 1, "Type": "Lump", "Power": 3})", "", {"__1__", "_____", "_____", "_____"});
    Blast(2, 1);
    Frames(200);
    EXPECT_LE(Count(ItemType::Stone), 1);
    // Waiting stones must not count as an activity, or the board would never come to rest and the
    // player could not move.
    EXPECT_EQ(field->CountActivities(), 0);
    // Two chips of different colours, 1 + 0 / 2 = 1 and 1 + 4 / 2 = 3, are set by hand within
    // reach of the lump, to give the waiting stones room.
    for (int col : {0, 4}) {
        Item* chip = Put(ItemType::SimpleChip, At(col, 3));
        chip->SetColor(1 + col / 2);
        chip->Draw(field->View->SceneObject, At(col, 3)->Pos);
        At(col, 3)->Refresh();
    }
    Pass(2);
    EXPECT_EQ(Count(ItemType::Stone), 2) << "they come once there is room";
    // The second hit owes two more stones with no room for them, and the third ends the lump. The
    // debt has to end with it, or it would be counted as delayed for good.
    Blast(2, 1);
    Blast(2, 1);
    Frames(200);
    EXPECT_EQ(field->CountActivitiesDelayed(), 0) << "stones that were never thrown go with it";
    ExpectQuiet();
    // The level is left with stones still owed. If the debt outlived it, the next level would show
    // 4 stones instead of 2; the second round checks the same after a level that was played on.
    PlayWith(R"({"I": 2, "J": 1, "Type": "Lump", "Power": 3})", "", {"_____", "_____", "_____", "_____"});
    Blast(2, 1);
    for (int level = 0; level < 2; level++) {
        PlayWith(R"({"I": 2, "J": 0, "Type": "Lump", "Power": 3})", "", {"123451234512", "345123455255"});
        Blast(2, 0);
        Frames(120);
        Settle();
        EXPECT_EQ(Count(ItemType::Stone), 2) << "and those of a level that was left with it";
    }
}

TEST_F(CreatureTest, ASnailFiresTwoPetardsAndLeaves) {
    PlayWith(
        R"({"I": 2, "J": 1, "Type": "Snail", "Color": 1}, {"I": 0, "J": 1, "Type": "Box", "Power": 1}, {"I": 4, "J": 0, "Type": "Box", "Power": 1})",
        R"({"Item": "Box"})");
    Blast(2, 1);
    Settle();
    EXPECT_EQ(Count(ItemType::Snail), 0);
    EXPECT_EQ(Count(ItemType::Box), 0);
    ExpectQuiet();

    // The boxes are now far stronger than the chips, yet both petards have to go for chips of
    // colour 3: 9 - 2 = 7.
    PlayWith(
        R"({"I": 2, "J": 1, "Type": "Snail", "Color": 1}, {"I": 1, "J": 0, "Type": "Box", "Power": 5}, {"I": 3, "J": 0, "Type": "Box", "Power": 5})",
        R"({"Item": "SimpleChip", "Color": 3, "Count": 9})", {"3_1_3.1121", "12_21"});
    Blast(2, 1);
    Settle();
    EXPECT_EQ(field->Tasks->List[0]->Count, 7) << "a goal is worth more than any obstacle";
    PlayWith(R"({"I": 1, "J": 0, "Type": "Box", "Power": 5})",
        R"({"Item": "SimpleChip", "Color": 3, "Count": 1}, {"Item": "SimpleChip", "Color": 5, "Count": 9})",
        {"3_1_3.1121", "12_21"});
    // Counts the only chip of the first goal down to 0, so colour 3 no longer draws petards. The
    // goal for colour 5 is still open. The petard then takes one of the box's five powers.
    field->Tasks->List[0]->DecCount();
    field->Snails->CreatePetard(At(2, 1), 1)->FlyAfter(0);
    Settle();
    EXPECT_EQ(Find(ItemType::Box, 1, 0)->Power, 4) << "but not one that is met";

    PlayWith(R"({"I": 0, "J": 0, "Type": "Snail"})", R"({"Item": "Snail", "Count": 2})", {"_____"});
    // The board holds no chips at all, so the petards find no target. They still have to end, and
    // the snail has to reach the goal panel.
    Blast(0, 0);
    Settle();
    Frames(60);
    EXPECT_EQ(Count(ItemType::Snail), 0) << "nothing to aim at";
    EXPECT_EQ(field->Tasks->List[0]->Items.size(), 0u) << "the panel shows it";
    ExpectQuiet();
}

TEST_F(CreatureTest, ASnailLooksAboutAgainAndAgain) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "Snail", "Color": 1})", "");
    const Item* snail = Find(ItemType::Snail, 2, 1);
    const auto resting = Look(*snail);
    for (int time = 0; time < 2; time++)
        for (bool looksAbout : {true, false}) {
            // Runs until the snail is in the wanted state, for at most 200 * .1 = 20 seconds. The
            // two loops ask for looking about, rest, looking about and rest again, so a snail that
            // stirs only once fails.
            for (int i = 0; i < 200 && (Look(*snail) != resting) != looksAbout; i++) Pass(.1f);
            EXPECT_EQ(Look(*snail) != resting, looksAbout);
        }
}

TEST_F(CreatureTest, EachSnailFiresTwoPetardsOfItsColourWithSparksBehindThem) {
    std::set<std::multiset<std::string>> snails;
    std::set<std::string> petards;
    for (int color = 1; color <= 5; color++) {
        PlayWith(Engine::Format(R"({"I": 2, "J": 1, "Type": "Snail", "Color": {0}},
                     {"I": 0, "J": 3, "Type": "Box", "Power": 1}, {"I": 4, "J": 0, "Type": "Box", "Power": 1})",
                     color),
            "", {"12345", "34512", "12345", "34512"});
        // The snail goes away during the 180 frames below, and a bare pointer would then dangle;
        // this one can be tested before each use.
        const Engine::Life<Item> snail(Find(ItemType::Snail, 2, 1));
        snails.insert(Look(*snail.Get()));
        Blast(2, 1);
        bool bangs = false;
        // The most petards seen in one frame. It has to be exactly 2, so both are in the air
        // together and no third one joins them.
        std::size_t most = 0;
        for (int frame = 0; frame < 180; frame++) {
            Frame();
            for (const Engine::SpriteRenderer* petard : GetPetards()) {
                petards.insert(petard->GetSprite()->name);
                EXPECT_GT(petard->GetOrder(), ViewDepth::Blocks) << "over everything";
                EXPECT_GT(CountBursts(petard->GetTransform().GetPosition()), 0);
            }
            most = std::max(most, GetPetards().size());
            if (!snail || !snail->View) continue;
            const auto* clip = snail->View->SceneObject->GetBelow<Engine::ClipRenderer>();
            // A frame above 1 shows that the clip really runs and was not merely set.
            bangs |= clip->GetClip()->GetName().ends_with("badaboom") && clip->GetFrame() > 1;
        }
        EXPECT_TRUE(bangs) << "one sees which snail has fired";
        EXPECT_EQ(most, 2u);
    }
    // Sets drop duplicates, so two colours that shared a picture would give fewer than five here
    // and for the petards.
    EXPECT_EQ(snails.size(), 5u);
    EXPECT_EQ(petards.size(), 5u);
}

TEST_F(CreatureTest, PetardsFlyWithoutTheirSnail) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "Snail"})", "");
    Blast(2, 1);
    Frame();
    // The snail dies one frame after its hit, before its petards are done, so they must not depend
    // on it to finish.
    Find(ItemType::Snail, 2, 1)->Kill();
    At(2, 1)->Refresh();
    Settle();
    ExpectQuiet();
}

TEST_F(CreatureTest, APetardBlastsLikeTheBonusThatItCarries) {
    // Of the six boxes, a plain petard takes one. A strike at (2, 2) takes the four of row 2 with
    // LightH, the three of column 2 with LightV, and with Bomb all within two cells, which spares
    // only the box at (5, 2): 6 - 5 = 1.
    for (auto [carried, left] :
        {std::pair{ItemType::None, 5}, {ItemType::LightH, 2}, {ItemType::LightV, 3}, {ItemType::Bomb, 1}}) {
        Play({"______", "______", "x_xx_x", "__x___", "__x___"});
        Settle();
        // One power each, so that a single strike removes a box and the count tells exactly which
        // cells were reached.
        for (Item* box : field->Items->Find(ItemType::Box)) box->SetPower(1);
        SnailPetardView* petard = field->Snails->CreatePetard(At(0, 0), 1);
        petard->SetBonusType(carried);
        petard->FlyAfter(0);
        Settle();
        EXPECT_EQ(Count(ItemType::Box), left) << int(carried);
        ExpectQuiet();
    }
}

TEST_F(CreatureTest, APetardTakesAnotherTargetWhenItsOwnIsGoneOrBusy) {
    for (bool gone : {true, false}) {
        Play({"x__x_______x"});
        Settle();
        // Weakens two of the three boxes, so that the one in column 0 is the best target and the
        // petard sets out for it.
        for (int col : {3, 11}) Find(ItemType::Box, col, 0)->SetPower(1);
        field->Snails->CreatePetard(At(5, 0), 1)->FlyAfter(0);
        Frames(20);
        Cell* heaviest = At(0, 0);
        if (gone) heaviest->Items.Get(ItemType::Box)->Kill();
        else heaviest->Lock(CellLocks::Hitting);
        Engine::Vec2 last;
        for (int frame = 0; frame < 150; frame++) {
            // Read before the frame moves on, so that after the petard has gone this still holds
            // the last place where it was seen.
            if (!GetPetards().empty()) last = GetPetards()[0]->GetTransform().GetPosition().XY();
            Frame();
        }
        for (int col : {3, 11})
            if (!At(col, 0)->Items.Has(ItemType::Box))
                EXPECT_LT((last - At(col, 0)->PosGlobal().XY()).Length(), Cell::Size) << "it flies there";
        heaviest->Refresh();
        Settle();
        // Three boxes less the one struck leave 2, and less the one killed by hand as well leave
        // 1.
        EXPECT_EQ(Count(ItemType::Box), gone ? 1 : 2);
    }
}

TEST_F(CreatureTest, APetardWhoseTargetIsGoneFliesOnAtFullSpeed) {
    Engine::Transform& rocket = Engine::SceneObject::Create("Rocket")->GetTransform();
    SnailPetardMoving moving;
    moving.SetTurnSpeed(9, 20, .4f);
    int arrivals = 0;
    // The first arrival gives a new target from within the callback, and a second one would stop
    // the flight. This checks that a change of target in the middle of a step costs no speed.
    moving.Start(&rocket, 9, [&] { ++arrivals == 1 ? moving.SetTarget({9, 9, 0}) : moving.Stop(); }, [] {});
    moving.SetTarget({0, 3, 0});
    // At speed 9 a frame covers 9 / 60 = .15, so the first target, 3 away, is reached after about
    // 20 frames. The second is almost 11 away, about 72 frames, so the rocket is still on its way
    // when the loop ends and arrivals stays 1.
    for (int i = 0; i < 40; i++) {
        const Engine::Vec3 before = rocket.GetPosition();
        Frame();
        EXPECT_NEAR((rocket.GetPosition() - before).XY().Length(), 9 / 60.f, .01f) << i;
    }
    EXPECT_EQ(arrivals, 1);
}

TEST_F(CreatureTest, EachHitOnABirdHouseSendsABirdUntilTheGoalIsMet) {
    PlayWith(R"({"I": 1, "J": 1, "Type": "MailBox"}, {"I": 3, "J": 0, "Type": "MailBox"})",
        R"({"Item": "Mail", "Count": 7}, {"Item": "Ice", "Count": 1})");
    for (int i = 0; i < 3; i++) Blast(1, 1);
    // A bird counts for the goal as soon as it is sent, not when it arrives: 7 - 3 = 4 before any
    // frame has passed.
    EXPECT_EQ(field->Tasks->List[0]->Count, 4);
    Frames(25);
    EXPECT_EQ(Count(ItemType::Mail), 3);
    Frames(30);
    for (const Item* bird : field->Items->Find(ItemType::Mail))
        EXPECT_LT(bird->View->SceneTransform->GetLocalScale().x, 0) << "it flies to the right, not backwards";
    Settle();
    Pass(1);
    EXPECT_EQ(Count(ItemType::Mail), 0);
    EXPECT_FALSE(HasAny(At(3, 0)->HardLocks, CellHardLocks::Showel));
    // Taps the house and returns its parts three frames later, which tells an open house from a
    // closed one by the clip it plays.
    auto tapped = [this] {
        At(1, 1)->PlayTapEffect();
        Frames(3);
        return Look(*At(1, 1)->Items.Get(ItemType::MailBox));
    };
    EXPECT_FALSE(Look(*At(1, 1)->Items.Get(ItemType::MailBox)).contains("m3_birdhouse_close"));
    EXPECT_TRUE(tapped().contains("m3_birdhouse_click")) << "it is open";
    // Six hits on two houses, but the goal lacks only 4, so the last two hits send nobody.
    for (int i = 0; i < 3; i++) {
        Blast(3, 0);
        Blast(1, 1);
    }
    EXPECT_EQ(field->Tasks->List[0]->Items.size(), 4u) << "nobody flies to a goal that is met";
    Settle();
    Pass(1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    EXPECT_EQ(field->Tasks->List[0]->Items.size(), 0u) << "neither house closes before its last bird has left";
    EXPECT_TRUE(HasAny(At(1, 1)->HardLocks, CellHardLocks::Showel)) << "closed";
    for (Cell* cell : {At(1, 1), At(3, 0)})
        EXPECT_TRUE(Look(*cell->Items.Get(ItemType::MailBox)).contains("m3_birdhouse_close")) << "as one sees";
    EXPECT_TRUE(tapped().contains("m3_birdhouse_click_closed"));
    EXPECT_TRUE(HasAny(At(3, 0)->HardLocks, CellHardLocks::Showel));
    ExpectQuiet();
    // A new level has to forget that the houses were closed: the first hit counts again, 7 - 1 =
    // 6.
    PlayWith(R"({"I": 1, "J": 1, "Type": "MailBox"})", R"({"Item": "Mail", "Count": 7})");
    Blast(1, 1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 6) << "in the next level they are open";
    PlayWith(R"({"I": 1, "J": 1, "Type": "MailBox"})", "");
    Blast(1, 1);
    Pass(1);
    EXPECT_EQ(Count(ItemType::Mail), 0) << "no goal asks for any";
}

TEST_F(CreatureTest, ABirdLooksWhereItFlies) {
    PlayWith(R"({"I": 0, "J": 1, "Type": "MailBox"}, {"I": 11, "J": 1, "Type": "MailBox"})",
        R"({"Item": "Mail", "Count": 7})", {"123451234512", "345123451234"});
    for (int col : {0, 11}) {  // the goal is in the middle
        Blast(col, 1);
        // Long enough for the bird to have turned fully, and short enough for it to be still in
        // flight; the next line reads the first bird found and needs one to be there.
        Pass(.85f);
        const float x = (*field->Items->Find(ItemType::Mail).begin())->View->SceneTransform->GetLocalScale().x;
        EXPECT_NEAR(x, col ? 1 : -1, .01f) << "its picture looks to the left";
        Settle();
    }
}

TEST_F(CreatureTest, LoachesGrowFromCellToCellThatWasJustHit) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})");
    EXPECT_EQ(field->Tasks->List[0]->Count, 9);
    Frames(60);
    const auto alone = Look(*Find(ItemType::Loach, 0, 0));
    // Hits are remembered per cell for a while. The outer cells are hit first and nothing grows,
    // until the hit on the loach's own cell lets it run through (1, 0) to (2, 0).
    field->Loaches->Hit(2, 0);
    field->Loaches->Hit(1, 0);
    EXPECT_EQ(Count(ItemType::Loach), 1) << "its own cell wasn't hit";
    field->Loaches->Hit(0, 0);
    EXPECT_EQ(Count(ItemType::Loach), 3) << "the wave runs on";
    // Each new loach takes one off the goal: 9 - 2 = 7.
    EXPECT_EQ(field->Tasks->List[0]->Count, 7);
    Settle();
    EXPECT_NE(Look(*Find(ItemType::Loach, 0, 0)), alone) << "they grow together";

    field->Loaches->Hit(2, 1);
    Frames(60);
    field->Loaches->Hit(2, 0);
    EXPECT_EQ(Count(ItemType::Loach), 3) << "too long ago";
    // While a fixed time is held, hits do not age, so the same 60 frames that were too long above
    // no longer matter. Every call needs its RemoveFixedTime, or later hits would stay fresh.
    field->Loaches->AddFixedTime();
    field->Loaches->Hit(2, 1);
    Frames(60);
    field->Loaches->Hit(2, 0);
    EXPECT_EQ(Count(ItemType::Loach), 4) << "the clock was held";
    field->Loaches->RemoveFixedTime();
    Settle();

    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})");
    // From the far end to the loach, so that all five cells have been hit when the wave starts at
    // column 0.
    for (int col = 4; col >= 0; col--) Blast(col, 0);
    EXPECT_EQ(Count(ItemType::Loach), 5) << "along a whole row";
    Settle();
    At(3, 1)->HitBySun(Hitting::Create(HittingType::BySun, At(3, 1)->Chip->Color));
    EXPECT_EQ(Count(ItemType::Loach), 6) << "to each chip that a sun takes";
    Settle();
    field->Spinners->Fly(nullptr, At(2, 0), ItemType::None, {0, 2});
    Settle();
    EXPECT_EQ(Count(ItemType::Loach), 7) << "a spinner lets one grow to where it strikes";
    ExpectQuiet();

    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})", {"x1345", "34512"});
    At(1, 0)->HitBySun(Hitting::Create(HittingType::BySun, 1));
    EXPECT_EQ(Count(ItemType::Loach), 1) << "none comes out from under a box";
    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})", {"1x345", "34512"});
    for (int col : {1, 0}) field->Loaches->Hit(col, 0);
    EXPECT_EQ(Count(ItemType::Loach), 1) << "nor goes below one";

    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})", {"1S345", "34512"});
    Blast(1, 0);
    Settle();
    EXPECT_TRUE(Find(ItemType::Loach, 1, 0)) << "and a sun to where it stood";
    // Nothing holds the clock here, so this release has no partner; it has to be logged.
    field->Loaches->RemoveFixedTime();
    EXPECT_TRUE(Logged("There is NO fixed times at Loach"));
}

TEST_F(CreatureTest, ALoachGrowsOutOfTheOneBesideIt) {
    std::set<std::string> clips;
    for (auto [col, row] : {std::pair{1, 1}, {3, 1}, {2, 0}, {2, 2}}) {
        PlayWith(R"({"I": 2, "J": 1, "Type": "Loach"})", R"({"Item": "Loach"})", {"12345", "34512", "12345"});
        // The neighbour is hit before the loach's own cell, and a loach grows there at once,
        // without a frame in between.
        field->Loaches->Hit(col, row);
        field->Loaches->Hit(2, 1);
        const Item* grown = Find(ItemType::Loach, col, row);
        ASSERT_TRUE(grown);
        EXPECT_TRUE(Look(*Find(ItemType::Loach, 2, 1)).contains("m3_loach"));
        const auto* water = grown->View->SceneObject->Need<Engine::SpriteRenderer>("Bg");
        const auto* clip = grown->View->SceneObject->Need<Engine::ClipRenderer>("Swf");
        Frames(4);
        const Engine::Vec2 side = (At(2, 1)->Pos - grown->Cell->Pos).XY(),
                           off = (water->GetTransform().GetPosition() - grown->Cell->PosGlobal()).XY();
        const float size = water->GetTransform().GetLocalScale().x;
        // A positive dot product means that the water is moved from the new cell's middle towards
        // the old loach. It starts small there, then grows to more than twice the size and ends in
        // the middle.
        EXPECT_GT(side.x * off.x + side.y * off.y, .1f) << "from that side";
        EXPECT_EQ(water->GetAlpha(), 1);
        EXPECT_GT(clip->GetFrame(), 0);
        clips.insert(clip->GetClip()->GetName());
        Settle();
        EXPECT_GT(water->GetTransform().GetLocalScale().x, 2 * size);
        EXPECT_EQ(water->GetTransform().GetLocalPosition(), Engine::Vec3());
    }
    // One clip for each of the four sides; a shared one would make the set smaller.
    EXPECT_EQ(clips.size(), 4u);
}

TEST_F(CreatureTest, LoachesOfOneWaveComeOneAfterAnother) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})");
    auto shown = [this] {
        return std::ranges::count_if(
            field->Items->Find(ItemType::Loach), [](const Item* loach) { return loach->View->Alpha() > 0; });
    };
    for (int col = 3; col >= 0; col--) field->Loaches->Hit(col, 0);
    // All four loaches are on the field already, but besides the first only one is visible; the
    // others wait their turn.
    EXPECT_EQ(shown(), 2);
    Settle();
    EXPECT_EQ(shown(), 4);
    for (int col : {4, 3}) field->Loaches->Hit(col, 0);
    // The delay is counted within a wave, so the first loach of a new one must not queue behind
    // the earlier wave.
    EXPECT_EQ(shown(), 5) << "the next wave comes at once";
}

TEST_F(CreatureTest, TheFartherLoachesHaveComeTheLongerAgoAHitMayBe) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})");
    for (int col = 4; col >= 0; col--) {
        field->Loaches->Hit(col, 0);
        // The four pauses add up to LoachActiveDuration + .1, so the hit on column 4 is older than
        // the plain limit when column 0 is hit. The wave still reaches it, since the allowed age
        // grows with the distance.
        if (col) Pass((field->Settings.LoachActiveDuration + .1f) / 4);
    }
    EXPECT_EQ(Count(ItemType::Loach), 5);
}

TEST_F(CreatureTest, AWaveOverTheBoardLetsLoachesGrowEverywhere) {
    Rows rows;
    for (int row = 0; row < 12; row++) rows.push_back(row % 2 ? "345123451234" : "123451234512");
    rows[5] = "34512SS51234";
    // Slows the wave of the two suns, so that hits would grow old before it has crossed the board
    // unless the clock is held meanwhile.
    field->Settings.SunsUnionBetweenCellsDelay = .3f;  // however long it takes
    PlayWith(R"({"Type": "Loach"})", R"({"Item": "Loach"})", rows);
    field->UserListener->TrySwap(At(5, 5), At(6, 5));
    Settle();
    EXPECT_EQ(Count(ItemType::Loach), 144) << "two suns";
    EXPECT_EQ(Count(ItemType::SimpleChip), 0) << "none falls past the wave";
    PlayWith(R"({"I": 0, "J": 0, "Type": "Loach"})", R"({"Item": "Loach"})");
    // These hits are 60 frames apart. If the wave had left the clock held, the loach would grow
    // here and the count would be 2.
    for (int col : {1, 0}) {
        field->Loaches->Hit(col, 0);
        Frames(60);
    }
    EXPECT_EQ(Count(ItemType::Loach), 1) << "after the wave they are as slow as before";

    PlayWith(R"({"Type": "Loach"}, {"I": 5, "J": 5, "Type": "Altar"})", R"({"Item": "Loach"})", rows);
    for (int button = 0; button < 8; button++) Blast(5, 5);
    Settle();
    EXPECT_EQ(Count(ItemType::Loach), 144) << "an altar";
}

TEST_F(CreatureTest, ALevelLeftAtAnyMomentLeavesNothing) {
    // Leaves the level right after the hits and at several moments later, so that stones, petards,
    // birds and crashes are cut off at different stages.
    for (int frames : {0, 1, 12, 25, 40}) {
        PlayWith(
            R"({"I": 0, "J": 0, "Type": "Lump", "Power": 1}, {"I": 1, "J": 0, "Type": "Lump", "Power": 4}, {"I": 2, "J": 2, "Type": "Snail"},
                    {"I": 3, "J": 3, "Type": "MailBox"}, {"I": 4, "J": 4, "Type": "Loach"})",
            R"({"Item": "Mail", "Count": 4}, {"Item": "Snail"})", {"12121", "34343", "12121", "34343", "12121"});
        // The diagonal meets each of the five creatures once. The hits after it strike both lumps
        // again, one of them already at its end, and the cell beside the loach.
        for (int i = 0; i < 5; i++) Blast(i, i);
        Blast(1, 0);
        Blast(0, 0);
        Blast(4, 3);
        Frames(frames);
        ExpectToLeaveNothing();
    }
}
