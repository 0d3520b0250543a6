/*
 * Fires bonuses and makes matches on small boards and judges them by what is drawn and heard, not
 * by the state of the rules. A test lays out a board, lets it settle and swaps or double-clicks,
 * mostly through Fire or SwapDown. Watch then steps the frames one by one, and in each one Note
 * records the visible renderers under the names of their pictures, clips or emitters. Afterwards
 * the tests ask the sets of names, or take the path, size and turning of a part from Seen. Watch
 * forgets what was recorded before, so results must be read before the next one.
 */
#include "engine/Particles.h"
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/suns/Sun.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

/// What a player sees and hears of blasts and matches.
class BlastShowTest : public DrawnBoardTest {
protected:
    using Names = std::set<std::string>;
    /// A picture, clip or emitter on the board over all frames in which it had that name.
    struct Part {
        // Only for telling two parts apart; the renderer may be gone by the time a test looks.
        const Engine::Renderer* part = nullptr;
        Engine::Vec2 first, last;
        // The smallest scale starts at 1, so growth beyond that doesn't show in it. The turning
        // adds up the degrees of all frames, whichever way they go.
        float smallest = 1, width = 0, turn = 0, turned = 0;
        int order = 0, since = 0;  // in front of what has a lower order; the frame in which it came
        Engine::SortingLayer layer{};
    };
    Names shown, heard;  // pictures, clips and particles; sounds
    // The key has the renderer as well as the name: two chips with the same clip stay apart, and a
    // renderer that changes its clip starts a new part.
    std::map<std::pair<std::string, const Engine::Renderer*>, Part> parts;
    float shaken = 0;

    void SetUp() override {
        DrawnBoardTest::SetUp();
        Game::Sounds->SetEnabled(true);
    }
    // Records one renderer for the current frame, if a player could see it. An emitter counts
    // while it has living particles, anything else while it is enabled and has a width and some
    // opacity.
    void Note(const Engine::Renderer& part) {
        std::string name;
        auto* system = dynamic_cast<const Engine::ParticleSystem*>(&part);
        if (system && system->CountLiving()) name = part.GetObject().GetName();
        else if (system || !part.IsEnabled() || part.GetBounds().width <= 0 || part.GetAlpha() <= 0) return;
        if (auto* clip = dynamic_cast<const Engine::ClipRenderer*>(&part)) name = clip->GetClip()->GetName();
        if (auto* picture = dynamic_cast<const Engine::SpriteRenderer*>(&part)) name = picture->GetSprite()->name;
        shown.insert(name);
        const Engine::Vec2 place = part.GetTransform().GetPosition().XY();
        // An entry that exists is left as it is, so the first place stays that of the first sight.
        auto [found, isNew] = parts.try_emplace({name, &part}, Part{&part, place});
        Part& seen = found->second;
        if (isNew) seen.since = Engine::Time::FrameNumber();
        seen.last = place;
        seen.smallest = std::min(seen.smallest, part.GetTransform().GetWorldScale().x);
        seen.width = std::max(seen.width, part.GetBounds().width);
        const float turn = part.GetTransform().GetWorldRotation();
        // The remainder takes the short way round: from 350 to 10 degrees counts as 20, not 340.
        if (seen.width) seen.turned += std::abs(std::remainder(turn - seen.turn, 360.f));
        seen.turn = turn;
        seen.order = part.GetOrder();
        seen.layer = part.GetLayer();
    }
    // Each round looks first and steps afterwards, so Watch(1) records the board as it stands now,
    // and Watch(0) only forgets.
    void Watch(int frames) {
        shown.clear(), heard.clear(), parts.clear(), shaken = 0;
        // Shaking is measured as the farthest distance of the whole board from where it stood at
        // the start.
        const Engine::Vec3 place = field->View->SceneTransform->GetPosition();
        for (int frame = 0; frame < frames; frame++) {
            field->View->SceneObject->Each<Engine::Renderer>([this](const auto& part) { Note(part); }, false);
            heard.merge(Heard());
            shaken = std::max(shaken, (field->View->SceneTransform->GetPosition() - place).XY().Length());
            Frame();
        }
    }
    // Gives copies, which outlast the next Watch. They come in no order of time.
    std::vector<Part> Seen(std::string_view name) const {
        std::vector<Part> found;
        for (const auto& [key, part] : parts)
            if (key.first == name) found.push_back(part);
        return found;
    }
    /// Changes the chip in the middle for the one below it.
    void SwapDown(const Rows& rows, const std::string& goal = "") {
        // The goal is the JSON of a task, or empty for a level without one.
        Play(rows, Engine::Format(R"("Steps": 9, "Tasks": [{0}])", goal));
        Settle();
        field->UserListener->TrySwap(At(2, 0), At(2, 1));
        Watch(90);
    }
    /// Fires the second one; a bonus in the first place unites with it.
    void Fire(const std::string& pair, int frames = 240) {
        Play({pair + "1212", "x43143"});
        Settle();
        // A plain chip in the first place can't unite with the bonus, so that one is fired by a
        // double click; two bonuses are swapped with each other.
        if (pair[0] == '1') field->UserListener->HitCellByDoubleClick(At(1, 0));
        else field->UserListener->TrySwap(At(0, 0), At(1, 0));
        Watch(frames);
    }
};

TEST_F(BlastShowTest, EachBlastIsSeenHeardAndShakesTheBoard) {
    Engine::Random::Seed(1);  // a sun's leaves may strike so fast that their targets hardly glow
    struct Case {
        const char* pair;
        Names pictures, sounds;
    };
    for (const Case& c :
        std::vector<Case>{{"1B", {"m3_bomb_fuse_anim", "m3_explosion_5"}, {"m3_bonus_bomb_destroy_sound"}},
            {"1H", {"m3_light_beam", "m3_light_trail"}, {"m3_bonus_light_destroy_sound"}},
            {"HV", {"bonus_light_x", "m3_light_beam"}, {"m3_bonus_light_destroy_sound"}},
            {"1P", {"m3_spinner_fly_anim", "AppearParticles", "m3_spinner_exp1", "m3_spinner_exp2"},
                {"m3_spinner_start_sound", "m3_spinner_boom_sound"}},
            {"1S",
                {"bonus_sun_working", "m3_sun_blow_prepare", "m3_sun_leaf", "m3_sun_leaf_target_disappear",
                    "m3_sun_leaf_target", "m3_sun_blow"},
                {"m3_sun_beams_sound", "m3_sun_beam_hit_sound", "m3_bonus_sun_destroy_sound"}},
            {"SB", {"m3_sun_leaf", "m3_explosion_5"}, {"m3_bonus_create_by_sun_sound", "m3_bonus_bomb_destroy_sound"}},
            {"SS", {"m3_sun_super_prepare", "m3_sun_super_blow"},
                {"m3_sun_beams_sound", "m3_bonus_bomb_destroy_sound", "m3_bonus_sun_destroy_sound"}}}) {
        Fire(c.pair);
        for (const std::string& name : c.pictures) EXPECT_TRUE(shown.contains(name)) << c.pair << " without " << name;
        for (const std::string& name : c.sounds) EXPECT_TRUE(heard.contains(name)) << c.pair << " without " << name;
        if (c.pair != std::string("SS")) EXPECT_GT(shaken, .005f) << c.pair;  // two suns only sweep over it
    }
}

TEST_F(BlastShowTest, TwoBombsMakeALargerExplosionThanOne) {
    auto width = [this](const char* pair) {
        Fire(pair);
        const std::vector<Part> explosions = Seen("m3_explosion_5");
        // None or several explosions give 0, which fails the comparisons below.
        return explosions.size() == 1 ? explosions[0].width : 0;
    };
    const float single = width("1B");
    EXPECT_GT(single, 0);
    EXPECT_GT(width("BB"), 1.3f * single);
    EXPECT_NEAR(width("1B"), single, .1f) << "the next single one is of the usual size again";
}

TEST_F(BlastShowTest, AChipNearABlastIsPushedAwayAndComesBack) {
    for (const auto& [pair, col] : {std::pair{"1B", 4}, {"1H", 2}, {"1P", 2}}) {
        // No frame passes here, so the distance is taken before the blast has moved anything.
        Fire(pair, 0);
        const Cell* cell = At(col, 1);
        const Engine::Transform* chip = cell->Chip->View->SceneTransform;
        // Measured from the cell of the bonus that was fired.
        auto distance = [&] { return (chip->GetLocalPosition() - At(1, 0)->Pos).XY().Length(); };
        const float before = distance();
        float farthest = 0;
        for (int frame = 0; frame < 40; frame++, Frame()) farthest = std::max(farthest, distance());
        EXPECT_GT(farthest, before + .02f) << pair;
        Settle();
        Pass(1);
        // Compared exactly: a chip that stays a little beside its cell is a fault.
        EXPECT_EQ(chip->GetLocalPosition(), cell->Pos) << pair;
    }
}

TEST_F(BlastShowTest, TheBombsThatASunMakesExplodeOneAfterAnother) {
    Fire("SB");
    std::set<int> starts;
    // Bombs that start in the same frame count once in the set, so at least three different
    // moments are needed.
    for (const Part& explosion : Seen("m3_explosion_1")) starts.insert(explosion.since);
    EXPECT_GE(starts.size(), 3u);
}

TEST_F(BlastShowTest, WhatFiresNoLongerLooksAsIfItLayThere) {
    for (const auto& [pair, lying] :
        {std::pair{"1H", "m3_light_h_anim"}, {"1V", "m3_light_v_anim"}, {"1S", "m3_sun_anim"}}) {
        // The first look comes before any frame has passed, so the lying clip must be gone as soon
        // as the bonus is fired.
        Fire(pair, 30);
        EXPECT_FALSE(shown.contains(lying)) << pair;
    }
}

TEST_F(BlastShowTest, AWorkingSunTurnsInItsPlaceAndTwoFlyToTheMiddle) {
    Fire("1S");
    ASSERT_EQ(Seen("bonus_sun_working").size(), 1u);
    const Part sun = Seen("bonus_sun_working")[0];
    EXPECT_GT(sun.turned, 90);
    EXPECT_LT((sun.last - sun.first).Length(), .5f * Cell::Size);

    Fire("SS");
    ASSERT_EQ(Seen("bonus_sun_working").size(), 1u);
    const Part united = Seen("bonus_sun_working")[0];
    EXPECT_GT(united.turned, 90);
    // The length of the place itself is its distance from the origin, where the middle of the
    // board is expected.
    EXPECT_LT(united.last.Length(), Cell::Size) << "in the middle of the board";
}

TEST_F(BlastShowTest, ABeamFliesToEachEndOfALightsLine) {
    // The directions in which beams should leave, as whole steps along x and y. They are sets, so
    // it doesn't matter which beam comes first.
    const Places row{{-1, 0}, {1, 0}}, column{{0, -1}, {0, 1}}, both{{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    for (const auto& [pair, expected] : {std::pair{"1H", row}, {"1V", column}, {"HV", both}}) {
        Fire(pair);
        Places ways;
        for (const Part& beam : Seen("m3_light_beam")) {
            const Engine::Vec2 way = beam.last - beam.first;
            // The board is six cells wide, so this takes a beam well beyond its edge.
            EXPECT_GT(way.Length(), 10 * Cell::Size) << pair;
            ways.emplace(std::lround(way.Normalized().x), std::lround(way.Normalized().y));
            const float heading = std::atan2(way.y, way.x) * 180 / 3.14159265f;
            // The picture points up when it isn't turned: a beam flying up heads for 90 degrees
            // and has a turn of 0, one flying right has -90. The remainder lets 270 pass for -90.
            EXPECT_NEAR(std::remainder(beam.turn - heading + 90, 360.f), 0, 1) << pair << ": it looks where it flies";
        }
        EXPECT_EQ(ways, expected) << pair;
    }
}

TEST_F(BlastShowTest, ASpinnerAndTheBonusItCarriesFlyTogetherOverTheChips) {
    for (const auto& [pair, carried] : {std::pair{"PB", "m3_bomb_idle_anim"}, {"PH", "m3_light_h_anim"},
             {"PV", "m3_light_v_anim"}, {"BP", "m3_bomb_idle_anim"}}) {
        SCOPED_TRACE(pair);
        // A larger board than that of Fire, so that the spinner has some way to fly.
        Play({std::string(pair) + "1212", "34314343", "12121212", "34343434", "12121212", "3434343x"});
        Settle();
        field->UserListener->TrySwap(At(0, 0), At(1, 0));
        Watch(60);  // it still flies
        ASSERT_EQ(Seen("m3_spinner_fly_anim").size(), 1u);
        ASSERT_EQ(Seen(carried).size(), 1u);
        const Part spinner = Seen("m3_spinner_fly_anim")[0], bonus = Seen(carried)[0];
        EXPECT_GT((spinner.last - spinner.first).Length(), 3 * Cell::Size);
        EXPECT_LT((spinner.last - bonus.last).Length(), 2 * Cell::Size);
        // A higher order is drawn in front, so the spinner passes over the chips and not under
        // them.
        EXPECT_GT(spinner.order, Seen("m3_chip_1_blink")[0].order);
        EXPECT_TRUE(shown.contains("bonus_spinner")) << "with their shadow";
        Settle();
        // One look after the flight starts the record anew, so only what is still drawn now can
        // fail.
        Watch(1);
        for (const char* name : {"m3_spinner_fly_anim", carried, "bonus_spinner"})
            EXPECT_FALSE(shown.contains(name)) << name << " stays";
    }
}

TEST_F(BlastShowTest, TwoSpinnersCarryNothing) {
    Fire("PP");
    EXPECT_FALSE(shown.contains("bonus_spinner")) << "the shadow of what a spinner carries";
}

TEST_F(BlastShowTest, UnitedBonusesDrawTogether) {
    // The sun has its working clip here, not the lying one, since it no longer lies there once it
    // unites.
    const std::map<char, const char*> clips{{'B', "m3_bomb_idle_anim"}, {'H', "m3_light_h_anim"},
        {'V', "m3_light_v_anim"}, {'P', "m3_spinner_rest_anim"}, {'S', "bonus_sun_working"}};
    for (const std::string pair : {"BB", "HV", "HB", "BV", "SB", "HS", "PB", "HP"}) {
        Fire(pair, 0);
        // Starts at the distance between two neighbours, so the bonuses must really move towards
        // each other to pass.
        float closest = Cell::Size;
        for (int frame = 0; frame < 30; frame++) {
            // Watched frame by frame, so that both places belong to the same moment; over a longer
            // watch the last places could come from different frames.
            Watch(1);
            for (const Part& first : Seen(clips.at(pair[0])))
                for (const Part& second : Seen(clips.at(pair[1])))
                    if (first.part != second.part) closest = std::min(closest, (first.last - second.last).Length());
        }
        EXPECT_LT(closest, .5f * Cell::Size) << pair;
    }
}

TEST_F(BlastShowTest, ALevelLeftInTheMiddleOfABlastLeavesNothingToTheNext) {
    const Rows next{"12345", "34512"};
    // Eleven pairs, each left at five moments, from the first frames to the late ones when second
    // blasts may be under way.
    for (const char* pair : {"1B", "1H", "1P", "1S", "BB", "HV", "PB", "PP", "SB", "BS", "SS"})
        for (int frames : {5, 20, 40, 70, 110}) {
            SCOPED_TRACE(Engine::Format("{0} after {1} frames", pair, frames));
            Fire(pair, 0);
            Frames(frames);
            field->Clear();
            // Asked right after clearing, before a frame could tidy anything up.
            EXPECT_EQ(field->CountActivities(), 0);
            EXPECT_EQ(field->Spinners->CountFlying(), 0);
            EXPECT_EQ(Sun::NumActivated(), 0) << "no cocoon would grow any more";
            Play(next);
            Pass(.9f);  // explosions end behind the curtain
            Watch(20);
            for (const std::string& name : shown)
                EXPECT_TRUE(name.starts_with("cell_") || name.starts_with("m3_chip_")) << name;
            EXPECT_EQ(heard, Names());
            // Nothing in this layout matches, so it must still lie there as given; any change
            // would come from the blast before.
            EXPECT_EQ(Read(5, 2), next);
            ExpectQuiet();
        }
}

TEST_F(BlastShowTest, ABubbleBursts) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "SoapBubble"})", "");
    Blast(2, 1);
    Watch(10);
    for (const char* name : {"m3_soap_bubble_destroy", "m3_soap_bubble_particles"}) EXPECT_TRUE(shown.contains(name));
}

TEST_F(BlastShowTest, AChipThatCameThroughATeleportShrinksLikeOthers) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "TeleportIn", "Int1": 2})", "", {"1._"});
    Match(2, 0, 1);
    Watch(20);
    ASSERT_EQ(Seen("m3_chip_1_blink").size(), 1u);
    EXPECT_LT(Seen("m3_chip_1_blink")[0].smallest, .3f);
}

TEST_F(BlastShowTest, ChipsBurstInTheirColours) {
    // Once without a goal and once with colour 2 as the goal, since chips that count for a goal
    // must burst as well.
    for (const char* goal : {"", R"({"Item": "SimpleChip", "Color": 2, "Count": 9})"}) {
        Play({"12345"}, Engine::Format(R"("Steps": 9, "Tasks": [{0}])", goal));
        Settle();
        Blast({At(0, 0), At(1, 0), At(2, 0), At(3, 0), At(4, 0)});
        Watch(10);
        for (int color = 1; color <= 5; color++)
            EXPECT_TRUE(shown.contains("m3_chip_destroy_" + std::to_string(color))) << color << goal;
        EXPECT_FALSE(shown.contains("m3_chip_3_blink")) << "it is still there under its burst";
    }
}

TEST_F(BlastShowTest, MatchedChipsShrinkAndBurst) {
    // The swap brings the 1 of the upper row down into 21215, which becomes 21115: three in a row.
    SwapDown({"35134", "21215"});
    std::size_t shrunk = 0;
    for (const Part& chip : Seen("m3_chip_1_blink")) shrunk += chip.smallest < .3f;
    EXPECT_EQ(shrunk, 3u);
    EXPECT_TRUE(shown.contains("m3_chip_destroy_1"));
}

TEST_F(BlastShowTest, ChipsThatMakeABonusDrawTogetherIntoIt) {
    // The swap turns 11211 into 11111, and five in a row make a bonus in the cell that the swapped
    // chip entered.
    SwapDown({"25134", "11211"});
    EXPECT_EQ(Seen("m3_chip_1_match").size(), 5u);
    for (const Part& chip : Seen("m3_chip_1_match"))
        EXPECT_LT((chip.last - At(2, 1)->PosGlobal().XY()).Length(), .5f * Cell::Size);
}

TEST_F(BlastShowTest, ChipsOfAGoalFlyThereWhileTheirLightDrawsTogetherIntoABonus) {
    // The same five as in the test above, but now they are wanted by the goal: the chips go to the
    // panel, and lights take their place on the way into the bonus.
    SwapDown({"25134", "11211"}, R"({"Item": "SimpleChip", "Color": 1, "Count": 9})");
    EXPECT_TRUE(shown.contains("m3_bonus_born"));
    EXPECT_EQ(Seen("m3_into_bonus_1").size(), 5u);
    for (const Part& light : Seen("m3_into_bonus_1"))
        EXPECT_LT((light.last - At(2, 1)->PosGlobal().XY()).Length(), .5f * Cell::Size);
    EXPECT_EQ(Seen("m3_chip_1_fly").size(), 5u);
    for (const Part& chip : Seen("m3_chip_1_fly")) {
        EXPECT_LT((chip.last - field->Tasks->List[0]->GetGlobalPos().XY()).Length(), Cell::Size);
        EXPECT_EQ(chip.layer, Engine::SortingLayer::M3Panels) << "else it would fly under the panel";
        // They keep their size on the way, unlike matched chips, which shrink below 0.3.
        EXPECT_GT(chip.smallest, .7f);
    }
    EXPECT_TRUE(shown.contains("fx_glow")) << "where they land";
}

TEST_F(BlastShowTest, ANewBonusAppearsWithAFlashAndThenLiesLikeAnyOther) {
    // Bombs and spinners have a clip of their own for appearing; the other three show the one they
    // lie with from the start.
    for (const auto& [letter, clip] : {std::pair{'B', "m3_bomb_appear_anim"}, {'H', "m3_light_h_anim"},
             {'V', "m3_light_v_anim"}, {'P', "m3_spinner_appear_anim"}, {'S', "m3_sun_anim"}}) {
        SCOPED_TRACE(letter);
        Play({std::string("12") + letter + "34", "34512"});
        Settle();
        // Replaces the plain chip below the bonus that came with the board, so that the two can be
        // compared later.
        field->Items->Create<BonusChip>(TextBoard::TypeOf(letter))->Create(At(2, 1), true, 0, 0);
        const auto* picture = At(2, 1)->Chip->View->SceneObject->GetBelow<Engine::ClipRenderer>();
        Frame();
        const float frame = picture->GetFrame();
        Watch(10);
        EXPECT_NE(picture->GetFrame(), frame) << "it stands still";
        EXPECT_TRUE(shown.contains(clip));
        EXPECT_TRUE(shown.contains("m3_bomb_appear")) << "the flash";
        Settle();
        Pass(1);
        // Once the show is over, a bonus made in play must not differ from one that was there from
        // the beginning, in look, depth or place.
        const Chip &made = *At(2, 1)->Chip, &given = *At(2, 0)->Chip;
        EXPECT_EQ(Look(made), Look(given));
        EXPECT_EQ(made.View->Depth(), given.View->Depth());
        EXPECT_EQ(made.View->Pos(), At(2, 1)->Pos);
        // Starts the record anew, so sparks from the time of appearing don't count.
        Watch(10);
        EXPECT_FALSE(shown.contains("AppearParticles")) << "a spinner trails sparks only in flight";
    }
}
