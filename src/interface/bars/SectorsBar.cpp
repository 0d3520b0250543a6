#include "interface/bars/SectorsBar.h"
#include "engine/Canvas.h"
#include "foundation/utils/Numbers.h"
#include <algorithm>

namespace Games {

/// All digits of its name; 0 without any.
static int ReadNumber(const Engine::SceneObject& sector) {
    std::string digits;
    std::ranges::copy_if(sector.GetName(), std::back_inserter(digits), [](char c) { return c >= '0' && c <= '9'; });
    return Numbers::TryParse<int>(digits).value_or(0);
}

void SectorsBar::CreateSceneObject(Engine::SceneObject* bar) {
    Engine::SceneObject* area = bar->Need("Area");
    arrow = area->Find("Arrow");
    sectors.clear();
    sectorsWidth = 0;
    for (Engine::SceneObject* sector : area->Need("Sectors")->GetChildren()) {
        const int value = valuesMode == SectorsBarValuesMode::ChildIndex ? int(sectors.size()) : ReadNumber(*sector);
        sectors.push_back({sector->GetRect()->GetRect().width, value});
        sectorsWidth += sectors.back().width;
    }
    SetProgress(currentProgress);
}

int SectorsBar::GetValue(float progress) const {
    float x = sectorsWidth * progress;
    for (const Sector& sector : sectors) {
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
    currentProgress = to;
    if (arrow) {
        Engine::Vec3 place = arrow->GetTransform().GetLocalPosition();
        arrow->GetTransform().SetLocalPosition({(to - .5f) * sectorsWidth, place.y, place.z});
    }
    if (int value = GetValue(to); std::exchange(currentValue, value) != value) OnChange.CastToSubscribers(value);
}

void SectorsBar::Yoyo(float duration) {
    yoyoDuration = duration;
    tween.Reset({this, &SectorsBar::OnYoyoToEnd});
    tween->FromTo({this, &SectorsBar::SetProgressWithoutStop}, currentProgress, 1, (1 - currentProgress) * duration);
}
void SectorsBar::OnYoyoToEnd() {
    tween.Reset();
    tween->FromTo({this, &SectorsBar::SetProgressWithoutStop}, 1, 0, yoyoDuration).SetRepeat(-1, RepeatType::Yoyo);
}
void SectorsBar::Stop() { tween.Kill(); }

}  // namespace Games
