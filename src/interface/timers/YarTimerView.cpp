#include "interface/timers/YarTimerView.h"
#include "core/ServerTime.h"

namespace Games {

void YarTimerView::SetTime(std::int64_t seconds) {
    SetText(TypeFormatTime == TimeFormat::Standart ? ServerTime::SecsToText(seconds)
                                                   : ServerTime::SecsToTextSemiDetailed(seconds));
}
void YarTimerView::SetText(std::string_view text) {
    if (!Tmp) return;
    Tmp->SetAlign(Engine::Align::Center, Engine::VerticalAlign::Middle);
    Tmp->SetText(text);
}

}  // namespace Games
