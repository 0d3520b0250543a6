/*
 * Plays sounds and music through Game::Sounds and Game::Music and checks them in two ways: by what
 * the managers and the audio source report, or by how loud stretches of a recording are. Both
 * managers are set up on one scene object, Main, where the music tests look for the source. Tests
 * move time on with Pass, so the windows they measure follow from the sum of those steps.
 */
#include "core/GameTest.h"
#include "core/MusicManagerNative.h"
#include "core/SoundsManagerNative.h"
#include "engine/Files.h"
#include "engine/Recording.h"
#include "interface/effects/TmpCounterEffect.h"

using namespace Games;

namespace {

class SoundsTests : public GameTest {
protected:
    Recording recording;
    int changes = 0;

    void SetUp() override {
        GameTest::SetUp();
        auto* carrier = Engine::SceneObject::Create("Main");
        static_cast<SoundsManagerNative*>(Game::Sounds)->Init(carrier);
        static_cast<MusicManagerNative*>(Game::Music)->Init(carrier);
        Game::Sounds->Settings.Read(R"({"List": [
            {"Name": "popup_sound", "Volume": 0, "FadeMusicDuration": 0.5},
            {"Name": "click_sound"}, {"Name": "home_music", "Volume": 0.8},
            {"Name": "match3_music", "Volume": 1}]})");
        Game::Sounds->SetEnabled(true);
        Game::Music->SetEnabled(true);
        Pass(1);
        // Added last, so that the two SetEnabled calls above are not counted and changes starts
        // from 0 in a test.
        Game::Sounds->OnChangeListeners.Add([this] { changes++; });
    }
    void TearDown() override {
        recording.End();
        GameTest::TearDown();
    }
};

TEST_F(SoundsTests, TheSameSoundWaitsEightHundredthsOfASecond) {
    recording.Begin();
    auto heard = [](std::string_view name) {
        Game::Sounds->StopAll();
        Game::Sounds->Play(name);
        return Game::Sounds->IsPlaying(name);
    };
    EXPECT_TRUE(heard("pick_loot_sound"));
    EXPECT_TRUE(heard("panels_sound"));
    // Four frames of 1/60 s make .067 s, still under .08; the fifth makes .083, and the sound may
    // start again.
    Pass(4 / 60.f);
    EXPECT_FALSE(heard("pick_loot_sound"));
    Pass(1 / 60.f);
    EXPECT_TRUE(heard("pick_loot_sound"));
    EXPECT_FALSE(heard("no_such_sound"));
}

TEST_F(SoundsTests, OfAHushedPlaceOnlyFanfaresAreHeard) {
    auto heard = [](std::string_view name) {
        Game::Sounds->Play(name);
        return Game::Sounds->IsPlaying(name);
    };
    Game::Sounds->Hush("p");
    EXPECT_FALSE(heard("pick_loot_sound"));
    // This name begins with p as well, but of the three it alone has a FadeMusicDuration in SetUp.
    // Its volume of 0 does not matter: IsPlaying tells that a sound runs, not that it is loud.
    EXPECT_TRUE(heard("popup_sound"));
    EXPECT_TRUE(heard("click_sound"));
    Game::Sounds->Hush("");
    EXPECT_TRUE(heard("pick_loot_sound"));
}

TEST_F(SoundsTests, WhereOneSoundIsStoppedTheOthersGoOn) {
    for (const char* name : {"click_sound", "pick_loot_sound"}) Game::Sounds->Play(name);
    Game::Sounds->Stop("click_sound");
    EXPECT_FALSE(Game::Sounds->IsPlaying("click_sound"));
    EXPECT_TRUE(Game::Sounds->IsPlaying("pick_loot_sound"));
}

TEST_F(SoundsTests, NoTakeIsHeardTwiceRunning) {
    constexpr std::string_view name = "m3_box_destroy_sound";
    auto take = [name](std::size_t i) { return Engine::Format("{0}_{1}", name, i + 1); };
    // One counter for each shipped take. The first take is assumed; with one counter the loop asks
    // for take(1), the file ending in _2, and it stops at the first number that is absent.
    std::vector<int> heard(1);
    while (Engine::Files::HasShipped("sounds/" + take(heard.size()) + ".ogg")) heard.push_back(0);
    // last begins one past the final index, which no take can equal, so the first round passes the
    // comparison. Later rounds need at least two takes.
    for (std::size_t i = 0, last = heard.size(); i < 40; i++) {
        Game::Sounds->Play(name);
        EXPECT_TRUE(Game::Sounds->IsPlaying(name));
        std::size_t now = heard.size() - 1;
        while (now && !Game::Sounds->IsPlaying(take(now))) now--;
        EXPECT_NE(now, last);
        heard[last = now]++;
        Game::Sounds->Stop(name);
        EXPECT_FALSE(Game::Sounds->IsPlaying(name));
        // Longer than the .08 s that a sound waits before it may repeat.
        Pass(.1f);
    }
    for (int count : heard) EXPECT_GT(count, 2);
}

TEST_F(SoundsTests, APlayerNeverTakesAnothersSoundForItsOwn) {
    AudioSourcesPool pool;
    pool.Init(Engine::Scene::Find("Main"));
    AudioClipPlayer first(pool), second(pool);
    first.LoadAndPlay("click_sound", 1, false, 0);
    second.LoadAndPlay("click_sound", 1, false, 0);
    EXPECT_TRUE(first.Playing() && second.Playing());
    // Long enough for the clicks to end, so the second player may now get the source that the
    // first one used. The first must then neither report that sound as its own nor stop it.
    Pass(3);
    second.LoadAndPlay("click_sound", 1, false, 0);
    EXPECT_FALSE(first.Playing());
    first.Stop();
    EXPECT_TRUE(second.Playing());
}

TEST_F(SoundsTests, ABalanceIsSilentUntilWhatItWasGivenShows) {
    recording.Begin();
    TmpCounterEffect counter;
    counter.Follow(120);
    EXPECT_TRUE(Game::Sounds->IsPlaying(TmpCounterEffect::Sound));
    counter.Follow(0);  // hidden until it arrives
    EXPECT_FALSE(Game::Sounds->IsPlaying(TmpCounterEffect::Sound));
}

TEST_F(SoundsTests, TheSwitchSilencesAndIsSaved) {
    Game::Sounds->Play("pick_loot_sound");
    Game::Sounds->SetPause(true);
    EXPECT_FALSE(Game::Sounds->IsPlaying("pick_loot_sound"));
    EXPECT_EQ(changes, 1);
    Game::Sounds->ReadStates(Engine::Json());
    EXPECT_FALSE(Game::Sounds->Enabled());
    Game::Sounds->SetPause(true);
    EXPECT_EQ(changes, 2);
    Game::Sounds->Play("popup_sound");
    EXPECT_FALSE(Game::Sounds->IsPlaying("popup_sound"));
    // SetEnabled(false) has not been called in this test yet: the pause alone is saved as the
    // switch.
    EXPECT_EQ(Game::Sounds->GetStates()["enabled"].Dump(), "false");
    Game::Sounds->ReadStates(Engine::Json::Parse(R"({"enabled":true})"));
    EXPECT_TRUE(Game::Sounds->Enabled());
    Game::Sounds->Play("panels_sound");
    EXPECT_TRUE(Game::Sounds->IsPlaying("panels_sound"));
    Game::Sounds->SetEnabled(false);
    EXPECT_FALSE(Game::Sounds->IsPlaying("panels_sound"));
}

TEST_F(SoundsTests, TracksFadeIntoOneAnother) {
    Game::Music->Play("home_music");
    Pass(2);
    recording.Begin();
    Game::Music->Stop();
    Game::Music->Play("home_music");
    Pass(2);
    Game::Music->Play("match3_music");
    Pass(4);
    EXPECT_LT(Engine::Scene::Find("Main")->Get<Engine::AudioSource>()->GetPosition(), 4)
        << "the other one starts at its beginning";
    auto samples = recording.End();
    // In recorded seconds, home_music starts anew at 0, the change is asked for at 2 and the end
    // is at 6. From 1 to 2 the first fade is over, so that stretch is the measure for the others.
    float full = Loudness(samples, 1, 2);
    EXPECT_LT(Loudness(samples, 0, .1f), .1f * full);
    EXPECT_LT(Loudness(samples, 2.7f, 2.9f), .1f * full);  // one is gone, the other not yet there
    EXPECT_GT(Loudness(samples, 3.7f, 4.7f), .3f * full);
    EXPECT_LT(*std::ranges::max_element(samples), .99f);
    // A cut in the wave would show as a sharp bend. What the tracks have by themselves, before and
    // after the change, sets how much is allowed.
    EXPECT_LT(SharpestBend(samples, 2, 4), 2 * SharpestBend(samples, 1, 2) + SharpestBend(samples, 4, 5));
}

TEST_F(SoundsTests, ASoundCanAskForSilence) {
    recording.Begin();
    Game::Music->Play("home_music");
    Pass(2);
    // The sound's own volume is 0, so only music is measured. It asks at 2 s for a fade of .5,
    // which ends at about 2.5; one window closes before that and the other opens at 2.6.
    Game::Sounds->Play("popup_sound");
    Pass(1);
    auto samples = recording.End();
    float full = Loudness(samples, 1.5f, 2);
    EXPECT_LT(Loudness(samples, 2.2f, 2.32f), .02f * full);
    EXPECT_GT(Loudness(samples, 2.6f, 3), .5f * full);
}

TEST_F(SoundsTests, MusicSwitchedOffDuringAChangeStaysOff) {
    // The unary plus turns the lambdas into plain function pointers; without it their types would
    // differ and they could not share a list.
    for (auto silence : {+[] { Game::Music->SetEnabled(false); }, +[] { Game::Music->Pause(); },
             +[] { Game::Music->Stop(); }, +[] { Game::Music->SetPause(true); },
             +[] {  // also after a call
                 Game::Music->SetEnabled(false);
                 Game::Music->SetPause(true);
                 Game::Music->SetPause(false);
             }}) {
        Game::Music->SetEnabled(true);
        Game::Music->Play("home_music");
        Pass(1);
        Game::Music->Play("match3_music");
        Pass(.4f);
        recording.Begin();
        silence();
        Pass(2);
        EXPECT_LT(Loudness(recording.End(), .2f, 2), 1 / 32768.f);
    }
}

TEST_F(SoundsTests, ATrackBeginsWithItsOtherTakeAndGoesOnWithTheSame) {
    if (!Engine::Files::HasShipped("sounds/match3_music_2.ogg")) GTEST_SKIP() << "it has but one";
    auto begin = [&] {
        Game::Music->Stop();
        recording.Begin();
        Game::Music->Play("match3_music");
        Pass(2);
        return recording.End();
    };
    auto first = begin();
    // A pause must not move on to the next take. With two takes, A and B, the three calls give A,
    // B, A; a step made here would bring A again and fail the next check.
    Game::Music->SetPause(true);
    Game::Music->SetPause(false);
    EXPECT_NE(begin(), first);
    EXPECT_EQ(begin(), first);
}

TEST_F(SoundsTests, MusicComesBackWhereItWouldBe) {
    Game::Music->SetEnabled(false);
    Game::Music->Play("home_music");
    Pass(3);
    auto* source = Engine::Scene::Find("Main")->Get<Engine::AudioSource>();
    EXPECT_FALSE(source && source->IsPlaying()) << "switched off it stays silent on every screen";
    Game::Music->SetEnabled(true);
    source = Engine::Scene::Find("Main")->Get<Engine::AudioSource>();
    ASSERT_TRUE(source && source->IsPlaying());
    // The 3 s spent switched off count as played, so the track joins where it would have been and
    // fades in from volume 0.
    EXPECT_NEAR(source->GetPosition(), 3, .05f);
    EXPECT_EQ(source->GetVolume(), 0);
    Pass(1);
    EXPECT_FLOAT_EQ(source->GetVolume(), .4f) << "each track has its own";
    Game::Music->Play("home_music");
    Pass(1);
    EXPECT_FLOAT_EQ(source->GetVolume(), .4f) << "the same tune goes on";
    // 3 + 1 + 1: asking for the track that is already on does not restart it.
    EXPECT_NEAR(source->GetPosition(), 5, .05f);
    source->SetPosition(Engine::Sound::Find("home_music")->GetLength() - .5f);
    Pass(1);
    EXPECT_NEAR(source->GetPosition(), .5f, .05f) << "and begins again";
}

}  // namespace
