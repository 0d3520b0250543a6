#include "engine/Audio.h"
#include "engine/SceneObject.h"
#include "engine/SoundReader.h"
#include "engine/Static.h"
#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

using namespace Engine;

namespace {

constexpr float Frame = 1 / 60.f;

std::string ReadFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

struct AudioTests : testing::Test {
    std::string recording = testing::TempDir() + "audio_test.wav";
    AudioSource* source = nullptr;
    const Sound* music = nullptr;  // calm, so that a click would stand out
    const Sound* click = nullptr;

    void Begin(bool record)
    {
        if (record) Audio::Open(false, recording);
        music = Sound::FromData("music", ReadFile("assets/sounds/home_music.ogg"));
        click = Sound::FromData("click", ReadFile("assets/sounds/click_sound.ogg"));
        ASSERT_TRUE(music && click);
        source = SceneObject::Create("Audio")->Add<AudioSource>();
    }
    void TearDown() override
    {
        Audio::Close();
        StaticBase::ClearAll();
        Scene::Clear();
        std::filesystem::remove(recording);
    }
    static void Pass(float seconds)
    {
        for (int i = static_cast<int>(std::lround(seconds / Frame)); i > 0; i--) Audio::Update(Frame);
    }
    // Left samples, -1 … 1.
    std::vector<float> Recorded()
    {
        Audio::Close();
        std::string wave = ReadFile(recording);
        std::vector<float> samples;
        for (std::size_t at = 44; at + 4 <= wave.size(); at += 4)
            samples.push_back(static_cast<float>(*reinterpret_cast<const std::int16_t*>(&wave[at])) / 32768);
        return samples;
    }
    static float Loudness(const std::vector<float>& samples, float from, float to)
    {
        double sum = 0;
        auto first = static_cast<std::size_t>(from * 44100), last = std::min(samples.size(), static_cast<std::size_t>(to * 44100));
        for (std::size_t i = first; i < last; i++) sum += samples[i] * samples[i];
        return static_cast<float>(std::sqrt(sum / static_cast<double>(last - first)));
    }
    // The sharpest bend between neighbouring samples: a click is one.
    static float SharpestBend(const std::vector<float>& samples, float from, float to)
    {
        float sharpest = 0;
        for (auto i = static_cast<std::size_t>(from * 44100) + 2; i < static_cast<std::size_t>(to * 44100); i++)
            sharpest = std::max(sharpest, std::abs(samples[i] - 2 * samples[i - 1] + samples[i - 2]));
        return sharpest;
    }
};

TEST_F(AudioTests, PositionsAdvanceWithoutADevice)
{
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
}

TEST_F(AudioTests, RecordsInGameTimeWithoutClicks)
{
    Begin(true);
    source->SetSound(music);
    source->SetLooping(true);
    source->SetPosition(10);  // in the middle of a tone
    source->Play();
    Pass(1);
    source->SetVolume(.2f);
    Pass(1);
    source->Stop();
    Pass(1);
    auto samples = Recorded();
    ASSERT_NEAR(static_cast<float>(samples.size()) / 44100, 3, .001f);
    EXPECT_GT(Loudness(samples, .1f, 1), 4 * Loudness(samples, 1.1f, 2) * .8f);
    EXPECT_GT(Loudness(samples, 1.1f, 2), .001f);
    EXPECT_LT(Loudness(samples, 2.1f, 3), 1 / 32768.f);
    float calm = SharpestBend(samples, .2f, .9f);
    for (float change : {0.f, 1.f, 2.f}) EXPECT_LT(SharpestBend(samples, change, change + .1f), 1.5f * calm) << "at " << change;
}

TEST_F(AudioTests, FullVolumeIsTheFilesOwn)
{
    Begin(true);
    std::string file = ReadFile("assets/sounds/click_sound.ogg");
    SoundReader reader(file);
    std::vector<std::int16_t> original(static_cast<std::size_t>(reader.GetLength()) * 2);
    reader.Read(original.data(), static_cast<int>(reader.GetLength()), false);
    source->SetSound(click);
    source->Play();
    Pass(.3f);
    auto peak = [](const auto& samples) {
        float highest = 0;
        for (auto s : samples) highest = std::max(highest, std::abs(static_cast<float>(s)));
        return highest;
    };
    EXPECT_NEAR(peak(Recorded()), peak(original) / 32768, .02f);
}

TEST_F(AudioTests, ASoundThatIsUnloadedFallsSilent)
{
    Begin(true);
    source->SetSound(music);
    source->Play();
    Pass(.2f);
    Sound::Unload("music");
    EXPECT_FALSE(source->IsPlaying());
    Pass(.2f);
    EXPECT_EQ(Sound::FromData("broken", "OggS, but no more"), nullptr);
}

}  // namespace
