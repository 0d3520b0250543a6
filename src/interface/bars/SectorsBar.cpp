#include "interface/bars/SectorsBar.h"
#include "engine/Canvas.h"
#include "foundation/utils/Numbers.h"
#include <algorithm>

namespace Games {

void SectorsBar::CreateSceneObject(Engine::SceneObject* bar) {
    Engine::SceneObject* area = bar->Need("Area");
    Arrow = area->Find("Arrow");
    for (Engine::SceneObject* sector : area->Need("Sectors")->GetChildren()) {
        std::string digits;
        std::ranges::copy_if(
            sector->GetName(), std::back_inserter(digits), [](char c) { return c >= '0' && c <= '9'; });
        Sectors.push_back({sector->GetRect()->GetRect().width, Numbers::TryParse<int>(digits).value_or(0)});
        SectorsWidth += Sectors.back().width;
    }
    SetProgress(CurrentProgress);
}

int SectorsBar::GetValue(float progress) const {
    float x = SectorsWidth * progress;
    for (const Sector& sector : Sectors) {
        if (x <= sector.width) return sector.value;
        x -= sector.width;
    }
    return 0;
}

void SectorsBar::SetProgress(float to) {
    Stop();
    SetProgressWithoutStop(to);
}
void SectorsBar::SetProgressWithoutStop(float to) {
    CurrentProgress = to;
    if (Arrow) {
        Engine::Vec3 place = Arrow->GetTransform().GetLocalPosition();
        Arrow->GetTransform().SetLocalPosition({(to - .5f) * SectorsWidth, place.y, place.z});
    }
    if (int value = GetValue(to); std::exchange(currentValue, value) != value) OnChange.CastToSubscribers(value);
}

void SectorsBar::Yoyo(float duration) {
    YoyoDuration = duration;
    Tween.Reset({this, &SectorsBar::OnYoyoToEnd});
    Tween->FromTo({this, &SectorsBar::SetProgressWithoutStop}, CurrentProgress, 1, (1 - CurrentProgress) * duration);
}
void SectorsBar::OnYoyoToEnd() {
    Tween.Reset();
    Tween->FromTo({this, &SectorsBar::SetProgressWithoutStop}, 1, 0, YoyoDuration).SetRepeat(-1, RepeatType::Yoyo);
}
void SectorsBar::Stop() { Tween.Kill(); }

}  // namespace Games
