/*
 * Records the engine's sound into a wave file and measures it. Begin opens the audio on a file in
 * the temporary folder, End closes it before reading so that the file is finished, and Loudness
 * and SharpestBend then judge spans given in seconds, at 44100 samples each.
 */
#pragma once
#include "engine/Audio.h"
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <string>
#include <unistd.h>
#include <vector>

inline std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

/// What would be heard, for tests that listen.
class Recording {
public:
    void Begin() { Engine::Audio::Open(false, path); }
    /// Left samples, -1 … 1.
    std::vector<float> End() {
        Engine::Audio::Close();
        std::string wave = ReadFile(path);
        std::vector<float> samples;
        // The samples follow a header of 44 bytes. A step of 4 bytes passes over the right
        // channel's 16 bits, so a file of 52 bytes yields two values.
        for (std::size_t at = 44; at + 4 <= wave.size(); at += 4)
            samples.push_back(float(*reinterpret_cast<const std::int16_t*>(&wave[at])) / 32768);
        return samples;
    }
    ~Recording() {
        Engine::Audio::Close();
        std::filesystem::remove(path);
    }

private:
    std::string path =
        (std::filesystem::temp_directory_path() / ("glintmere_" + std::to_string(getpid()) + ".wav")).string();
};

inline float Loudness(const std::vector<float>& samples, float from, float to) {
    double sum = 0;
    auto first = std::size_t(from * 44100), last = std::min(samples.size(), std::size_t(to * 44100));
    for (std::size_t i = first; i < last; i++) sum += samples[i] * samples[i];
    return float(std::sqrt(sum / double(last - first)));
}

/// The sharpest bend between neighbouring samples: a click is one.
inline float SharpestBend(const std::vector<float>& samples, float from, float to) {
    float sharpest = 0;
    // Begins two samples in, as each bend looks back at two. An even slope such as 0.1, 0.2, 0.3
    // gives 0.
    for (auto i = std::size_t(from * 44100) + 2; i < std::size_t(to * 44100); i++)
        sharpest = std::max(sharpest, std::abs(samples[i] - 2 * samples[i - 1] + samples[i - 2]));
    return sharpest;
}
