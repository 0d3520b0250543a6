/*
 * Shows a count as localized text and can run it up or down to a new value by a tween. Each shown
 * step goes through ShowCount, which stores the count and asks the virtual GetCounterText for the
 * text, so the limited counter only has to supply another text.
 */
#include "interface/effects/TmpCounterEffect.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"

namespace Games {

void TmpCounterEffect::Init(Engine::Text* text) {
    tmp = text;
    SetText(GetCounterText());
}
void TmpCounterEffect::SetText(std::string_view text) {
    if (tmp) tmp->SetText(text);
}
void TmpCounterEffect::SetCount(int count) {
    if (tween && count == countTo) return;
    // Ends the running change and its sound first, or its next step would overwrite the count set
    // here.
    if (tween) OnChangeComplete();
    ShowCount(count);
}
void TmpCounterEffect::ShowCount(int count) {
    this->count = count;
    SetText(GetCounterText());
}

void TmpCounterEffect::ChangeCount(int count) {
    // Starts from the number on show, so a change that interrupts another goes on without a jump.
    countFrom = this->count;
    countTo = count;
    if (soundEnabled && Game::Sounds) Game::Sounds->Play(Sound);
    tween.Reset({this, &TmpCounterEffect::OnChangeComplete});
    // The distance sets the time: a step of 1 is immediate, 2 or 3 take .15 seconds, and more take
    // .3.
    long difference = std::abs(long(countTo) - countFrom);
    tween->DoProgress({this, &TmpCounterEffect::UpdateCount},
        difference < 2       ? 0
            : difference < 4 ? Duration / 2
                             : Duration);
}

float TmpCounterEffect::CalcCount(float progress) const {
    if (progress <= 0) return float(countFrom);
    if (progress >= 1) return float(countTo);
    // The difference is taken in double, since between a large negative and a large positive int
    // it would overflow.
    return float(countFrom + (double(countTo) - countFrom) * progress);
}
// The cap is the largest float below 2^31, as converting a greater one to int is undefined. The
// end takes countTo itself and so is exact.
void TmpCounterEffect::UpdateCount(float progress) {
    // Large numbers don't survive the way through a float.
    int shown = progress >= 1 ? countTo : int(std::min(CalcCount(progress), 2147483520.f));
    if (shown != count) ShowCount(shown);
}
void TmpCounterEffect::OnChangeComplete() {
    if (Game::Sounds) Game::Sounds->Stop(Sound);
    tween.Kill();
}
std::string TmpCounterEffect::GetCounterText() const { return LocalizationNumbers::ToStringLocalized(count); }

void TmpLimitedCounterEffect::Init(Engine::Text* text, std::string_view textPattern) {
    counterPattern = textPattern;
    // Set before the base Init, which already builds the text from it.
    TmpCounterEffect::Init(text);
}
std::string TmpLimitedCounterEffect::GetCounterText() const {
    // A fresh copy each time keeps the placeholders in the pattern for the next count.
    std::string text = counterPattern;
    TextsManager::Replace(text, "[num]", LocalizationNumbers::ToStringLocalized(count));
    TextsManager::Replace(text, "[limit]", LocalizationNumbers::ToStringLocalized(limit));
    return text;
}

}  // namespace Games
