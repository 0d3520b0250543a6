#pragma once
#include "engine/Component.h"
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

/// A sound in memory, or a long one that is read while it plays.
class Sound {
public:
    /// None when it isn't loaded and can't be: sounds/ID.ogg.
    static const Sound* Find(std::string_view id);
    /// From an Ogg Vorbis file in memory; replaces one of that id. None when the data is no sound.
    static const Sound* FromData(std::string_view id, std::string data);
    /// Whoever plays it falls silent.
    static void Unload(std::string_view id);
    float GetLength() const { return length; }

    Sound() = default;
    Sound(const Sound&) = delete;
    ~Sound();

private:
    friend class AudioOutput;
    std::string data;
    float length = 0;
    mutable unsigned buffer = 0;  // decoded, in the output's memory
};

/// Plays one sound at a time. Without a sound device all goes on silently, positions too.
class AudioSource : public Component {
public:
    AudioSource();
    AudioSource(const AudioSource&);
    ~AudioSource() override;

    void SetSound(const Sound* to);
    void SetLooping(bool on);
    /// 0 … 1; changes without a click.
    void SetVolume(float to);
    float GetVolume() const;
    /// Seconds; may be set before playing.
    void SetPosition(float seconds);
    float GetPosition() const;
    void Play();
    void Stop();
    bool IsPlaying() const;

    struct Voice;

protected:
    void Disabled() override { Stop(); }

private:
    std::unique_ptr<Voice> voice;
};

/// The device.
class Audio {
public:
    /// With a file, what would be heard goes there, in game time, and the device stays silent.
    static void Open(bool device, const std::string& recordTo);
    static void Close();
    static void SetPaused(bool on);
    /// Decodes a short sound soon, one in each frame; otherwise its first play does it.
    static void Prepare(std::string_view id);
    // The frame loop's part.
    static void Update(float seconds);
};

}  // namespace Engine
