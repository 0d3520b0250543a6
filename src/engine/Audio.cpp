#include "engine/Audio.h"
#include "engine/AudioOutput.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/SoundReader.h"
#include "engine/Static.h"
#include <cmath>
#include <map>

namespace Engine {

// Seconds until the next look for a device. Each costs a little and fills the log, so they become rarer.
constexpr float FirstPause = 3, LongestPause = 30;

// The voice keeps its own time, so that a game plays the same with a device, a file or neither.
struct AudioSource::Voice {
    const Sound* sound = nullptr;
    float volume = 1;
    double position = 0;
    bool looping = false, playing = false;
    AudioOutput::Channel* channel = nullptr;
};

namespace {

struct State {
    AudioOutput output;
    std::vector<AudioSource::Voice*> playing;
    std::map<std::string, Sound, std::less<>> sounds;
    std::vector<std::string> wanted;  // to be prepared, one a frame
    bool lacksDevice = false;
    float untilLook = 0, pause = FirstPause;

    bool Has(const Sound* sound) const {
        return std::ranges::any_of(sounds, [&](auto& entry) { return &entry.second == sound; });
    }
};
Static<State> state;

}  // namespace

static void Silence(AudioSource::Voice& voice) {
    if (!voice.playing) return;
    voice.playing = false;
    std::erase(state->playing, &voice);
    if (voice.channel) state->output.Stop(std::exchange(voice.channel, nullptr));
}

const Sound* Sound::Find(std::string_view id) {
    auto found = state->sounds.find(id);
    if (found != state->sounds.end()) return &found->second;
    auto data = Files::ReadShipped("sounds/" + std::string(id) + ".ogg");
    return data ? FromData(id, std::move(*data)) : nullptr;
}

const Sound* Sound::FromData(std::string_view id, std::string data) {
    SoundReader reader(data);
    if (!reader.IsGood()) {
        Log::Error("Sound {0} can't be read", id);
        return nullptr;
    }
    Unload(id);
    Sound& sound = state->sounds[std::string(id)];
    sound.length = float(reader.GetLength()) / float(reader.GetRate());
    sound.data = std::move(data);
    return &sound;
}

void Sound::Unload(std::string_view id) {
    auto found = state->sounds.find(id);
    if (found != state->sounds.end()) state->sounds.erase(found);
}

Sound::~Sound() {
    for (std::size_t i = state->playing.size(); i-- > 0;)
        if (AudioSource::Voice* voice = state->playing[i]; voice->sound == this) Silence(*voice);
    state->output.Drop(*this);
}

AudioSource::AudioSource() : voice(new Voice) {}
AudioSource::AudioSource(const AudioSource& o) : Component(o), voice(new Voice) {
    voice->sound = o.voice->sound;
    voice->volume = o.voice->volume;
    voice->looping = o.voice->looping;
}
AudioSource::~AudioSource() { Silence(*voice); }

void AudioSource::SetSound(const Sound* to) {
    Stop();
    voice->sound = to;
    voice->position = 0;
}
void AudioSource::SetLooping(bool on) { voice->looping = on; }
float AudioSource::GetVolume() const { return voice->volume; }
float AudioSource::GetPosition() const { return float(voice->position); }
bool AudioSource::IsPlaying() const { return voice->playing; }

void AudioSource::SetVolume(float to) {
    voice->volume = to;
    if (voice->channel) state->output.SetVolume(voice->channel, to);
}

void AudioSource::SetPosition(float seconds) {
    bool goesOn = voice->playing;
    Stop();
    voice->position = seconds;
    if (goesOn) Play();
}

void AudioSource::Play() {
    Stop();
    if (!state->Has(voice->sound)) voice->sound = nullptr;  // unloaded since it was set
    if (!voice->sound || !IsWorking()) return;
    if (voice->position >= voice->sound->GetLength()) voice->position = 0;
    voice->playing = true;
    state->playing.push_back(voice.get());
    voice->channel = state->output.Play(*voice->sound, GetPosition(), voice->volume, voice->looping);
}

void AudioSource::Stop() { Silence(*voice); }

void Audio::Open(bool device, const std::string& recordTo) {
    Close();
    State& s = *state;
    s.lacksDevice = false;
    if (!recordTo.empty()) return s.output.OpenFile(recordTo);
    if (!device) return;
    s.output.OpenDevice();
    s.lacksDevice = !s.output.IsOpen();
    s.untilLook = s.lacksDevice ? s.pause : 0;
    s.pause = s.lacksDevice ? std::min(2 * s.pause, LongestPause) : FirstPause;
}

void Audio::Close() {
    for (AudioSource::Voice* voice : state->playing) voice->channel = nullptr;
    state->output.Close();
}
void Audio::SetPaused(bool on) { state->output.SetPaused(on); }
void Audio::Prepare(std::string_view id) {
    if (state->output.IsOpen()) state->wanted.emplace_back(id);
}

/// Another device goes on where the lost one was; without any at the start, one may come later.
static void FindDevice(float seconds) {
    State& s = *state;
    s.lacksDevice |= s.output.HasLostDevice();
    if (!s.lacksDevice || (s.untilLook -= seconds) > 0) return;
    for (auto& [id, sound] : s.sounds) s.output.Drop(sound);
    Audio::Open(true, {});
    for (AudioSource::Voice* voice : s.playing)
        voice->channel = s.output.Play(*voice->sound, float(voice->position), voice->volume, voice->looping);
}

void Audio::Update(float seconds) {
    FindDevice(seconds);
    state->output.Update(seconds);
    if (!state->wanted.empty()) {
        if (const Sound* sound = Sound::Find(state->wanted.back())) state->output.Prepare(*sound);
        state->wanted.pop_back();
    }
    std::erase_if(state->playing, [&](AudioSource::Voice* voice) {
        double length = voice->sound->GetLength();
        voice->position += seconds;
        if (voice->position < length) return false;
        if (voice->looping) {
            voice->position = std::fmod(voice->position, length);
            return false;
        }
        voice->position = 0;
        voice->playing = false;
        if (voice->channel) state->output.LetGo(std::exchange(voice->channel, nullptr));
        return true;
    });
}

}  // namespace Engine
