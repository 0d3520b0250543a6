/*
 * Checks what is heard, and when, as items are hit, chips touched, moves made and goals reached.
 * Apart from the rake's, the tests play a board with sound switched on, cause an event, then ask
 * Heard for the names of the sounds. Where the moment matters, no frame runs between event and
 * question. Elsewhere HeardWithin gathers names over some seconds and keeps just those asked for,
 * so that other sounds of the board do not disturb.
 */
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "engine/Files.h"
#include "engine/Time.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/items/cocoons/FieldCocoons.h"
#include "match3/rules/FieldUserListener.h"
#include "match3/rules/Task.h"
#include "match3/rules/boosters/M3BoosterRakeView.h"

using namespace Games;

/// What a kind needs beside its place to stand on a board and be hit; color is that of the match that hits it.
struct Struck {
    ItemType type = ItemType::None;
    // Pasted into the item's JSON record after its Type, as bare pairs; empty when the kind needs
    // none.
    const char* keys = R"("Power": 2)";
    int color = 0;
    const char* task = "";
};

class HitSoundTest : public DrawnBoardTest {
protected:
    void SetUp() override {
        DrawnBoardTest::SetUp();
        Game::Sounds->SetEnabled(true);
    }
    /// Those of the sounds that start within that time from now on.
    std::set<std::string> HeardWithin(float seconds, const std::set<std::string>& sounds) {
        std::set<std::string> heard;
        // Asks before each frame, so a sound that started just before the call counts too. With
        // .01 seconds there is one look and then one frame.
        for (; seconds > 0; seconds -= 1 / 60.f, Frame())
            for (const std::string& name : Heard())
                if (sounds.contains(name)) heard.insert(name);
        return heard;
    }
};

TEST_F(HitSoundTest, EveryKindIsHeardOnTheFrameOfItsHit) {
    // Chips and bonuses are heard through the match or the blast that takes them, a nest when it goes after its
    // butterfly; a candy takes no hits.
    const std::vector<ItemType> silent{ItemType::SimpleChip, ItemType::Candy, ItemType::Spinner, ItemType::LightH,
        ItemType::LightV, ItemType::LightX, ItemType::Bomb, ItemType::Sun, ItemType::ButterflyGround};
    const std::vector<Struck> special{
        {ItemType::Carpets, R"("Power": 2, "Color": 1, "Int1": 2, "Int2": 2, "Ints1": [7])"},
        {ItemType::BoxColored, R"("Power": 2, "Color": 1)", 1},
        {ItemType::BoxSuper, R"("Power": 1)"},  // only its end is heard
        {ItemType::Caterpillar, R"("Power": 2, "Color": 1, "Int1": 3)"}, {ItemType::ShellBox, R"("Power": 5)"},
        {ItemType::MailBox, "", 0, R"({"Item": "Mail", "Count": 4})"},
        {ItemType::StoneDragon, R"("Power": 2, "Int1": 1)"}, {ItemType::MetalDragon, R"("Power": 2, "Int1": 1)"},
        {ItemType::Fireflies, R"("Power": 3, "Int1": 1, "Ints1": [1, 2])"},
        {ItemType::BeetGenerator, "", 0, R"({"Item": "SimpleChip", "Color": 5, "Count": 9})"},
        {ItemType::Butterfly, ""}, {ItemType::Snail, R"("Color": 1)"}};
    const auto shipped = Engine::Files::ListShipped("sounds", ".ogg");
    for (int i = 0; i < ItemTypesCount; i++) {
        const auto type = ItemType(i);
        // Sand and keys are struck along with what lies over them.
        const bool struck = ItemsSettings::Cans(type).HitSelf() || type == ItemType::Sand || type == ItemType::Key;
        if (!struck || std::ranges::find(silent, type) != silent.end()) continue;
        auto found = std::ranges::find_if(special, [type](const Struck& c) { return c.type == type; });
        const Struck how = found == special.end() ? Struck() : *found;
        // With empty keys the comma must go as well, or the record would not be valid JSON: that
        // of a Butterfly ends right after its Type.
        const std::string comma = *how.keys ? ", " : "";
        PlayWith(Engine::Format(R"({"I": 1, "J": 1, "Type": "{0}")", type) + comma + how.keys + "}", how.task,
            {"12345", "3__12", "1__45", "34512"});
        Pass(1);
        Item* item = field->Items->Any(type) ? *field->Items->Find(type).begin() : nullptr;
        // A missing item fails the test but not the loop, so one run names every kind that still
        // lacks its entry.
        if (!item) {
            ADD_FAILURE() << Engine::EnumName(type) << " isn't there: tell above what it needs to stand on a board";
            continue;
        }
        // Lock, hitting and Hit are done by hand and Heard is asked with no frame between, so a
        // sound that starts a frame late counts as none.
        item->CellHitting->Lock(CellLocks::Hitting);
        item->CellHitting->SetHitting(
            Hitting::Create(how.color ? HittingType::ByMatch : HittingType::ByBonus, how.color));
        item->Hit();
        const auto heard = Heard();
        // The slash before the name keeps it from matching just the tail of a longer file name.
        for (const std::string& name : heard)
            EXPECT_TRUE(std::ranges::any_of(
                shipped, [&](const std::string& file) { return file.ends_with("/" + name + ".ogg"); }))
                << name << " is no file";
        EXPECT_FALSE(heard.empty()) << Engine::EnumName(type) << " is mute";
    }
}

TEST_F(HitSoundTest, WhatComesOfAHitIsHeardToo) {
    struct Case {
        const char *items, *sound;
        std::vector<std::pair<int, int>> hits;
    };
    // The third row leaves a gap at (1, 2), where the item stands. The altar takes eight blasts
    // before its burst is listened for; the loach is blasted beside its cell first and then on it.
    for (const Case& c :
        {Case{R"({"I": 1, "J": 2, "Type": "Altar"})", "m3_altar_burst_sound", std::vector(8, std::pair(1, 2))},
            {R"({"I": 1, "J": 2, "Type": "ButterflyGround"})", "click_sound", {{1, 2}}},
            {R"({"I": 1, "J": 2, "Type": "Candy"}, {"I": 1, "J": 2, "Type": "Web"}, {"I": 1, "J": 2, "Type": "Receiver"})",
                "m3_candy_destroy_sound", {{1, 2}}},
            {R"({"I": 1, "J": 2, "Type": "Lump", "Power": 3})", "m3_lump_stone_create_sound", {{1, 2}}},
            {R"({"I": 1, "J": 2, "Type": "Loach"})", "m3_loach_grow_sound", {{0, 2}, {1, 2}}}}) {
        PlayWith(c.items, "", {"12345", "34512", "1__45", "3__12"});
        Pass(1);
        for (auto [col, row] : c.hits) Blast(col, row);
        EXPECT_FALSE(HeardWithin(2, {c.sound}).empty()) << c.sound;
    }
    PlayWith(R"({"I": 1, "J": 1, "Type": "Cocoon"})", "");
    field->Cocoons->OnStep();
    EXPECT_FALSE(HeardWithin(2, {"m3_coccoon_create_sound"}).empty()) << "a new cocoon";
    PlayWith(R"({"I": 2, "J": 0, "Type": "Carpets", "Color": 1, "Power": 5, "Int1": 1, "Int2": 1, "Ints1": [7]})", "");
    const auto chips = field->Items->Find(ItemType::SimpleChip);
    Blast({(*std::ranges::find(chips, 1, &Item::Color))->Cell});
    EXPECT_FALSE(HeardWithin(2, {"m3_water_hit_sound"}).empty()) << "a chip that flies into a pool of its colour";
}

TEST_F(HitSoundTest, AChipAnswersTheFingerOnTheFrameOfTheTouch) {
    Play({"12345", "34512"});
    Settle();
    Pass(1);
    const Cell* cell = At(2, 1);
    auto width = [&] { return cell->Chip->View->SceneTransform->GetLocalScale().x; };
    // The listener is called directly and no frame follows, so swelling and sound must both come
    // from within the call.
    Game::Mouse->OnMouseDownListeners(FingerOn(cell));
    EXPECT_GT(width(), 1.05f);
    EXPECT_EQ(Heard(), std::set<std::string>{"m3_chip_touch_sound"});
    Pass(1);
    EXPECT_GT(width(), 1.05f) << "as long as it is held";
    Game::Mouse->OnMouseUpListeners(FingerOn(cell));
    Pass(.3f);
    EXPECT_EQ(width(), 1);
    EXPECT_EQ(cell->Chip->View->Pos(), cell->Pos);
    // The chip at (2, 1) stays chosen after the finger is lifted, so touching its neighbour tries
    // a swap. Row 34512 would become 34152, which matches nothing, hence the failing sound on top
    // of the touch.
    Game::Mouse->OnMouseDownListeners(FingerOn(At(3, 1)));
    EXPECT_EQ(Heard(), (std::set<std::string>{"m3_chip_touch_sound", "m3_swap_fail_sound"}))
        << "so does the second, which changes places with it";
}

TEST_F(HitSoundTest, AMoveTellsWhatItMakes) {
    const std::set<std::string> sounds{"m3_swap_fail_sound", "m3_bonus_create_by_union_sound",
        "m3_bonus_light_create_sound", "m3_bonus_bomb_create_sound", "m3_bonus_sun_create_sound"};
    struct Case {
        Rows board;
        int from[2], to[2];
        std::set<std::string> heard;
    };
    // In the fourth board a 1 from below fills 1211 to four, which makes a light. In the fifth,
    // 1211 becomes 2111 while column 1 becomes 1, 1, 1, so two lines cross and make a bomb. The
    // plain three of the first must give none of the listed sounds.
    for (const Case& c : std::vector<Case>{{{"1211", "3433"}, {0, 0}, {1, 0}, {}},
             {{"1211", "3433"}, {0, 0}, {0, 1}, {"m3_swap_fail_sound"}},
             {{"HV11", "3433"}, {0, 0}, {1, 0}, {"m3_bonus_create_by_union_sound"}},
             {{"1211", "3133"}, {1, 1}, {1, 0}, {"m3_bonus_light_create_sound"}},
             {{"1211", "3143", "4134"}, {0, 0}, {1, 0}, {"m3_bonus_bomb_create_sound"}},
             {{"11211", "33133"}, {2, 0}, {2, 1}, {"m3_bonus_sun_create_sound"}}}) {
        Play(c.board);
        Settle();
        Pass(1);
        field->UserListener->TrySwap(At(c.from[0], c.from[1]), At(c.to[0], c.to[1]));
        EXPECT_EQ(HeardWithin(2, sounds), c.heard) << testing::PrintToString(c.board);
    }
}

TEST_F(HitSoundTest, EachWaveOfACascadeSoundsHigherUpToTheEighth) {
    // The emitters give only colour 1, so after the swap clears 111 over 222 each refill matches
    // again and the cascade goes on by itself.
    Play({"121", "212"}, R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1]}],
        "Items": [{"Type": "Emitter"}, {"I": 1, "Type": "Emitter"}, {"I": 2, "Type": "Emitter"}]})");
    Settle();
    EXPECT_TRUE(SwapsByFinger(*field, At(1, 0), At(1, 1)));
    std::vector<std::string> heard;
    for (int frame = 0; frame < 1200; frame++) {
        Frame();
        // Names are kept at their first hearing and in that order, so a wave that repeats a name
        // adds nothing.
        for (const std::string& name : Heard())
            if ((name.starts_with("m3_match_") || name.starts_with("m3_cascade_")) &&
                std::ranges::find(heard, name) == heard.end())
                heard.push_back(name);
    }
    // These three are pitched C, E and G.
    EXPECT_EQ(heard,
        (std::vector<std::string>{"m3_match_3_sound", "m3_match_1_sound", "m3_match_2_sound", "m3_cascade_4_sound",
            "m3_cascade_5_sound", "m3_cascade_6_sound", "m3_cascade_7_sound", "m3_cascade_8_sound"}));
}

TEST_F(HitSoundTest, AMoveSoundsAsLowAsTheFirstWhateverCascadeCameBefore) {
    std::string emitters = R"({"Type": "Emitter"})";
    for (int col = 1; col < 6; col++) emitters += Engine::Format(R"(, {"I": {0}, "Type": "Emitter"})", col);
    Play({"123412", "341234", "123412", "341234"},
        R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4]}], "Items": [)" + emitters + "]}");
    Settle();
    Blast(0, 0);
    Settle();
    ASSERT_TRUE(field->Hints->Current().Active());
    EXPECT_TRUE(SwapsByFinger(*field));
    std::set<std::string> first;
    // Each turn looks once and runs one frame, and the loop ends at the first sound, so later
    // waves cannot add theirs to the set.
    for (int frames = 0; frames < 120 && first.empty(); frames++)
        first = HeardWithin(.01f, {"m3_match_1_sound", "m3_match_2_sound", "m3_match_3_sound"});
    EXPECT_EQ(first, std::set<std::string>{"m3_match_3_sound"});
}

TEST_F(HitSoundTest, OfAColumnThatComesDownOneChipIsHeard) {
    // One chip falls alone, two fall together, and one falls onto a chip that stays. Frames with
    // the sound are counted, so two chips heard at different moments would give 2.
    for (const Rows& board : std::vector<Rows>{{"1", "_", "_"}, {"1", "_", "_", "2", "_"}, {"1", "_", "_", "2"}}) {
        Play(board);
        int heard = 0;
        for (int frame = 0; frame < 60; frame++) {
            Frame();
            heard += Heard().contains("m3_chip_land_sound");
        }
        EXPECT_EQ(heard, 1) << testing::PrintToString(board);
    }
}

TEST_F(HitSoundTest, AGoalChimesWhenTheLastChipLandsAndTheLastGoalRings) {
    const std::set<std::string> sounds{"pick_loot_sound", "m3_last_goal_sound"};
    Play({"12345", "34512"}, R"("Steps": 9, "Tasks": [
        {"Item": "SimpleChip", "Color": 1, "Count": 2}, {"Item": "SimpleChip", "Color": 2, "Count": 2}])");
    for (Task* goal : field->Tasks->List) {
        // Of two chips, the first is counted and lands, the second is only counted. The goal then
        // stands at 0 with one chip in flight, and must stay silent until StopCollectingEffect
        // lands it.
        goal->StopCollectingEffect(goal->DecCountWithEffect());
        const int second = goal->DecCountWithEffect();
        EXPECT_EQ(HeardWithin(1, sounds), std::set<std::string>());
        goal->StopCollectingEffect(second);
        // The goals are finished in list order, so the one at the back completes the set and rings
        // instead of chiming.
        const bool last = goal == field->Tasks->List.back();
        EXPECT_EQ(HeardWithin(1, sounds), std::set<std::string>{last ? "m3_last_goal_sound" : "pick_loot_sound"});
    }
}

TEST_F(HitSoundTest, ARakeIsHeardWhenItStrikes) {
    // The delay of the sound and that of the view's stroke are two separate constants, which may
    // drift apart by two frames at most.
    EXPECT_NEAR(field->Settings.RakeSoundDelay, M3BoosterRakeView::HitDelay, 1 / 30.f);
}
