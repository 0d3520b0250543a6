/*
 * Works out the time left from the stored end and the server's clock at each tick, so late ticks
 * add up to no error.
 */
#include "interface/timers/YarTimer.h"
#include "core/Game.h"
#include "core/ServerTime.h"

namespace Games {

void YarTimer::Init(Engine::Text* text) {
    timerView.emplace();
    timerView->Init(text);
    timerView->SetTimeFormat(timeFormat);
}
void YarTimer::Start(std::int64_t endTime) {
    if (!timerView) return;
    this->endTime = endTime;
    timerTween.Reset();
    timerTween->DoEvery(TimerUpdateDelay, {this, &YarTimer::UpdateTimer});
    // Shows the time now, without waiting for a tick.
    UpdateTimer();
}
void YarTimer::Stop() { timerTween.Kill(); }
void YarTimer::SetLeftTime(std::int64_t secondsLeft) {
    if (!timerView) return;
    endTime = Game::ServerTime->Now() + secondsLeft;
    UpdateTimer();
}
void YarTimer::SetTimeFormat(YarTimerView::TimeFormat format) {
    // Kept here too, so a format set before Init reaches the view.
    timeFormat = format;
    if (timerView) timerView->SetTimeFormat(format);
}
void YarTimer::UpdateTimer() {
    if (timerView) timerView->SetTime(std::max<std::int64_t>(0, endTime - Game::ServerTime->Now()));
}

}  // namespace Games
