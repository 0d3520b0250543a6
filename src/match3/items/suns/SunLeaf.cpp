/*
 * Flies one leaf to a cell and then marks the chip there. Play stores the route and waits out the
 * delay, PlayReally draws the leaf and moves it, and Complete tells the listeners, through which
 * the sun starts the glow and the shake. Clear ends all effects and puts the shaken chip back.
 */
#include "match3/items/suns/SunLeaf.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/suns/SunView.h"

namespace Games {

static const std::string& Particles(int string) { return ItemsViewsSettings::Get(ItemType::Sun).GetString(string); }

void SunLeaf::Play(Field* field, Engine::Vec3 start, Cell* to, float delay) {
    this->field = field;
    from = start;
    To = to;
    tween.Reset();
    tween->DoAfter(delay, {this, &SunLeaf::PlayReally});
}

void SunLeaf::PlayReally() {
    const FieldSettings& settings = field->Settings;
    const Engine::Vec2 way = To->Pos.XY() - from.XY();
    // Grows with distance: with a maximum of 0.6, six cells add 0.3 seconds to a random time
    // between the minimum and the maximum, so leafs don't land in step.
    const float duration = settings.SunFlyDurationMax / 12 * (way.Length() / Cell::Size) +
        Engine::Random::Range(settings.SunFlyDurationMin, settings.SunFlyDurationMax);
    Draw(field->View->SceneObject, from);
    leaf =
        field->View->PlayParticles(Particles(SunView::ParticlesLeafFly), PosGlobal(), ViewDepth::SunLeafs, SceneObject);
    // Always bent the same way round.
    const bool across = way.x * way.y < 0;
    tween.Reset({this, &SunLeaf::Complete});
    tween
        ->Move(SceneTransform, To->Pos.XY(), across ? EaseType::QuadOut : EaseType::QuadIn,
            across ? EaseType::QuadIn : EaseType::QuadOut, duration)
        .SetEase(settings.SunFlyEase);
}

void SunLeaf::Complete() {
    Game::Sounds->Play("m3_sun_beam_hit_sound");
    field->View->PlayParticles(Particles(SunView::ParticlesLeafFlyComplete), PosGlobal());
    if (leaf) leaf->TryStopSoft();
    tween.Kill();
    // Comes last, when the flight is over: the sun's listener uses To and starts the next effects
    // on this leaf.
    OnCompleteListeners(this);
}

void SunLeaf::StartGlow() {
    glow = field->View->PlayParticles(Particles(SunView::ParticlesLeafTarget), To->PosGlobal());
}

void SunLeaf::StartShake() {
    if (!To->Chip || !To->Chip->View) return;
    // An unfinished deformation is completed before the shake takes hold of the view's transform.
    To->Chip->Deformation->CompleteIfActive();
    shaken = To->Chip;
    shake.Start(To->Chip->View->SceneTransform, field->Settings.SunShakeChipsStrength);
}

void SunLeaf::Clear() {
    tween.Kill();
    if (leaf) leaf->TryStopSoft();
    if (glow) glow->StopHard();
    leaf = glow = {};
    shake.Stop();
    // What lies under ice stays. The shake has put it back to where it was in the world, but the board may have shaken
    // too.
    if (const Item* chip = std::exchange(shaken, {}).Get(); chip && chip->View && chip->Cell == To)
        chip->View->SetPosition(To->Pos);
    To = nullptr;
    M3View::Clear();
}

}  // namespace Games
