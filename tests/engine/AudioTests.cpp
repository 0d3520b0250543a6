#include "engine/Audio.h"
#include "engine/Recording.h"
#include "engine/SceneObject.h"
#include "engine/SoundReader.h"
#include "engine/Static.h"
#include <gtest/gtest.h>

using namespace Engine;

namespace {

constexpr float Frame = 1 / 60.f;

struct AudioTests : testing::Test {
    Recording recording;
    AudioSource* source = nullptr;
    const Sound* music = nullptr;
    const Sound* click = nullptr;

    void Begin(bool record) {
        if (record) recording.Begin();
        music = Sound::FromData("music", ReadFile("assets/sounds/home_music.ogg"));
        click = Sound::FromData("click", ReadFile("assets/sounds/click_sound.ogg"));
        ASSERT_TRUE(music && click);
        source = SceneObject::Create("Audio")->Add<AudioSource>();
    }
    void TearDown() override {
        StaticBase::ClearAll();
        Scene::Clear();
    }
    static void Pass(float seconds) {
        for (int i = int(std::lround(seconds / Frame)); i > 0; i--) Audio::Update(Frame);
    }
};

TEST_F(AudioTests, PositionsAdvanceWithoutADevice) {
    Begin(false);
    source->SetSound(click);
    source->Play();
    Pass(.1f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->GetPosition(), .1f, .001f);
    Pass(click->GetLength());
    EXPECT_FALSE(source->IsPlaying());

    source->SetLooping(true);
    source->Play();
    Pass(click->GetLength() + .1f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->GetPosition(), .1f, .02f);
    source->SetSound(music);
    EXPECT_FALSE(source->IsPlaying()) << "another sound ends the first";
    EXPECT_EQ(source->GetPosition(), 0) << "and begins at its start";
    source->Play();
    source->GetObject().SetActive(false);
    EXPECT_FALSE(source->IsPlaying()) << "what is switched off falls silent";
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTests, RecordsInGameTimeWithoutClicks) {
    auto record = [this](float volume) {
        Begin(true);
        source->SetSound(music);
        source->SetPosition(18.45f);  // in the middle of a tone; no other begins within half a second
        Pass(1);
        source->Play();
        Pass(.2f);
        source->SetVolume(volume);
        Pass(.15f);
        source->Stop();
        Pass(1);
        return recording.End();
    };
    const auto full = record(1), half = record(.5f);
    ASSERT_NEAR(float(half.size()) / 44100, 2.35f, .001f);
    EXPECT_LT(Loudness(half, 0, 1), 1 / 32768.f);
    EXPECT_GT(Loudness(half, 1.05f, 1.2f), .01f);
    EXPECT_NEAR(Loudness(half, 1.25f, 1.35f) / Loudness(full, 1.25f, 1.35f), .5f, .02f);
    EXPECT_LT(Loudness(half, 1.45f, 2.35f), 1 / 32768.f);
    EXPECT_LT(SharpestBend(half, 0, 2.35f), .01f) << "a click is more than twice as sharp";
}

TEST_F(AudioTests, FullVolumeIsTheFilesOwn) {
    Begin(true);
    std::string file = ReadFile("assets/sounds/click_sound.ogg");
    SoundReader reader(file);
    std::vector<std::int16_t> original(std::size_t(reader.GetLength()) * 2);
    reader.Read(original.data(), int(reader.GetLength()), false);
    source->SetSound(click);
    source->SetPosition(Frame);  // it had to be loaded, and is heard all the same
    source->Play();
    Pass(.3f);
    auto peak = [](const auto& samples) {
        float highest = 0;
        for (auto s : samples) highest = std::max(highest, std::abs(float(s)));
        return highest;
    };
    EXPECT_NEAR(peak(recording.End()), peak(original) / 32768, .02f);
}

TEST_F(AudioTests, WhatLoopsIsHeardBeyondItsEnd) {
    for (bool isLong : {true, false}) {
        Begin(true);
        const Sound* sound = isLong ? music : click;
        source->SetSound(sound);
        source->SetLooping(true);
        source->SetPosition(std::max(0.f, sound->GetLength() - .5f));
        source->Play();
        Pass(3);
        EXPECT_GT(Loudness(recording.End(), 1, 3), .001f) << isLong;
    }
}

TEST_F(AudioTests, MusicGoesOnAfterThePhoneHung) {
    Begin(true);
    source->SetSound(music);
    source->SetPosition(10);
    source->Play();
    Pass(.5f);
    Audio::Update(3);
    Pass(2);
    auto samples = recording.End();
    EXPECT_GT(Loudness(samples, 4.5f, 5.5f), .3f * Loudness(samples, .1f, .5f));
}

TEST_F(AudioTests, MusicThatIsPutNearItsEndEndsSoon) {
    Begin(true);
    source->SetSound(music);
    source->SetPosition(music->GetLength() - .5f);
    source->Play();
    Pass(2);
    EXPECT_LT(Loudness(recording.End(), 1, 2), 1 / 32768.f);
}

TEST_F(AudioTests, AWholeCascadeIsHeard) {
    auto play = [this](int count, float volume) {
        Begin(true);
        for (int i = 0; i < count; i++) {
            auto* one = source->GetObject().Add<AudioSource>();
            one->SetSound(click);
            one->SetVolume(volume);
            one->Play();
        }
        Pass(.2f);
        return recording.End();
    };
    const float one = Loudness(play(1, .02f), 0, .2f);
    EXPECT_NEAR(Loudness(play(30, .02f), 0, .2f) / one, 30, 3);
    auto clipped = [](float sample) { return std::abs(sample) > .9999f; };
    EXPECT_LT(std::ranges::count_if(play(30, 1), clipped), 50) << "it is made quieter, not distorted";
}

TEST_F(AudioTests, ASoundIsHeardHoweverManyCameBefore) {
    for (bool loops : {false, true}) {  // until it is stopped
        Begin(true);
        std::vector<AudioSource*> sources;
        for (int i = 0; i < 30; i++) sources.push_back(source->GetObject().Add<AudioSource>());
        for (int round = 0; round < 4; round++) {
            for (AudioSource* one : sources) {
                one->SetSound(click);
                one->SetLooping(loops);
                one->Play();
            }
            Pass(loops ? .1f : click->GetLength() + .1f);
            for (AudioSource* one : sources) one->Stop();
            Pass(.2f);
        }
        source->SetSound(click);
        source->Play();
        Pass(.2f);
        auto samples = recording.End();
        const float end = float(samples.size()) / 44100;
        EXPECT_GT(Loudness(samples, end - .2f, end), .001f) << loops;
    }
}

TEST_F(AudioTests, ASoundThatIsUnloadedFallsSilent) {
    Begin(true);
    source->SetSound(music);
    source->Play();
    Pass(.2f);
    Sound::Unload("music");
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    Pass(.2f);
    EXPECT_EQ(Sound::FromData("broken", "OggS, but no more"), nullptr);
}

}  // namespace
