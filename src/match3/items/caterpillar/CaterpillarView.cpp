/*
 * Shows the caterpillar as a body with a leaf, a shadow and a number, and keeps these parts in
 * time with each other. Draw starts the idle rounds, and each round begins the next when the
 * body's clip ends. A tap or hit puts the click clip in place of the round and then goes back to
 * idling. The field has to be set before Draw, because the durations come from its settings.
 * StartMove sends the view off with a trail, which Clear lets go.
 */
#include "match3/items/caterpillar/CaterpillarView.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/ColorConverter.h"

namespace Games {

static constexpr std::string_view CounterRolling = "caterpillar_counter_rolling";
static constexpr float HitPart = 76 / 115.f;  // where in the tap clip a hit begins

void CaterpillarView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    if (Engine::SceneObject* object = SceneObject->Find("Pivot/Leaf")) leaf.emplace(object);
    if (Engine::SceneObject* object = SceneObject->Find("Pivot/Shadow")) shadow.emplace(object);
    if (Engine::SceneObject* object = SceneObject->Find("CounterAnim")) {
        counterAnim.emplace(object);
        counterPlace = object->GetTransform().GetLocalPosition().XY();
        if (Engine::SceneObject* text = object->Find("Counter")) counter = text->Get<Engine::Text>();
    }
    // The places before any turn are kept, so that SetDirection starts from them each time and
    // turns do not add up.
    bodyPlace = Clip()->GetTransform().GetLocalPosition().XY();
}

void CaterpillarView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    SetDepth(ViewDepth::Blocks);
    StartIdle();
}

void CaterpillarView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    // The shadow goes below the body, leaf and number above it: a depth of 10 gives 9, 11 and 12.
    if (shadow) shadow->SetSortingOrder(to - 1);
    if (leaf) leaf->SetSortingOrder(to + 1);
    if (counter) counter->SetOrder(to + 2);
}

void CaterpillarView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    for (auto* part : {&leaf, &shadow})
        if (*part) (*part)->GetClip()->SetAlpha(to);
    if (counter) counter->SetAlpha(to);
}

void CaterpillarView::SetColor(int to) {
    color = to;
    // Without a clip the colour is just kept; StartRound uses it when the idling begins.
    if (Anim) SetBody("idle");
}

void CaterpillarView::SetPower(int count) {
    if (!counter) return;
    counter->GetObject().SetActive(count > 0);
    counter->SetText(ShortName("%d", count));
}

void CaterpillarView::SetDirection(ItemDirection direction) {
    // The picture faces down when it is not turned.
    angle = direction == ItemDirection::Right ? 90
        : direction == ItemDirection::Left    ? -90
        : direction == ItemDirection::Up      ? 180
                                              : 0;
    auto turn = [this](Engine::Transform& part, Engine::Vec2 place, bool upright) {
        const float radians = Engine::Radians(angle), c = std::cos(radians), s = std::sin(radians);
        // Turns the place around the origin: at 90 degrees a place of (0, -1) becomes (1, 0), from
        // below to the right. The number moves along with the body but stays upright to be
        // readable.
        part.SetLocalPosition({place.x * c - place.y * s, place.x * s + place.y * c, 0});
        part.SetLocalRotation(upright ? 0 : angle);
    };
    turn(Clip()->GetTransform(), bodyPlace, false);
    if (Engine::SceneObject* pivot = SceneObject->Find("Pivot")) turn(pivot->GetTransform(), {}, false);
    if (Engine::SceneObject* anim = SceneObject->Find("CounterAnim")) turn(anim->GetTransform(), counterPlace, true);
}

// ---- What it does

void CaterpillarView::SetBody(const char* clip) {
    SetAnim(ShortName("caterpillar_%s_%s", clip, ColorConverter::GetColorName(color)));
}

void CaterpillarView::StartIdle() {
    const FieldSettings& s = Field->Settings;
    // Killing itself at the end makes the tween test as false, which is how StartRound learns that
    // a blink is due.
    blinkTween.Reset([this] { blinkTween.Kill(); });
    blinkTween->Wait(Engine::Random::Range(s.CaterpillarBlinkDelayMin, s.CaterpillarBlinkDelayMax));
    StartRound();
}

/// All parts move in rounds of one length; a blink takes the place of a whole one, so that nothing jumps.
void CaterpillarView::StartRound() {
    const FieldSettings& s = Field->Settings;
    const bool blinks = !blinkTween;  // it has run out
    SetBody(blinks ? "blink" : "idle");
    // The wait is looked at between rounds only: with rounds of 2 seconds and a wait of 5, the
    // blink comes at 6. After it StartIdle draws a new wait.
    if (blinks) Anim->Play(s.CaterpillarBlinkDuration, {this, &CaterpillarView::StartIdle});
    else Anim->Play(s.CaterpillarIdleDuration, {this, &CaterpillarView::StartRound});
    if (shadow) {
        shadow->SetMc("caterpillar_shadow_idle");
        shadow->PlayLoop(s.CaterpillarIdleDuration);
    }
    StartLeaf();
}

void CaterpillarView::StartLeaf() {
    const float duration = Field->Settings.CaterpillarIdleDuration;
    if (leaf) leaf->PlayLoop(duration);
    if (counterAnim) counterAnim->PlayInfin(CounterRolling, duration);
}

void CaterpillarView::PlayTapEffect() {
    // A tap gives way to a running tap or hit, whereas PlayHit below breaks into a tap and gives
    // way just to another hit.
    if (tapEffectLocked || hitEffectLocked) return;
    tapEffectLocked = true;
    PlayClick(0);
}

void CaterpillarView::PlayHit() {
    if (std::exchange(hitEffectLocked, true)) return;
    PlayClick(HitPart);
}

/// From a part of the clip on.
void CaterpillarView::PlayClick(float fromPart) {
    // A hit skips about .66 of the clip and gets the remaining .34 of the time, so it plays at the
    // speed of a tap.
    const float duration = Field->Settings.CaterpillarTapDuration * (1 - fromPart);
    SetBody("click");
    auto start = [fromPart](const AnimSwf& anim) { return int(float(anim.GetFrames()) * fromPart); };
    Anim->PlaySegment(start(*Anim), Anim->GetFrames() - 1, duration, [this] {
        // Both locks open together, since a hit may have replaced the tap whose end would have
        // opened the other.
        tapEffectLocked = hitEffectLocked = false;
        StartIdle();
    });
    if (shadow) {
        shadow->SetMc("caterpillar_shadow_click");
        shadow->PlaySegment(start(*shadow), shadow->GetFrames() - 1, duration, {});
    }
    ShakeLeaf(fromPart > 0, duration);
}

/// Leaf and number hurry along; a hit lets them begin later in their round.
void CaterpillarView::ShakeLeaf(bool hit, float duration) {
    // The number's start is worked out from the leaf's frames, so without a leaf it does not hurry
    // either.
    if (!leaf) return;
    const int frames = leaf->GetFrames();
    // For a hit on a leaf of 100 frames this is 34, as .339 * 100 is rounded up; the number then
    // starts at .34 of its clip. The min keeps very short clips within their last frame.
    const int start = hit ? std::min(frames - 1, int(std::ceil(float(frames) * (1 - HitPart)))) : 0;
    leaf->PlaySegment(start, frames - 1, hit ? duration : duration * HitPart, {});
    if (!counterAnim) return;
    counterAnim->GotoAndStop(CounterRolling, float(start) / float(frames));
    counterAnim->Play(duration, {});
}

void CaterpillarView::StartMove(Engine::Vec2 step, float duration) {
    SetDepth(ViewDepth::Caterpillar);
    moveTween.Reset();
    // The length matches the run time that Caterpillar::Destroy passes, Field::Cols cells, so a
    // change to one needs the other.
    moveTween->Move(SceneTransform, Pos().XY() + step * (Cell::Size * Field::Cols), duration);
    // The trail starts two units behind and is a child of the view, so it travels along.
    const Engine::Vec3 behind = PosGlobal() - Engine::Vec3(step.x, step.y, 0) * 2;
    trail = Field->View->PlayParticles(color <= 2 ? "m3_caterpillar_flash_orange" : "m3_caterpillar_flash_cyan", behind,
        ViewDepth::Caterpillar + 1, SceneObject);
    if (trail) trail->SetRotation(angle);
}

void CaterpillarView::Clear() {
    if (trail) {
        // Moved out of the view first, so that its last particles can fade where they are while
        // the view is cleared.
        trail->SetParent(SceneObject->GetParent());
        trail->TryStopSoft();
    }
    trail = {};
    blinkTween.Kill();
    moveTween.Kill();
    for (auto* part : {&leaf, &shadow})
        if (*part) (*part)->Stop();
    if (counterAnim) counterAnim->Stop();
    // Opened here too, as a click clip that is cut short may not reach the callback that opens
    // them.
    tapEffectLocked = hitEffectLocked = false;
    SwfView::Clear();
}

}  // namespace Games
