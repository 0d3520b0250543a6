// Makes every sound and the music of the game, and measures them.
//   soundmaker FOLDER [NAME…]      writes NAME.ogg, or all of them, into FOLDER
//   soundmaker --report FOLDER     measures the files as a player hears them; fails when one has a fault

#include "Band.h"
#include "Loudness.h"
#include "OggFile.h"
#include "Take.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <exception>
#include <functional>
#include <set>
#include <string>

using namespace Soundmaker;

namespace {

constexpr double EffectQuality = 0.5, MusicQuality = 0.5;

void Make(const std::filesystem::path& folder, const std::set<std::string, std::less<>>& names) {
    auto wanted = [&](std::string_view name) { return names.empty() || names.contains(name); };
    auto file = [&](std::string_view name) { return folder / (std::string(name) + ".ogg"); };
    std::filesystem::create_directories(folder);
    for (const auto* effects : {&InterfaceEffects, &MatchEffects, &ObstacleEffects})
        for (const Effect& effect : *effects)
            if (wanted(effect.name)) WriteOgg(file(effect.name), Produce(effect), EffectQuality);
    if (wanted("match3_music")) WriteOgg(file("match3_music"), PlayLevelMusic(), MusicQuality);
    if (wanted("home_music")) WriteOgg(file("home_music"), PlayHomeMusic(), MusicQuality);
}

/// The jump from the last sample back to the first, against the jumps that the sound makes anyway.
double SeamJump(const Wave& wave) {
    const double seam = std::abs(wave.front() - wave.back());
    double usual = 1e-6;
    for (size_t i = 1; i < 2000; ++i)
        usual = std::max<double>(
            {usual, std::abs(wave[i] - wave[i - 1]), std::abs(wave[wave.size() - i] - wave[wave.size() - i - 1])});
    return seam / usual;
}

/// Prints one line and tells whether the file is sound.
bool Measure(const std::filesystem::path& file) {
    const std::vector<Wave> channels = ReadOgg(file);
    const Wave& first = channels[0];
    const bool music = file.stem().string().ends_with("_music");
    double peak = 0, offset = 0, power = 0, jump = 0;
    for (const Wave& channel : channels) {
        double sum = 0;
        for (float sample : channel) {
            sum += sample;
            power += sample * sample;
        }
        peak = std::max(peak, Peak(channel));
        offset = std::max(offset, std::abs(sum / static_cast<double>(channel.size())));
        if (music) jump = std::max(jump, SeamJump(channel));
    }
    const double rms = std::sqrt(power / static_cast<double>(first.size() * channels.size()));
    const size_t loudest = static_cast<size_t>(std::max_element(first.begin(), first.end(), [](float a, float b) {
        return std::abs(a) < std::abs(b);
    }) - first.begin());

    std::string faults;
    if (ToDecibels(peak) > -1) faults += " CLIPS";
    if (offset > 0.001) faults += " OFFSET";
    if (music && jump > 1) faults += " SEAM";
    if (!music && (std::abs(first.front()) > 0.004 || std::abs(first.back()) > 0.004)) faults += " CLICK";

    std::printf("%-38s %6.2f s %6.1f KB  peak %6.1f  rms %6.1f  loud %6.1f  offset %7.5f  ", file.stem().c_str(),
        static_cast<double>(first.size()) / SampleRate, static_cast<double>(std::filesystem::file_size(file)) / 1024,
        ToDecibels(peak), ToDecibels(rms), Loudness(channels, music ? 0 : 0.1), offset);
    if (music) std::printf("seam %.2f of a usual step", jump);
    else
        std::printf("ends %.4f %.4f  loudest at %4.0f ms", first.front(), first.back(),
            1000 * static_cast<double>(loudest) / SampleRate);
    std::printf("%s\n", faults.c_str());
    return faults.empty();
}

int Report(const std::filesystem::path& folder) {
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".ogg") files.insert(entry.path());
    int faulty = 0;
    for (const auto& file : files) faulty += !Measure(file);
    std::printf("%zu files, %d with faults\n", files.size(), faulty);
    return faulty ? 1 : 0;
}

}  // namespace

int main(int count, char** words) try {
    if (count == 3 && std::string_view(words[1]) == "--report") return Report(words[2]);
    if (count < 2 || words[1][0] == '-') {
        std::fputs("soundmaker FOLDER [NAME…] | soundmaker --report FOLDER\n", stderr);
        return 2;
    }
    Make(words[1], {words + 2, words + count});
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "soundmaker: %s\n", error.what());
    return 1;
}
