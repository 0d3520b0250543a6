/*
 * Fills a loading bar by tweens, each of which starts where the bar stands. A report through
 * GotoProgress starts a fast fill, and when a tween ends with loading unfinished, a slow one
 * creeps towards .98. progress is what was reported and shown is what the bar displays, so either
 * may be ahead of the other.
 */
#include "locations/LoadScreen.h"
#include "engine/Camera.h"
#include "foundation/display/SpritesUtils.h"

namespace Games {

namespace {

// Both durations are for a whole bar and are multiplied by the distance to go. Creeping from 0 to
// .98 lasts 117.6, and a fast fill from .2 to .7 lasts 1.
constexpr float MaxSlowLoadingProgress = .98f, MaxSlowLoadingDuration = 120, MaxFastLoadingDuration = 2;
constexpr float MinBarWidth = .56f;  // its two round ends

}  // namespace

LoadScreen::~LoadScreen() {
    KillTween();
    Engine::Screen::OnChange().Remove(this, &LoadScreen::OnScreenChange);
}

void LoadScreen::CheckCreated() { createdObject = Engine::Scene::Find("LoadScreen"); }

void LoadScreen::Load() {
    LoadAtlases({"backgrounds", "interface"});
    Location::Load();
}

void LoadScreen::CreateSceneObject() {
    if (createdObject) object = createdObject;
    else Location::CreateSceneObject();
    auto find = [&](const char* name) {
        Engine::SceneObject* child = object->FindDeep(name);
        return child ? child->Get<Engine::SpriteRenderer>() : nullptr;
    };
    bg = find("Background");
    bar = find("Bar");
    barBg = find("BarBg");
    // The full width has to be read before SetBar(0) shrinks the bar.
    barWidth = bar ? bar->GetSize().x : 0;
    SetBar(0);
    ShowBar(false);
}

void LoadScreen::AddToScene() {
    Location::AddToScene();
    Engine::Screen::OnChange().Add(this, &LoadScreen::OnScreenChange);
    OnScreenChange();
    // A report that came before there was a bar was only stored, and is caught up with here.
    if (progress > 0) FillFast();
    else FillSlowly();
}

void LoadScreen::RemoveFromScene() {
    Location::RemoveFromScene();
    Engine::Screen::OnChange().Remove(this, &LoadScreen::OnScreenChange);
    // The tween goes before the object whose bar it resizes.
    KillTween();
    DestroySceneObject();
}

void LoadScreen::OnScreenChange() {
    if (bg) SpritesUtils::StretchCenter(bg.Get());
}

void LoadScreen::GotoProgress(float to) {
    progress = to;
    if (bar) FillFast();
}

void LoadScreen::FillFast() { Fill(progress, (progress - shown) * MaxFastLoadingDuration, EaseType::QuadIn); }

void LoadScreen::FillSlowly() {
    // A report above .98 raises the goal, so the bar is not sent back.
    float to = std::max(progress, MaxSlowLoadingProgress);
    Fill(to, (to - shown) * MaxSlowLoadingDuration, EaseType::QuadOut);
}

// With .5 shown and .3 reported the fast duration is -.4. The bar then stays put for 2, after
// which OnShowLoadingComplete lets it creep on from .5.
void LoadScreen::Fill(float to, float duration, EaseType ease) {
    tween.Reset({this, &LoadScreen::OnShowLoadingComplete});
    // The creeping bar may have passed what is reported: it waits there for the next report.
    if (duration < 0) tween->Wait(MaxFastLoadingDuration);
    else tween->FromTo({this, &LoadScreen::SetBar}, shown, to, duration).SetEase(ease);
}

void LoadScreen::OnShowLoadingComplete() {
    if (CheckLoadingState()) ShowBar(false);
    else FillSlowly();
}

void LoadScreen::SetBar(float to) {
    shown = to;
    // A bar 4.56 wide is 2.56 wide at half progress: .56 for the ends and half of the other 4.
    if (bar) bar->SetSize({MinBarWidth + (barWidth - MinBarWidth) * to, bar->GetSize().y});
}

void LoadScreen::ShowBar(bool on) {
    if (bar) bar->GetObject().SetActive(on);
    if (barBg) barBg->GetObject().SetActive(on);
}

void LoadScreen::KillTween() { tween.Kill(); }

}  // namespace Games
