/*
 * Turns seconds into text in the chosen ServerTime format and writes it centred; without a text to
 * write into, nothing happens.
 */
#include "interface/timers/YarTimerView.h"
#include "core/ServerTime.h"

namespace Games {

void YarTimerView::SetTime(std::int64_t seconds) {
    SetText(typeFormatTime == TimeFormat::Standart ? ServerTime::SecsToText(seconds)
                                                   : ServerTime::SecsToTextSemiDetailed(seconds));
}
void YarTimerView::SetText(std::string_view text) {
    if (!tmp) return;
    tmp->SetAlign(Engine::Align::Center, Engine::VerticalAlign::Middle);
    tmp->SetText(text);
}

}  // namespace Games
