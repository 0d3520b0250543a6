/*
 * Runs a snail at rest and at its end. The idle is a loop: StartIdle waits a random time,
 * PlayIdleAnim plays a variation, and the end of that clip leads back to StartIdle until StopIdle
 * breaks it. A hit puts the shots and the departure on one tween, and Destroy then shrinks the
 * snail away or flies it to a goal.
 */
#include "match3/items/snails/Snail.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/SwfView.h"
#include "match3/items/snails/FieldSnails.h"
#include "match3/items/snails/SnailPetardView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Snail> snail(ItemType::Snail,
    {.Views = {ViewType::M3SnailView, ViewType::M3SnailPetardView},
        .Particles = {{"M3SnailPetardMovingParticles", 3}, {"SnailPetardsStartParticles", 3}}});

M3View* Snail::CreateView() { return swfView = M3View::Create<SwfView>(ViewType::M3SnailView); }

const Engine::Clip* Snail::FindClip(const char* name) const {
    // Entry 0 serves every colour outside 1 to 5, so colour 0 and colour 7 both come out yellow,
    // like colour 2.
    static constexpr const char* colors[] = {"yellow", "red", "yellow", "green", "blue", "pink"};
    return Engine::Clip::Find(ShortName("snail_%s_%s", colors[Color > 0 && Color < 6 ? Color : 0], name));
}

void Snail::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    RedrawByColor();
    StartIdle();
}

void Snail::SetColor(int color) {
    Chip::SetColor(color);
    // Before the view is up there is nothing to redraw; Draw does it later with the stored colour.
    if (swfView && swfView->SceneObject && swfView->SceneObject->IsActive()) RedrawByColor();
}

void Snail::RedrawByColor() {
    swfView->SetAnim(FindClip("1_idle"));
    swfView->SetAlpha(Color == 0 && Field->Editing ? .5f : 1);
}

// ---- At rest

void Snail::StartIdle() {
    const FieldSettings& settings = Field->Settings;
    // Stays true through the variations and tap clips too; only StopIdle ends it, after which taps
    // are ignored.
    playingIdle = true;
    swfView->PlayAnimInfin(FindClip("1_idle"));
    idleTimer.Reset({this, &Snail::PlayIdleAnim});
    idleTimer->Wait(Engine::Random::Range(settings.SnailIdleDelayMin, settings.SnailIdleDelayMax));
}

void Snail::PlayIdleAnim() {
    static constexpr const char* variations[] = {"2_blink", "3_wink", "4_look_around"};
    idleTimer.Reset();
    swfView->PlayAnim(FindClip(variations[Engine::Random::Range(0, 3)]), {this, &Snail::StartIdle});
}

void Snail::PlayTapEffect() {
    if (!playingIdle) return;
    // Otherwise a variation could cut into the tap clip. StartIdle sets the timer again when the
    // clip ends.
    idleTimer.Reset();
    swfView->PlayAnim(FindClip("5_on_click"), {this, &Snail::StartIdle});
}

void Snail::StopIdle() {
    playingIdle = false;
    idleTimer.Kill();
}

// ---- The end

void Snail::Hit() {
    // A snail without a view fires nothing and takes the plain hit.
    if (!View) return Item::Hit();
    const float pause = Field->Settings.SnailBetweenPetardsDelay;
    TrackCollect();
    StopIdle();
    Game::Sounds->Play("m3_snail_start_sound");
    Field->View->PlayParticles("SnailPetardsStartParticles", View->PosGlobal());
    swfView->SetAnim(FindClip("7_badaboom"));
    tween.Reset();
    // With a pause of .2 the shots come at .2 and .4, and Destroy at .8.
    for (int i = 1; i <= PetardsCount; i++) Shoot(i, float(i) * pause);
    tween->DoAfter(4 * pause, {this, &Snail::Destroy});
}

void Snail::Shoot(int number, float delay) {
    // Made at the moment of the hit and kept hidden until the delay is up.
    SnailPetardView* petard = Field->Snails->CreatePetard(CellHitting, Color);
    petard->FlyAfter(delay);
    tween->DoAfter(delay, [this] { swfView->Play(Field->Settings.SnailBetweenPetardsDelay); });
}

void Snail::Destroy() {
    const float duration = Field->Settings.ChipDestroyDuration;
    RemoveFromCell();
    task = Field->Tasks->FindEnabledToCollect(this);
    if (!task) {
        // The qualified call goes past Snail::Hit, which would fire the petards a second time.
        tween.Reset([this] { Item::Hit(); });
        tween->Scale(View->SceneTransform, 0.f, duration).SetEase(EaseType::BackIn);
        return;
    }
    taskId = task->DecCountWithEffect();
    FlyToTask(tween, task.Get(), {this, &Snail::OnFlyComplete});
    // The cell is unlocked after this time, not when the snail lands.
    tween->DoAfter(duration, {static_cast<Item*>(this), &Item::UnlockHittingCell});
}

void Snail::OnFlyComplete() { Kill(); }

void Snail::Clear() {
    StopIdle();
    tween.Kill();
    if (taskId && task) task->StopCollectingEffect(taskId);
    taskId = 0;
    task = {};
    swfView = nullptr;
    Chip::Clear();
}

}  // namespace Games
