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
    bar.emplace(sceneObject ? sceneObject->FindDeep("Bar") : nullptr);
}

void SwitchScreenGuide::Appear(Location* next) {
    nextLocation = next;
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    if (!sceneObject) return Complete();  // its missing template has been logged
    sceneObject->SetAsLastSibling();
    FillScreen();
    ShowHelp();
    bar->SetProgress(0);
    progressUpdater.Reset();
    progressUpdater->DoEvery(PollPeriod, {this, &SwitchScreenGuide::PollProgress});
    Fade(0, 1, [this] {
        Game::Statistics->TrackGuideScreenShow();
        Complete();
    });
}
void SwitchScreenGuide::Disappear() {
    if (!sceneObject) return Complete();
    progressUpdater.Kill();
    disappearing = true;
    progress = 1;
    FillFast();
}
void SwitchScreenGuide::Fade(float from, float to, Engine::Call<void()> then) {
    auto* group = sceneObject->GetOrAdd<Engine::CanvasGroup>();
    group->SetAlpha(from);
    tween.Reset(std::move(then));
    tween->Alpha(group, from, to, FadeDuration);
}

// ---- The bar never stands still

void SwitchScreenGuide::PollProgress() {
    float progress = nextLocation->GetLoadingProgress();
    if (progress <= bar->GetProgress()) return;
    this->progress = progress;
    FillFast();
}
void SwitchScreenGuide::FillFast() {
    float from = bar->GetProgress();
    tween.Reset({this, &SwitchScreenGuide::OnFilled});
    tween->FromTo([this](float to) { bar->SetProgress(to); }, from, progress, std::max(0.f, progress - from) * FastFill)
        .SetEase(EaseType::QuadIn);
}
void SwitchScreenGuide::FillSlowly() {
    float from = bar->GetProgress(), to = std::max(progress, SlowFillEnd);
    tween.Reset({this, &SwitchScreenGuide::OnFilled});
    tween->FromTo([this](float now) { bar->SetProgress(now); }, from, to, std::max(0.f, to - from) * SlowFill)
        .SetEase(EaseType::QuadOut);
}
void SwitchScreenGuide::OnFilled() {
    if (progress >= 1 && disappearing) Fade(1, 0, [this] { Complete(); });
    else FillSlowly();
}

// ---- The picture

/// As the level's own does, so that one fades into the other.
void SwitchScreenGuide::FillScreen() {
    Engine::RectTransform* background = sceneObject->Need("Background")->GetRect();
    const Engine::Vec2 screen = Game::Interfaces->CanvasLoot()->GetObject().GetRect()->GetSize();
    const Engine::Vec2 size = background->GetSize();
    background->SetLocalScale(std::max({1.f, screen.x / size.x, screen.y / size.y}));
}

void SwitchScreenGuide::ShowHelp() {
    int id = Engine::Random::Range(1, int(helps.size()) + 1);
    auto& help = helps[std::size_t(id - 1)];
    if (help) help->SetActive(true);
    else help = Res::Prefabs->Instantiate(Engine::Format("SwitchScreenHelp{0}", id), sceneObject->Find("Help"));
    if (!help) return;  // the bar does without a picture
    std::string chip = Engine::Format("level_task_icon_chip_{0}", Engine::Random::Range(1, 5));
    // The fruits come one after another, and then what they make: all within the time that a quick phone leaves.
    helpTween.Reset();
    auto come = [this, delay = FadeDuration / 4](Engine::SceneObject* object) mutable {
        object->GetTransform().SetLocalScale(0);
        helpTween->Scale(object, 0, 1, .25f).SetDelay(delay).SetEase(EaseType::BackOut);
        delay += .04f;
    };
    for (Engine::SceneObject* object : help->Need("Chips")->GetChildren()) {
        object->Need<Engine::Image>()->SetSprite(chip);
        come(object);
    }
    come(help->Need("Bonus"));
}

void SwitchScreenGuide::Clear() {
    nextLocation = nullptr;
    disappearing = false;
    progress = 0;
    tween.Kill();
    progressUpdater.Kill();
    helpTween.Kill();
    for (auto& help : helps)
        if (help) help->SetActive(false);
    if (sceneObject) sceneObject->SetActive(false);
}

}  // namespace Games
