#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/timers/YarTimerView.h"
#include <optional>

namespace Games {

/// Counts down to a moment of the game's clock. At the end it goes on showing nothing left.
class YarTimer {
public:
    static constexpr float TimerUpdateDelay = .25f;

    YarTimer() = default;
    YarTimer(const YarTimer&) = delete;
    ~YarTimer() { Stop(); }
    /// All but SetTimeFormat does nothing before.
    void Init(Engine::Text* text);
    void Start(std::int64_t endTime);
    void Stop();
    /// Shows it once; doesn't count by itself.
    void SetLeftTime(std::int64_t secondsLeft);
    void SetTimeFormat(YarTimerView::TimeFormat format);
    void UpdateTimer();

private:
    std::optional<YarTimerView> timerView;
    OwnTween timerTween;
    std::int64_t endTime = 0;
    YarTimerView::TimeFormat timeFormat = YarTimerView::TimeFormat::Standart;
};

}  // namespace Games
