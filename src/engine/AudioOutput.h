#pragma once
#include "engine/Audio.h"
#include "engine/SoundReader.h"
#include <AL/alc.h>
#include <array>
#include <cstdio>
#include <memory>
#include <vector>

namespace Engine {

/// What makes playing voices audible: a sound device, or a file. Without either nothing here does anything.
class AudioOutput {
public:
    AudioOutput();
    AudioOutput(const AudioOutput&) = delete;
    ~AudioOutput();

    void OpenDevice();
    void OpenFile(const std::string& path);
    void Close();
    bool IsOpen() const { return context; }
    /// Headphones that are pulled out may take the device along.
    bool HasLostDevice() const;
    void SetPaused(bool on);
    void Update(float seconds);

    void Prepare(const Sound& sound) {
        if (context) Load(sound);
    }

    struct Channel;
    /// None when nothing is open or everything is busy. A channel serves until it is let go of, and then plays to its
    /// end.
    Channel* Play(const Sound& sound, float position, float volume, bool looping);
    void SetVolume(Channel* channel, float to);
    void LetGo(Channel* channel);
    /// Fades out within a few hundredths of a second.
    void Stop(Channel* channel);
    /// Stops all that play it, at once.
    void Drop(const Sound& sound);

private:
    bool Start();
    bool Load(const Sound& sound);
    bool Fill(Channel& channel, unsigned buffer);
    void Feed(Channel& channel);
    void Record(float seconds);

    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<std::unique_ptr<Channel>> channels;
    bool paused = false;
    std::FILE* file = nullptr;
    std::vector<std::int16_t> samples;
    double owed = 0;  // samples of game time that the file still lacks
    unsigned written = 0;
};

}  // namespace Engine
