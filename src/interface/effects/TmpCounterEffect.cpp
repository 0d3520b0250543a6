#include "interface/effects/TmpCounterEffect.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"

namespace Games {

void TmpCounterEffect::Init(Engine::Text* text) {
    Tmp = text;
    SetText(GetCounterText());
}
void TmpCounterEffect::SetText(std::string_view text) {
    if (Tmp) Tmp->SetText(text);
}
void TmpCounterEffect::SetCount(int count) {
    if (Tween && count == CountTo) return;
    if (Tween) OnChangeComplete();
    ShowCount(count);
}
void TmpCounterEffect::ShowCount(int count) {
    Count = count;
    SetText(GetCounterText());
}

void TmpCounterEffect::ChangeCount(int count) {
    CountFrom = Count;
    CountTo = count;
    if (SoundEnabled && Game::Sounds) Game::Sounds->Play(Sound);
    Tween.Reset({this, &TmpCounterEffect::OnChangeComplete});
    long difference = std::abs(static_cast<long>(CountTo) - CountFrom);
    Tween->DoProgress({this, &TmpCounterEffect::UpdateCount},
        difference < 2       ? 0
            : difference < 4 ? Duration / 2
                             : Duration);
}

float TmpCounterEffect::CalcCount(float progress) const {
    if (progress <= 0) return static_cast<float>(CountFrom);
    if (progress >= 1) return static_cast<float>(CountTo);
    return static_cast<float>(CountFrom + (static_cast<double>(CountTo) - CountFrom) * progress);
}
void TmpCounterEffect::UpdateCount(float progress) {
    // Large numbers don't survive the way through a float.
    int shown = progress >= 1 ? CountTo : static_cast<int>(std::min(CalcCount(progress), 2147483520.f));
    if (shown != Count) ShowCount(shown);
}
void TmpCounterEffect::OnChangeComplete() {
    if (Game::Sounds) Game::Sounds->Stop(Sound);
    Tween.Kill();
}
std::string TmpCounterEffect::GetCounterText() const { return LocalizationNumbers::ToStringLocalized(Count); }

void TmpLimitedCounterEffect::Init(Engine::Text* text, std::string_view textPattern) {
    CounterPattern = textPattern;
    TmpCounterEffect::Init(text);
}
std::string TmpLimitedCounterEffect::GetCounterText() const {
    std::string text = CounterPattern;
    TextsManager::Replace(text, "[num]", LocalizationNumbers::ToStringLocalized(Count));
    TextsManager::Replace(text, "[limit]", LocalizationNumbers::ToStringLocalized(Limit));
    return text;
}

}  // namespace Games
