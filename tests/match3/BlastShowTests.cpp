#include "core/SoundsManager.h"
#include "engine/Particles.h"
#include "match3/DrawnBoardTest.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

/// What a player sees and hears of blasts and matches.
class BlastShowTest : public DrawnBoardTest {
protected:
    using Names = std::set<std::string>;
    /// A picture, clip or emitter on the board over all frames in which it had that name.
    struct Part {
        Engine::Vec2 first, last;
        float smallest = 1, width = 0, turn = 0, turned = 0;
        int order = 0, since = 0;  // the frame in which it came
        Engine::SortingLayer layer{};
    };
    Names shown, heard;  // pictures, clips and particles; sounds
    std::map<std::pair<std::string, const Engine::Renderer*>, Part> parts;
    float shaken = 0;

    void SetUp() override {
        DrawnBoardTest::SetUp();
        Game::Sounds->SetEnabled(true);
    }
    void Note(const Engine::Renderer& part) {
        std::string name;
        auto* system = dynamic_cast<const Engine::ParticleSystem*>(&part);
        if (system && system->CountLiving()) name = part.GetObject().GetName();
        else if (system || !part.IsEnabled() || part.GetBounds().width <= 0 || part.GetAlpha() <= 0) return;
        if (auto* clip = dynamic_cast<const Engine::ClipRenderer*>(&part)) name = clip->GetClip()->GetName();
        if (auto* picture = dynamic_cast<const Engine::SpriteRenderer*>(&part)) name = picture->GetSprite()->name;
        shown.insert(name);
        const Engine::Vec2 place = part.GetTransform().GetPosition().XY();
        auto [found, isNew] = parts.try_emplace({name, &part}, Part{place});
        Part& seen = found->second;
        if (isNew) seen.since = Engine::Time::FrameNumber();
        seen.last = place;
        seen.smallest = std::min(seen.smallest, part.GetTransform().GetWorldScale().x);
        seen.width = std::max(seen.width, part.GetBounds().width);
        const float turn = part.GetTransform().GetWorldRotation();
        if (seen.width) seen.turned += std::abs(std::remainder(turn - seen.turn, 360.f));
        seen.turn = turn;
        seen.order = part.GetOrder();
        seen.layer = part.GetLayer();
    }
    void Watch(int frames) {
        shown.clear(), heard.clear(), parts.clear(), shaken = 0;
        const Engine::Vec3 place = field->View->SceneTransform->GetPosition();
        for (int frame = 0; frame < frames; frame++) {
            field->View->SceneObject->Each<Engine::Renderer>([this](const auto& part) { Note(part); }, false);
            for (const auto& [name, time] : Game::Sounds->StartTimes())
                if (time == Engine::Time::Frame()) heard.insert(name);
            shaken = std::max(shaken, (field->View->SceneTransform->GetPosition() - place).XY().Length());
            Frame();
        }
    }
    std::vector<Part> Seen(std::string_view name) const {
        std::vector<Part> found;
        for (const auto& [key, part] : parts)
            if (key.first == name) found.push_back(part);
        return found;
    }
    /// Fires the second one; a bonus in the first place unites with it.
    void Fire(const std::string& pair, int frames = 240) {
        Play({pair + "1212", "x43143"});
        Settle();
        if (pair[0] == '1') field->UserListener->HitCellByDoubleClick(At(1, 0));
        else field->UserListener->TrySwap(At(0, 0), At(1, 0));
        Watch(frames);
    }
};

TEST_F(BlastShowTest, EachBlastIsSeenHeardAndShakesTheBoard) {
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
        if (c.pair != std::string("SS")) EXPECT_GT(shaken, .02f) << c.pair;
    }
}

TEST_F(BlastShowTest, TwoBombsMakeALargerExplosionThanOne) {
    float widths[2]{};
    for (const char* pair : {"1B", "BB", "1B"}) {
        Fire(pair);
        ASSERT_EQ(Seen("m3_explosion_5").size(), 1u);
        widths[pair[0] == 'B'] = Seen("m3_explosion_5")[0].width;
        if (widths[1]) EXPECT_GT(widths[1], 1.3f * widths[0]);
    }
}

TEST_F(BlastShowTest, AChipNearABlastRecoilsAndComesBack) {
    for (const auto& [pair, col] : {std::pair{"1B", 4}, {"1H", 2}, {"1P", 2}}) {
        Fire(pair, 0);
        const Cell* cell = At(col, 1);
        const Engine::Transform* chip = cell->Chip->View->SceneTransform;
        float farthest = 0;
        for (int frame = 0; frame < 40; frame++) {
            Frame();
            farthest = std::max(farthest, (chip->GetLocalPosition() - cell->Pos).XY().Length());
        }
        EXPECT_GT(farthest, .02f) << pair;
        Settle();
        Pass(1);
        EXPECT_EQ(chip->GetLocalPosition(), cell->Pos) << pair;
    }
}

TEST_F(BlastShowTest, TheBombsThatASunMakesExplodeOneAfterAnother) {
    Fire("SB");
    std::set<int> starts;
    for (const Part& explosion : Seen("m3_explosion_1")) starts.insert(explosion.since);
    EXPECT_GE(starts.size(), 3u);
}

TEST_F(BlastShowTest, AWorkingSunTurnsAndTwoOfThemFlyToTheMiddle) {
    for (const char* pair : {"1S", "SS"}) {
        Fire(pair);
        const std::vector<Part> wheels = Seen("bonus_sun_working");
        ASSERT_EQ(wheels.size(), 1u) << pair;
        EXPECT_GT(wheels[0].turned, 90) << pair;
        EXPECT_EQ(wheels[0].last.Length() < Cell::Size, pair[0] == 'S');
        EXPECT_FALSE(pair[0] == '1' && shown.contains("m3_sun_anim")) << "it looks different while it works";
    }
}

TEST_F(BlastShowTest, BeamsRunFromTheLightToBothEndsOfItsLine) {
    for (const auto& [pair, across, along] : {std::tuple{"1H", 2, 0}, {"1V", 0, 2}, {"HV", 2, 2}}) {
        Fire(pair);
        int horizontal = 0, vertical = 0;
        Engine::Vec2 sum;
        for (const Part& beam : Seen("m3_light_beam")) {
            const Engine::Vec2 way = beam.last - beam.first;
            EXPECT_GT(way.Length(), 10 * Cell::Size) << pair;
            (std::abs(way.x) > std::abs(way.y) ? horizontal : vertical)++;
            sum = sum + way;
            const float heading = std::atan2(way.y, way.x) * 180 / 3.14159265f;
            EXPECT_NEAR(std::remainder(beam.turn - heading + 90, 360.f), 0, 1) << pair << ": it looks where it flies";
        }
        EXPECT_EQ(std::pair(horizontal, vertical), std::pair(across, along)) << pair;
        for (const char* rest : {"m3_light_h_anim", "m3_light_v_anim"})
            EXPECT_FALSE(pair[0] == '1' && shown.contains(rest)) << "the light itself has gone";
        EXPECT_LT(sum.Length(), Cell::Size) << pair << ": as many there as here";
    }
}

TEST_F(BlastShowTest, ASpinnerAndWhatItCarriesFlyTogetherInSight) {
    for (const auto& [pair, rider] : {std::pair{"PB", "m3_bomb_idle_anim"}, {"PH", "m3_light_h_anim"},
             {"PV", "m3_light_v_anim"}, {"BP", "m3_bomb_idle_anim"}}) {
        Play({std::string(pair) + "1212", "34314343", "12121212", "34343434", "12121212", "3434343x"});
        Settle();
        field->UserListener->TrySwap(At(0, 0), At(1, 0));
        Watch(60);  // it flies
        for (const char* flying : {"m3_spinner_fly_anim", rider}) {
            ASSERT_EQ(Seen(flying).size(), 1u) << pair << " " << flying;
            EXPECT_GT((Seen(flying)[0].last - Seen(flying)[0].first).Length(), 3 * Cell::Size) << pair << " " << flying;
        }
        EXPECT_LT((Seen("m3_spinner_fly_anim")[0].last - Seen(rider)[0].last).Length(), 2 * Cell::Size) << pair;
        EXPECT_TRUE(shown.contains("bonus_spinner")) << "with a shadow";
        EXPECT_GT(Seen("m3_spinner_fly_anim")[0].order, Seen("m3_chip_1_blink")[0].order) << "over the chips";
        Settle();
        Watch(1);
        for (const char* name : {"m3_spinner_fly_anim", rider, "bonus_spinner"})
            EXPECT_FALSE(shown.contains(name)) << pair << " leaves " << name;
    }
    Fire("PP");
    EXPECT_FALSE(shown.contains("bonus_spinner")) << "two carry nothing";
}

TEST_F(BlastShowTest, UnitedBonusesDrawTogether) {
    const std::map<char, const char*> clips{{'B', "m3_bomb_idle_anim"}, {'H', "m3_light_h_anim"},
        {'V', "m3_light_v_anim"}, {'P', "m3_spinner_rest_anim"}, {'S', "bonus_sun_working"}};
    for (const std::string pair : {"BB", "HV", "HB", "BV", "SS", "SB", "HS", "PB", "HP"}) {
        Fire(pair, 11);
        const std::vector<Part> first = Seen(clips.at(pair[0])), second = Seen(clips.at(pair[1]));
        ASSERT_FALSE(first.empty() || second.empty()) << pair;
        EXPECT_LT((first.front().last - second.back().last).Length(), .5f * Cell::Size) << pair;
    }
}

TEST_F(BlastShowTest, NothingOfABlastIsSeenOrHeardInTheNextLevel) {
    for (const char* pair : {"1B", "1H", "1P", "1S", "BB", "HV", "PB", "PP", "SB", "SS"})
        for (int frames = 5; frames < 150; frames += 16) {
            Fire(pair, frames);
            Play({"12345", "34512"});
            Pass(.9f);  // explosions end behind the curtain
            Watch(20);
            for (const std::string& name : shown)
                EXPECT_TRUE(name.starts_with("cell_") || name.starts_with("m3_chip_")) << pair << frames << " " << name;
            EXPECT_EQ(heard, Names()) << pair << frames;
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

TEST_F(BlastShowTest, MatchedChipsShrinkOrDrawTogetherIntoTheirBonusOrFlyToTheirGoal) {
    auto match = [this](const Rows& rows, const std::string& goal) {
        Play(rows, Engine::Format(R"("Steps": 9, "Tasks": [{0}])", goal));
        Settle();
        field->UserListener->TrySwap(At(2, 0), At(2, 1));
        Watch(90);
    };
    match({"35134", "21215"}, "");
    std::size_t shrunk = 0;
    for (const Part& chip : Seen("m3_chip_1_blink")) shrunk += chip.smallest < .3f;
    EXPECT_EQ(shrunk, 3u);
    EXPECT_TRUE(shown.contains("m3_chip_destroy_1"));

    match({"25134", "11211"}, "");
    const Engine::Vec2 bonus = At(2, 1)->PosGlobal().XY();
    EXPECT_EQ(Seen("m3_chip_1_match").size(), 5u);
    for (const Part& chip : Seen("m3_chip_1_match")) EXPECT_LT((chip.last - bonus).Length(), .5f * Cell::Size);

    const std::string goal = R"({"Item": "SimpleChip", "Color": 1, "Count": 9})";
    match({"25134", "11211"}, goal);
    EXPECT_TRUE(shown.contains("m3_bonus_born"));
    EXPECT_EQ(Seen("m3_into_bonus_1").size(), 5u);
    for (const Part& light : Seen("m3_into_bonus_1")) EXPECT_LT((light.last - bonus).Length(), .5f * Cell::Size);
    EXPECT_EQ(Seen("m3_chip_1_fly").size(), 5u);
    for (const Part& chip : Seen("m3_chip_1_fly")) {
        EXPECT_LT((chip.last - field->Tasks->List[0]->GetGlobalPos().XY()).Length(), Cell::Size);
        EXPECT_EQ(chip.layer, Engine::SortingLayer::M3Panels) << "else it would fly under the panel";
        EXPECT_GT(chip.smallest, .7f);
    }
    EXPECT_TRUE(shown.contains("fx_glow"));
}

TEST_F(BlastShowTest, ANewBonusAppearsWithAFlashAndThenLiesLikeAnyOther) {
    for (const auto& [letter, clip] : {std::pair{'B', "m3_bomb_appear_anim"}, {'H', "m3_light_h_anim"},
             {'V', "m3_light_v_anim"}, {'P', "m3_spinner_appear_anim"}, {'S', "m3_sun_anim"}}) {
        Play({std::string("12") + letter + "34", "34512"});
        Settle();
        field->Items->Create<BonusChip>(TextBoard::TypeOf(letter))->Create(At(2, 1), true, 0, 0);
        Frame();
        const auto* picture = At(2, 1)->Chip->View->SceneObject->GetBelow<Engine::ClipRenderer>();
        const float frame = picture->GetFrame();
        EXPECT_EQ(picture->GetClip()->GetName(), clip);
        Watch(10);
        EXPECT_NE(picture->GetFrame(), frame) << letter;
        EXPECT_TRUE(shown.contains("m3_bomb_appear")) << letter;
        Settle();
        Pass(1);
        const M3View &made = *At(2, 1)->Chip->View, &given = *At(2, 0)->Chip->View;
        EXPECT_EQ(made.Depth(), given.Depth()) << letter;
        EXPECT_EQ(Look(*At(2, 1)->Chip), Look(*At(2, 0)->Chip)) << letter;
        EXPECT_EQ(made.Pos(), At(2, 1)->Pos) << letter;
        Watch(10);
        EXPECT_FALSE(shown.contains("AppearParticles")) << "a spinner trails sparks only in flight";
    }
}
