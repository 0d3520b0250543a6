/*
 * Animates a lump made of two body layers, eight teeth and an eyes sprite, found by name in one
 * scene object. Draw resets the clips and shuffles the order in which teeth go; HideRandomTooth
 * then takes them from the front. Idling keeps itself going: a random wait, a clip, then the next
 * wait. A tap or a hit ends the wait, and clickLocked keeps further taps out while a clip runs.
 * Field must be set before a hit or the destroy clip, because both take their duration from it.
 */
#include "match3/items/lumps/LumpView.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

// Parts that CreateSceneObject has not filled are passed over, so depth and alpha go only to what
// exists.
template <class F> void LumpView::EachPart(F&& visit) {
    for (auto* anim : {&under, &over})
        if (*anim) visit(*(*anim)->GetClip());
    for (auto& tooth : teeth)
        if (tooth) visit(*tooth->GetClip());
    if (angryEyes.SpriteRenderer) visit(*angryEyes.SpriteRenderer);
}

void LumpView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    under.emplace(SceneObject->Need("Under"));
    over.emplace(SceneObject->Need("Over"));
    // The scene counts teeth from 1 and the array from 0: teeth[0] is Teeth/Tooth1, teeth[7] is
    // Teeth/Tooth8.
    for (int i = 0; i < teethCount; i++) teeth[i].emplace(SceneObject->Need(ShortName("Teeth/Tooth%d", i + 1)));
    angryEyes.Init(SceneObject->Need<Engine::SpriteRenderer>("Eyes"));
    placeHitParticle = SceneObject->Find("PlaceHitParticle");
    placeDestroyParticle = SceneObject->Find("PlaceDestroyParticle");
}

void LumpView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    M3View::Draw(parent, position);
    SetDepth(ViewDepth::Blocks);
    shuffledTeeth.clear();
    for (int i = 0; i < teethCount; i++) {
        teeth[i]->Stop();
        teeth[i]->SetMc(ShortName("Lump_Match_Tooth_%d", i + 1));
        teeth[i]->SetFrame(0);
        shuffledTeeth.push_back(i);
    }
    ListUtils::Shuffle(shuffledTeeth);
    PlayNeutralAnim();
}

// Goes by the shuffled order: with eight entries and a count of 3, the first three stand on frame
// 0 and the other five on their last frame. HideRandomTooth takes from the front too, so it picks
// a tooth that still stands.
void LumpView::SetNumVisibleTeeth(int count) {
    for (int i = 0; i < int(shuffledTeeth.size()); i++) {
        AnimSwf& tooth = *teeth[shuffledTeeth[i]];
        tooth.SetFrame(i < count ? 0 : tooth.GetFrames() - 1);
    }
}

void LumpView::HideRandomTooth() {
    if (shuffledTeeth.empty()) return;
    teeth[shuffledTeeth.front()]->Play();
    shuffledTeeth.erase(shuffledTeeth.begin());
}

void LumpView::PlayBody(const char* name, float duration, Engine::Call<void()> onComplete) {
    under->SetMc(ShortName("Lump_%s_Under", name));
    over->SetMc(ShortName("Lump_%s_Over", name));
    // Only the upper layer carries onComplete, so one call comes for both layers.
    if (duration > 0) {
        under->Play(duration, {});
        over->Play(duration, std::move(onComplete));
    } else {
        under->Play();
        over->Play(std::move(onComplete));
    }
}

void LumpView::StartIdle() {
    clickLocked = false;
    // Clear takes Field away, and without it there is no range for the delay.
    if (!Field) return;
    idleTimer.Reset({this, &LumpView::PlayIdleAnim});
    idleTimer->Wait(Engine::Random::Range(Field->Settings.LumpIdleDelayMin, Field->Settings.LumpIdleDelayMax));
}

void LumpView::PlayIdleAnim() {
    ResetIdleTimer();
    clickLocked = true;
    PlayBody("Idle", 0, {this, &LumpView::StartIdle});
}

void LumpView::PlayTapEffect() {
    if (clickLocked) return;
    ResetIdleTimer();
    clickLocked = true;
    PlayBody("Click", 0, {this, &LumpView::StartIdle});
}

void LumpView::PlayMatchAnim(Engine::Call<void()> onComplete) {
    clickLocked = true;
    ResetIdleTimer();
    Game::Sounds->Play("m3_lump_ring_hit_sound");
    Field->View->PlayParticles("m3_stone_arrived_particles", placeHitParticle->GetTransform().GetPosition());
    angryEyes.Show();
    onMatched = std::move(onComplete);
    // The lock is lifted before onMatched runs, so a clip started from there can set it again.
    PlayBody("Match", Field->Settings.LumpMatchDuration, [this] {
        clickLocked = false;
        onMatched();
    });
}

void LumpView::PlayNeutralAnim() {
    angryEyes.Hide();
    Anim->Stop();
    for (auto* layer : {&under, &over}) {
        (*layer)->Stop();
        (*layer)->SetMc(layer == &under ? "Lump_Idle_Under" : "Lump_Idle_Over");
        (*layer)->SetFrame(0);
    }
    StartIdle();
}

void LumpView::ResetIdleTimer() { idleTimer.Kill(); }

void LumpView::StopIdle() {
    ResetIdleTimer();
    for (auto* layer : {&under, &over}) {
        if (!*layer) continue;
        (*layer)->Stop();
        (*layer)->SetMc(static_cast<const Engine::Clip*>(nullptr));
    }
}

void LumpView::PlayDestroy() {
    StopIdle();
    clickLocked = true;
    angryEyes.HideFast();
    for (auto& tooth : teeth) {
        tooth->Stop();
        tooth->SetMc(static_cast<const Engine::Clip*>(nullptr));
    }
    // Runs on the view's own Anim. The layers and teeth have lost their clips by now, so nothing
    // of the old body shows beside it.
    PlayAnim("Lump_Destroy", Field->Settings.LumpDestroyDuration, {this, &LumpView::OnDestroyed});
}

void LumpView::OnDestroyed() {
    Field->View->PlayParticles("m3_lump_destroy_particles", placeDestroyParticle->GetTransform().GetPosition());
    Game::Sounds->Play("m3_lump_crash_sound");
    Anim->SetMc(static_cast<const Engine::Clip*>(nullptr));
}

void LumpView::ApplyDepth(int to) {
    EachPart([to](Engine::Renderer& part) { part.SetOrder(to); });
    SwfView::ApplyDepth(to);
}

void LumpView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    EachPart([to](Engine::Renderer& part) { part.SetAlpha(to); });
}

void LumpView::Clear() {
    StopIdle();
    if (angryEyes.SpriteRenderer) angryEyes.HideFast();
    for (auto& tooth : teeth)
        if (tooth) tooth->Stop();
    // With the list empty HideRandomTooth does nothing until Draw fills it again.
    shuffledTeeth.clear();
    Field = nullptr;
    clickLocked = false;
    SwfView::Clear();
}

}  // namespace Games
