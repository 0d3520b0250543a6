// Makes every sound and the music of the game, and measures them.
//   soundmaker FOLDER [NAME…]    writes NAME.ogg, or all of them, into FOLDER
//   soundmaker --check FOLDER    makes them anew without writing; fails when one sounds different or is missing
//   soundmaker --report FOLDER   measures the files as a player hears them; fails when one has a fault

#include "Band.h"
#include "Loudness.h"
#include "OggFile.h"
#include "Take.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <functional>
#include <future>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <thread>

using namespace Soundmaker;

constexpr double EffectQuality = 0.5, MusicQuality = 0.3;

/// Two encoders or processors may round differently; what lies this far under a sound nobody hears.
constexpr double SameSound = -30;  // dB

using Files = std::map<std::string, std::string, std::less<>>;

/// Makes the sounds of these names, or all, on all cores.
static Files Make(const std::set<std::string, std::less<>>& names) {
    std::vector<std::pair<std::string, std::function<std::string()>>> jobs;
    jobs.emplace_back("match3_music", [] { return EncodeOgg(PlayLevelMusic(1), MusicQuality); });
    jobs.emplace_back("match3_music_2", [] { return EncodeOgg(PlayLevelMusic(2), MusicQuality); });
    jobs.emplace_back("home_music", [] { return EncodeOgg(PlayHomeMusic(), MusicQuality); });
    for (const auto* effects : {&InterfaceEffects, &MatchEffects, &ObstacleEffects})
        for (const Effect& effect : *effects)
            for (int take = 1; take <= effect.takes; ++take)
                jobs.emplace_back(std::string(effect.name) + (take > 1 ? "_" + std::to_string(take) : ""),
                    [&effect, take] { return EncodeOgg(Produce(effect, take), EffectQuality); });
    for (const std::string& name : names)
        if (std::ranges::find(jobs, name, [](auto& job) { return job.first; }) == jobs.end())
            throw std::runtime_error("there is no recipe for " + name);
    if (!names.empty()) std::erase_if(jobs, [&](auto& job) { return !names.contains(job.first); });

    std::vector<std::string> made(jobs.size());
    std::atomic<std::size_t> next = 0;
    std::vector<std::future<void>> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.push_back(std::async(std::launch::async, [&] {
            for (std::size_t job; (job = next++) < jobs.size();) made[job] = jobs[job].second();
        }));
    for (auto& worker : workers) worker.get();
    Files sounds;
    for (std::size_t i = 0; i < jobs.size(); ++i) sounds[jobs[i].first] = std::move(made[i]);
    return sounds;
}

static std::string ReadFile(const std::filesystem::path& path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}
static void WriteFile(const std::filesystem::path& path, const std::string& data) {
    std::ofstream out(path, std::ios::binary);
    out << data;
    out.close();
    if (!out) throw std::runtime_error("can't write " + path.string());
}

static Files Read(const std::filesystem::path& folder) {
    Files files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() != ".ogg") continue;
        files[entry.path().stem()] = ReadFile(entry.path());
    }
    return files;
}

static void Write(const std::filesystem::path& folder, const Files& sounds) {
    std::filesystem::create_directories(folder);
    for (const auto& [name, made] : sounds) WriteFile(folder / (name + ".ogg"), made);
}

/// How far the difference lies under the sound itself, in dB.
static double Difference(const std::string& one, const std::string& other) {
    const std::vector<Wave> a = DecodeOgg(one), b = DecodeOgg(other);
    if (a.size() != b.size() || a[0].size() != b[0].size()) return 0;
    double sound = 1e-12, difference = 0;
    for (std::size_t c = 0; c < a.size(); ++c)
        for (std::size_t i = 0; i < a[c].size(); ++i) {
            sound += a[c][i] * a[c][i];
            difference += (a[c][i] - b[c][i]) * (a[c][i] - b[c][i]);
        }
    return ToDecibels(std::sqrt(difference / sound));
}

static int Check(const std::filesystem::path& folder) {
    const Files sounds = Make({});
    const Files found = Read(folder);
    int faulty = 0;
    auto fault = [&](const std::string& name, const char* what) {
        std::printf("%s %s\n", name.c_str(), what);
        ++faulty;
    };
    for (const auto& [name, made] : sounds) {
        auto file = found.find(name);
        if (file == found.end()) fault(name, "is missing");
        else if (file->second != made && Difference(file->second, made) > SameSound) fault(name, "sounds different");
    }
    for (const auto& [name, data] : found)
        if (!sounds.contains(name)) fault(name, "has no recipe");
    std::printf("%zu sounds, %d with faults\n", sounds.size(), faulty);
    if (faulty)
        std::printf(
            "Sounds are changed by their recipes in tools/soundmaker; soundmaker %s writes them\n", folder.c_str());
    return faulty ? 1 : 0;
}

/// The jump from the last sample back to the first, against the jumps that the sound makes anyway.
static double SeamJump(const Wave& wave) {
    const double seam = std::abs(wave.front() - wave.back());
    double usual = 0.001;  // less is never heard
    for (std::size_t i = 1; i < 2000; ++i)
        usual = std::max<double>(
            {usual, std::abs(wave[i] - wave[i - 1]), std::abs(wave[wave.size() - i] - wave[wave.size() - i - 1])});
    return seam / usual;
}

/// Prints one line and tells whether the file is sound.
static bool Measure(const std::string& name, const std::string& file) {
    const std::vector<Wave> channels = DecodeOgg(file);
    const Wave& first = channels[0];
    const bool music = name.find("_music") != name.npos;
    double peak = 0, offset = 0, power = 0, jump = 0;
    for (const Wave& channel : channels) {
        double sum = 0;
        for (float sample : channel) {
            sum += sample;
            power += sample * sample;
        }
        peak = std::max(peak, Peak(channel));
        offset = std::max(offset, std::abs(sum / double(channel.size())));
        if (music) jump = std::max(jump, SeamJump(channel));
    }
    const double rms = std::sqrt(power / double(first.size() * channels.size()));
    const std::size_t loudest = std::size_t(
        std::ranges::max_element(first, [](float a, float b) { return std::abs(a) < std::abs(b); }) - first.begin());

    std::string faults;
    if (ToDecibels(peak) > -1) faults += " CLIPS";
    if (offset > 0.001) faults += " OFFSET";
    if (music && jump > 1) faults += " SEAM";
    if (!music && (std::abs(first.front()) > 0.004 || std::abs(first.back()) > 0.004)) faults += " CLICK";

    std::printf("%-38s %6.2f s %6.1f KB  peak %6.1f  rms %6.1f  loud %6.1f  offset %7.5f  ", name.c_str(),
        double(first.size()) / SampleRate, double(file.size()) / 1024, ToDecibels(peak), ToDecibels(rms),
        Loudness(channels, music ? 0 : 0.1), offset);
    if (music) std::printf("seam %.2f of a usual step", jump);
    else
        std::printf(
            "ends %.4f %.4f  loudest at %4.0f ms", first.front(), first.back(), 1000 * double(loudest) / SampleRate);
    std::printf("%s\n", faults.c_str());
    return faults.empty();
}

static int Report(const std::filesystem::path& folder) {
    const Files files = Read(folder);
    int faulty = 0;
    for (const auto& [name, data] : files) faulty += !Measure(name, data);
    std::printf("%zu files, %d with faults\n", files.size(), faulty);
    return faulty ? 1 : 0;
}

int main(int count, char** words) try {
    if (count == 3 && std::string_view(words[1]) == "--report") return Report(words[2]);
    if (count == 3 && std::string_view(words[1]) == "--check") return Check(words[2]);
    if (count < 2 || words[1][0] == '-') {
        std::fputs("soundmaker FOLDER [NAME…] | soundmaker --check FOLDER | soundmaker --report FOLDER\n", stderr);
        return 2;
    }
    Write(words[1], Make({words + 2, words + count}));
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "soundmaker: %s\n", error.what());
    return 1;
}
