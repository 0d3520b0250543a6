#define AL_ALEXT_PROTOTYPES
#include "engine/AudioOutput.h"
#include "engine/Log.h"
#include <AL/al.h>
#include <AL/alext.h>
#include <chrono>
#include <cstring>
#include <thread>

namespace Engine {

namespace {

constexpr int Rate = 44100;
constexpr float LongSound = 8;  // seconds; longer ones are read while they play
constexpr int PieceSamples = Rate / 4;
// Decoded in a frame, which uses up 735; a longer one catches up when the piece is due.
constexpr int StepSamples = 1024;
constexpr float FadeOut = .06f;  // longer than a device takes to mix the volume down
// No later than this, a sound begins at its start all the same: a click without its first milliseconds isn't heard.
constexpr float ShortlyLate = .05f;
constexpr std::size_t MostChannels = 64;

}  // namespace

struct AudioOutput::Channel {
    ALuint source = 0;
    const Sound* sound = nullptr;  // none when it is free
    bool held = false, looping = false, ended = false;
    float volume = 0;
    float leaving = -1;   // seconds since it began to fade out
    bool rising = false;  // begins in the middle of a sound: silent for its first update
    std::unique_ptr<SoundReader> reader;
    std::array<ALuint, 4> pieces{};
    std::vector<std::int16_t> next;  // the piece that is being decoded
    int decoded = 0;

    void Decode(int count) {
        count = std::min(count, PieceSamples - decoded);
        decoded += reader->Read(next.data() + decoded * 2, count, looping);
    }
};

AudioOutput::AudioOutput() = default;
AudioOutput::~AudioOutput() { Close(); }

void AudioOutput::OpenDevice() {
    Close();
    device = alcOpenDevice(nullptr);
    if (!device || !Start()) {
        Log::Info("No sound device: playing silently");
        Close();
    }
}

void AudioOutput::OpenFile(const std::string& path) {
    Close();
    file = std::fopen(path.c_str(), "wb");
    if (!file) return Log::Error("Can't write {0}", path);
    device = alcLoopbackOpenDeviceSOFT(nullptr);
    if (!device || !Start()) {
        Log::Error("Can't record sound");
        return Close();
    }
    char header[44] = {};
    std::fwrite(header, 1, sizeof header, file);
}

bool AudioOutput::Start() {
    // Most devices take floats, for which the limiter is off unless asked for; a large blast would distort.
    const ALCint loopback[] = {ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
        ALC_FREQUENCY, Rate, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    const ALCint normal[] = {ALC_FREQUENCY, Rate, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    context = alcCreateContext(device, file ? loopback : normal);
    return context && alcMakeContextCurrent(context);
}

void AudioOutput::Close() {
    if (context) {
        SetPaused(true);
        for (auto& channel : channels) {
            alDeleteSources(1, &channel->source);
            if (channel->pieces[0]) alDeleteBuffers(ALsizei(channel->pieces.size()), channel->pieces.data());
        }
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(std::exchange(context, nullptr));
        paused = false;
    }
    channels.clear();
    if (device) alcCloseDevice(std::exchange(device, nullptr));
    if (file) {
        struct {
            char riff[4] = {'R', 'I', 'F', 'F'};
            std::uint32_t size;
            char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
            std::uint32_t formatSize = 16;
            std::uint16_t pcm = 1, channels = 2;
            std::uint32_t rate = Rate, bytesPerSecond = Rate * 4;
            std::uint16_t frameSize = 4, bits = 16;
            char data[4] = {'d', 'a', 't', 'a'};
            std::uint32_t dataSize;
        } header;
        static_assert(sizeof header == 44);
        header.dataSize = written * 4;
        header.size = header.dataSize + 36;
        std::rewind(file);
        std::fwrite(&header, 1, sizeof header, file);
        std::fclose(std::exchange(file, nullptr));
    }
    owed = written = 0;
}

bool AudioOutput::HasLostDevice() const {
    ALCint connected = ALC_TRUE;
    if (device && !file) alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    return !connected;
}

/// A device that stops in the middle of a sound clicks, and clicks again as it goes on: all fades out before.
void AudioOutput::SetPaused(bool on) {
    if (!context || file || std::exchange(paused, on) == on) return;
    bool audible = false;
    for (auto& channel : channels) {
        if (!channel->sound) continue;
        audible = true;
        if (channel->leaving < 0 && !channel->rising) alSourcef(channel->source, AL_GAIN, on ? 0 : channel->volume);
    }
    if (!on) return alcDeviceResumeSOFT(device);
    // Once to mix the silence, once more until it is heard.
    if (audible) std::this_thread::sleep_for(std::chrono::duration<float>(2 * FadeOut));
    alcDevicePauseSOFT(device);
}

bool AudioOutput::Load(const Sound& sound) {
    if (sound.buffer) return true;
    SoundReader reader(sound.data);
    if (!reader.IsGood()) return false;
    auto count = int(reader.GetLength());
    std::vector<std::int16_t> decoded(std::size_t(count) * 2);
    reader.Read(decoded.data(), count, false);
    alGenBuffers(1, &sound.buffer);
    alBufferData(sound.buffer, AL_FORMAT_STEREO16, decoded.data(), ALsizei(decoded.size() * 2), reader.GetRate());
    return true;
}

/// Queues the next piece of a long sound. False when there is none.
bool AudioOutput::Fill(Channel& channel, unsigned buffer) {
    channel.Decode(PieceSamples);
    int count = std::exchange(channel.decoded, 0);
    if (!count) return false;
    alBufferData(buffer, AL_FORMAT_STEREO16, channel.next.data(), count * 4, channel.reader->GetRate());
    alSourceQueueBuffers(channel.source, 1, &buffer);
    return true;
}

/// Goes on with a long sound: reads ahead a little, and queues what is due.
void AudioOutput::Feed(Channel& channel) {
    if (!channel.ended) channel.Decode(StepSamples);
    ALint played = 0;
    alGetSourcei(channel.source, AL_BUFFERS_PROCESSED, &played);
    for (ALuint piece; played > 0; played--) {
        alSourceUnqueueBuffers(channel.source, 1, &piece);
        if (!channel.ended) channel.ended = !Fill(channel, piece);
    }
}

AudioOutput::Channel* AudioOutput::Play(const Sound& sound, float position, float volume, bool looping) {
    if (!context) return nullptr;
    auto free = std::ranges::find_if(channels, [](auto& c) { return !c->sound; });
    if (free == channels.end()) {
        if (channels.size() == MostChannels) return nullptr;
        auto made = std::make_unique<Channel>();
        alGenSources(1, &made->source);
        alSourcei(made->source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcei(made->source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
        free = channels.insert(channels.end(), std::move(made));
    }
    Channel& channel = **free;
    bool isLong = sound.length > LongSound;
    if (!isLong && !Load(sound)) return nullptr;

    if (position <= ShortlyLate) position = 0;
    channel.sound = &sound;
    channel.held = true;
    channel.looping = looping;
    channel.ended = false;
    channel.volume = volume;
    channel.leaving = -1;
    channel.rising = position > 0;
    alSourcef(channel.source, AL_GAIN, channel.rising ? 0 : volume);
    alSourcei(channel.source, AL_LOOPING, looping && !isLong);
    if (isLong) {
        channel.reader = std::make_unique<SoundReader>(sound.data);
        channel.reader->Seek(std::int64_t(position * channel.reader->GetRate()));
        channel.next.resize(PieceSamples * 2);
        channel.decoded = 0;
        if (!channel.pieces[0]) alGenBuffers(ALsizei(channel.pieces.size()), channel.pieces.data());
        for (ALuint piece : channel.pieces)
            if (!Fill(channel, piece)) break;
    } else {
        alSourcei(channel.source, AL_BUFFER, ALint(sound.buffer));
        alSourcef(channel.source, AL_SEC_OFFSET, position);
    }
    alSourcePlay(channel.source);
    return &channel;
}

void AudioOutput::SetVolume(Channel* channel, float to) {
    if (channel->volume == to) return;
    channel->volume = to;
    if (!channel->rising) alSourcef(channel->source, AL_GAIN, to);
}

void AudioOutput::LetGo(Channel* channel) { channel->held = false; }

void AudioOutput::Stop(Channel* channel) {
    channel->held = false;
    channel->leaving = 0;
    alSourcef(channel->source, AL_GAIN, 0);
}

static void Release(AudioOutput::Channel& channel) {
    alSourceStop(channel.source);
    alSourcei(channel.source, AL_BUFFER, 0);
    channel.reader.reset();
    channel.sound = nullptr;
}

void AudioOutput::Drop(const Sound& sound) {
    if (!context) return;
    for (auto& channel : channels)
        if (channel->sound == &sound) Release(*channel);
    if (sound.buffer) alDeleteBuffers(1, &sound.buffer);
    sound.buffer = 0;
}

void AudioOutput::Update(float seconds) {
    if (!context) return;
    if (file) Record(seconds);
    for (auto& each : channels) {
        Channel& channel = *each;
        if (!channel.sound) continue;
        if (std::exchange(channel.rising, false) && channel.leaving < 0)
            alSourcef(channel.source, AL_GAIN, channel.volume);
        if (channel.leaving >= 0 && (channel.leaving += seconds) > FadeOut) {
            Release(channel);
            continue;
        }
        if (channel.reader) Feed(channel);
        ALint state = 0;
        alGetSourcei(channel.source, AL_SOURCE_STATE, &state);
        if (state != AL_STOPPED) continue;
        if (channel.reader && !channel.ended) alSourcePlay(channel.source);  // a long frame ran it dry
        else if (!channel.held) Release(channel);
    }
}

void AudioOutput::Record(float seconds) {
    // A piece of a long sound lasts a quarter of a second, so longer steps would run it dry.
    for (owed += double(seconds) * Rate; owed >= 1;) {
        int count = int(std::min(owed, Rate / 10.));
        samples.resize(std::size_t(count) * 2);
        alcRenderSamplesSOFT(device, samples.data(), count);
        std::fwrite(samples.data(), 4, std::size_t(count), file);
        written += unsigned(count);
        owed -= count;
    }
}

}  // namespace Engine
