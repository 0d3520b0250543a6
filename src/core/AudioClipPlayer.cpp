#include "core/AudioClipPlayer.h"
#include "engine/Time.h"
#include <cmath>

namespace Games {

void AudioClipPlayer::LoadAndPlay(std::string_view id, float toVolume, bool looping, float position)
{
    name = id;
    volume = toVolume;
    loop = looping;
    timeShouldPlaying = position;
    startTime = Engine::Time::Frame();
    Play();
}

void AudioClipPlayer::Play()
{
    const Engine::Sound* sound = Engine::Sound::Find(name);
    if (!sound) return;
    float length = sound->GetLength();
    float position = loop ? timeShouldPlaying : Engine::Time::Frame() - startTime;
    if (length <= 0 || (!loop && position >= length)) return;

    source = sourcesPool->GetEmpty();
    if (!source) return;
    source->SetSound(sound);
    source->SetLooping(loop);
    source->SetPosition(std::fmod(position, length));
    source->SetVolume(volume);
    source->Play();
}

void AudioClipPlayer::Stop()
{
    if (!Playing()) return;
    source->Stop();
    source = nullptr;
}

void AudioClipPlayer::SetVolume(float to)
{
    volume = to;
    if (Playing()) source->SetVolume(to);
}

}  // namespace Games
