#include "interface/timers/YarTimer.h"
#include "core/Game.h"
#include "core/ServerTime.h"

namespace Games {

void YarTimer::Init(Engine::Text* text) {
    TimerView.emplace();
    TimerView->Init(text);
    TimerView->SetTimeFormat(TimeFormat);
}
void YarTimer::Start(std::int64_t endTime) {
    if (!TimerView) return;
    EndTime = endTime;
    TimerTween.Reset();
    TimerTween->DoEvery(TimerUpdateDelay, {this, &YarTimer::UpdateTimer});
    UpdateTimer();
}
void YarTimer::Stop() { TimerTween.Kill(); }
void YarTimer::SetLeftTime(std::int64_t secondsLeft) {
    if (!TimerView) return;
    EndTime = Game::ServerTime->Now() + secondsLeft;
    UpdateTimer();
}
void YarTimer::SetTimeFormat(YarTimerView::TimeFormat format) {
    TimeFormat = format;
    if (TimerView) TimerView->SetTimeFormat(format);
}
void YarTimer::UpdateTimer() {
    if (TimerView) TimerView->SetTime(std::max<std::int64_t>(0, EndTime - Game::ServerTime->Now()));
}

}  // namespace Games
