/*
 * Shows a pool as a sprite with further tiles, moving waves and a boat that carries the count.
 * ShowShip creates the boat when there is none, draws it above the waves and hands it the field,
 * which its tap and destroy clips need for their durations. Alpha set on the pool is passed on to
 * tiles and boat, and Clear gives the boat up again. The editor's variant adds particles whose
 * area and rate follow the size of the pool.
 */
#include "match3/items/carpets/CarpetsView.h"
#include "engine/Particles.h"
#include "engine/Text.h"
#include "match3/board/Field.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/ColorConverter.h"

namespace Games {

// ---- The boat

void CarpetsShipView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    if (Engine::SceneObject* object = SceneObject->Find("Text")) {
        text = object->Get<Engine::Text>();
        textAnim.emplace(object);
    }
    if (Engine::SceneObject* object = SceneObject->Find("TapEffect")) {
        tapClip = object->Get<Engine::ClipRenderer>();
        tapEffect.emplace(tapClip);
    }
}

void CarpetsShipView::SetColor(int to) {
    color = to;
    // A colour outside 1 to 5 is stored but starts no clip.
    if (color >= 1 && color <= 5) PlaySwing();
}

void CarpetsShipView::SetPower(int count) {
    if (text) text->SetText(ShortName("%d", count));
}

/// Round and round.
void CarpetsShipView::PlaySwing() {
    Stop();
    // PlayDestroy hides the number, so a boat that swings again has to bring it back.
    if (text) text->GetObject().SetActive(true);
    PlayAnimInfin<std::string_view>(ShortName("pool_boat_%s", ColorConverter::GetColorName(color)));
    if (textAnim) textAnim->PlayInfin("M3_pool_counter_swing");
}

/// Springs up, and its number with it.
void CarpetsShipView::PlayHit() {
    hit.Reset();
    // Jumps to 1.25 of its size and settles back to 1, so quick hits in a row do not add up.
    hit->Scale(SceneTransform, 1.25f, 1, .3f).SetEase(EaseType::BackOut);
    PlayTapEffect();
}

void CarpetsShipView::Stop() {
    Anim->Stop();
    if (textAnim) textAnim->GotoAndStop("M3_pool_counter_swing");
}

void CarpetsShipView::PlayDestroy() {
    Stop();
    if (text) text->GetObject().SetActive(false);
    PlayAnim<std::string_view>(
        ShortName("pool_boat_%s_destroy", ColorConverter::GetColorName(color)), Field->Settings.PoolDestroyDuration);
}

void CarpetsShipView::PlayTapEffect() {
    // The exchange tests and closes the lock in one go: a tap or hit within PoolTapDelay of the
    // last accepted one shows nothing new. Without a clip the lock is not touched.
    if (!tapEffect || std::exchange(tapEffectLocked, true)) return;
    tapDelay.Reset();
    tapDelay->DoAfter(Field->Settings.PoolTapDelay, [this] { tapEffectLocked = false; });
    tapEffect->Play(Field->Settings.PoolTapDuration, {});
}

void CarpetsShipView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    if (tapClip) tapClip->SetOrder(to);
    if (text) text->SetOrder(to);
}

void CarpetsShipView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (text) text->SetAlpha(to);
}

void CarpetsShipView::Clear() {
    // Opened by hand, because the delayed call that would open it is killed on the next line.
    tapEffectLocked = false;
    tapDelay.Kill();
    hit.Kill();
    if (tapEffect) {
        tapEffect->Stop();
        tapEffect->SetFrame(0);
    }
    if (textAnim) textAnim->Stop();
    SwfView::Clear();
    SetAlpha(1);
}

// ---- The pool

void CarpetsView::CreateSceneObject() {
    SpriteView::CreateSceneObject();
    SetDepth(ViewDepth::Blocks);
}

void CarpetsView::ShowWaves(const WaveSpawnerData& settings, ItemSize size) {
    if (Engine::SceneObject* container = SceneObject->Find("WavesContainer")) waves.Start(container, settings, size);
}

void CarpetsView::ShowShip(Games::Field* field, Engine::Vec3 center, int color) {
    constexpr int aboveWaves = 10;
    // A second call draws the same boat again instead of adding another.
    if (!Ship) Ship = M3View::Create<CarpetsShipView>(ViewType::M3CarpetViewShip);
    Ship->Draw(SceneObject, {center.XY(), 0});
    Ship->SetDepth(aboveWaves);
    Ship->Field = field;
    Ship->SetColor(color);
}

void CarpetsView::SetAlpha(float to) {
    for (SpriteView* tile : tiles) tile->SetAlpha(to);
    if (Ship) Ship->SetAlpha(to);
    SpriteView::SetAlpha(to);
}

void CarpetsView::Clear() {
    // The pointer is emptied before Kill runs, so nothing that happens meanwhile can reach the
    // boat through it.
    if (CarpetsShipView* done = std::exchange(Ship, nullptr)) done->Kill();
    // The tiles are just forgotten here; this view does not end them.
    tiles.clear();
    waves.Clear();
    SpriteView::Clear();
}

// ---- In the editor

void CarpetsViewEditor::CreateSceneObject() {
    CarpetsView::CreateSceneObject();
    effectSelected = SceneObject->Need<Engine::ParticleSystem>("EffectSelected");
    // Taken once as the measure of one cell, so that ShowWaves scales from it each time and not
    // from its own last result.
    baseShapeSize = effectSelected->GetShapeSize();
    baseRate = effectSelected->GetRate();
}

void CarpetsViewEditor::ShowWaves(const WaveSpawnerData& settings, ItemSize size) {
    CarpetsView::ShowWaves(settings, size);
    // A pool of 3 by 2 cells gets an area three times as wide and twice as high, and (3 + 2) * .5
    // = 2.5 times the rate. A single cell keeps its base values.
    effectSelected->SetShapeSize({baseShapeSize.x * float(size.x), baseShapeSize.y * float(size.y)});
    effectSelected->SetRate(baseRate * float(size.x + size.y) * .5f);
}

void CarpetsViewEditor::SetCounterOnCenter(Engine::Vec3 center) {
    effectSelected->GetTransform().SetLocalPosition({center.XY(), 0});
}

void CarpetsViewEditor::ActivateEffect(bool show) { effectSelected->GetObject().SetActive(show); }

void CarpetsViewEditor::Clear() {
    ActivateEffect(false);
    CarpetsView::Clear();
}

}  // namespace Games
