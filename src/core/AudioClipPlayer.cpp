/*
 * Plays one named clip, loading it first when needed. LoadAndPlay stores the request, and Play
 * uses it at once or after OnLoaded. A new request drops the pending load, but a sound already
 * playing goes on until Play replaces it.
 */
#include "core/AudioClipPlayer.h"
#include "engine/Time.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include <cmath>

namespace Games {

void AudioClipPlayer::LoadAndPlay(std::string_view id, float toVolume, bool looping, float position) {
    name = id;
    volume = toVolume;
    loop = looping;
    timeShouldPlaying = position;
    startTime = Engine::Time::Frame();
    StopLoading();
    // A name unknown to Assets also goes to Play, which finds no clip and stays silent.
    if (Res::AudioClips->Has(name) || !Res::Assets->Has(name)) return Play();
    loader = ResLoader::Create();
    loader->Add(name);
    loader->Load({this, &AudioClipPlayer::OnLoaded});
}

void AudioClipPlayer::OnLoaded() {
    StopLoading();
    Play();
}

void AudioClipPlayer::StopLoading() {
    if (loader) std::exchange(loader, nullptr)->Kill();
}

void AudioClipPlayer::Play() {
    const Engine::Sound* sound = Res::AudioClips->Find(name);
    if (!sound) return;
    float length = sound->GetLength();
    // A sound asked for at 10.0 s and loaded at 10.4 s starts at 0.4 s; one only 0.3 s long is
    // skipped.
    float position = loop ? timeShouldPlaying : Engine::Time::Frame() - startTime;
    if (length <= 0 || (!loop && position >= length)) return;

    if (!source) source = sourcesPool->GetEmpty();
    if (!source) return;
    source->SetSound(sound);
    source->SetLooping(loop);
    // Wraps a loop's position: 65 s in a 30 s track starts at 5 s.
    source->SetPosition(std::fmod(position, length));
    source->SetVolume(volume);
    source->Play();
}

void AudioClipPlayer::Stop() {
    StopLoading();
    if (Playing()) source->Stop();
}

void AudioClipPlayer::SetVolume(float to) {
    volume = to;
    if (Playing()) source->SetVolume(to);
}

}  // namespace Games
