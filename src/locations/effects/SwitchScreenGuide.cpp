#include "locations/effects/SwitchScreenGuide.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "locations/Location.h"

namespace Games {

void SwitchScreenGuide::CreateSceneObject() {
    sceneObject = Res::Prefabs->Instantiate("SwitchScreenGuide", &Game::Interfaces->CanvasLoot()->GetObject());
    Bar.emplace(sceneObject ? sceneObject->FindDeep("Bar") : nullptr);
}

void SwitchScreenGuide::Appear(Location* next) {
    NextLocation = next;
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    if (!sceneObject) return Complete();  // its missing template has been logged
    sceneObject->SetAsLastSibling();
    ShowHelp();
    Bar->SetProgress(0);
    ProgressUpdater.Reset();
    ProgressUpdater->DoEvery(PollPeriod, {this, &SwitchScreenGuide::PollProgress});
    Fade(0, 1, [this] {
        Game::Statistics->TrackGuideScreenShow();
        Complete();
    });
}
void SwitchScreenGuide::Disappear() {
    if (!sceneObject) return Complete();
    ProgressUpdater.Kill();
    Disappearing = true;
    Progress = 1;
    FillFast();
}
void SwitchScreenGuide::Fade(float from, float to, Engine::Call<void()> then) {
    auto* group = sceneObject->GetOrAdd<Engine::CanvasGroup>();
    group->SetAlpha(from);
    Tween.Reset(std::move(then));
    Tween->Alpha(group, from, to, FadeDuration);
}

// ---- The bar never stands still

void SwitchScreenGuide::PollProgress() {
    float progress = NextLocation->GetLoadingProgress();
    if (progress <= Bar->GetProgress()) return;
    Progress = progress;
    FillFast();
}
void SwitchScreenGuide::FillFast() {
    float from = Bar->GetProgress();
    Tween.Reset({this, &SwitchScreenGuide::OnFilled});
    Tween->FromTo([this](float to) { Bar->SetProgress(to); }, from, Progress, std::max(0.f, Progress - from) * FastFill)
        .SetEase(EaseType::QuadIn);
}
void SwitchScreenGuide::FillSlowly() {
    float from = Bar->GetProgress(), to = std::max(Progress, SlowFillEnd);
    Tween.Reset({this, &SwitchScreenGuide::OnFilled});
    Tween->FromTo([this](float now) { Bar->SetProgress(now); }, from, to, std::max(0.f, to - from) * SlowFill)
        .SetEase(EaseType::QuadOut);
}
void SwitchScreenGuide::OnFilled() {
    if (Progress >= 1 && Disappearing) Fade(1, 0, [this] { Complete(); });
    else FillSlowly();
}

// ---- The picture

void SwitchScreenGuide::ShowHelp() {
    int id = Engine::Random::Range(1, static_cast<int>(Helps.size()) + 1);
    auto& help = Helps[static_cast<std::size_t>(id - 1)];
    if (help) help->SetActive(true);
    else help = Res::Prefabs->Instantiate(Engine::Format("SwitchScreenHelp{0}", id), sceneObject->Find("Help"));
    if (!help) return;  // the bar does without a picture
    std::string chip = Engine::Format("level_task_icon_chip_{0}", Engine::Random::Range(1, 5));
    for (Engine::SceneObject* object : help->Need("Chips")->GetChildren())
        object->Need<Engine::Image>()->SetSprite(chip);
}

void SwitchScreenGuide::Clear() {
    NextLocation = nullptr;
    Disappearing = false;
    Progress = 0;
    Tween.Kill();
    ProgressUpdater.Kill();
    for (auto& help : Helps)
        if (help) help->SetActive(false);
    if (sceneObject) sceneObject->SetActive(false);
}

}  // namespace Games
