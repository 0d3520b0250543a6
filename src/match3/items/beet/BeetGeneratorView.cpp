/*
 * Draws the bed and its three beets, each of which is Free, Busy or Gone. Hit takes a free beet,
 * makes it Busy and queues two steps on its own tween: OnJump partway through the animation, and
 * at the end the change to Free, with OnFree, or to Gone after the last hit. A tap instead
 * replaces bed and beets with one shared animation, and tapEffectLocked keeps taps from starting
 * over it or over a fresh hit.
 */
#include "match3/items/beet/BeetGeneratorView.h"
#include "engine/Random.h"
#include "match3/board/Field.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

// A typed null, so that the overload taking a clip is chosen and not one taking a name.
static constexpr const Engine::Clip* Nothing = nullptr;

void BeetGeneratorView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    Anim->SetSortingOrder(ViewDepth::Blocks);
    if (Engine::SceneObject* object = SceneObject->Find("BedStatic")) bed.emplace(object);
    for (int i = 0; i < 3; i++) {
        beets[i].order = i + 1;
        if (Engine::SceneObject* object = SceneObject->Find(ShortName("Beet%d", i + 1))) beets[i].anim.emplace(object);
    }
}

void BeetGeneratorView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    ShowFull();
}

void BeetGeneratorView::Show(Beet& beet) {
    if (beet.state == State::Gone) return beet.anim->SetMc(Nothing);
    beet.anim->SetMc(ShortName("beet_hit_3x1_%d", beet.order));
    beet.anim->SetFrame(0);
}

void BeetGeneratorView::ShowFull() {
    SetAnim(Nothing);
    bed->SetMc("beet_hit_3x1_0_static");
    // A busy beet keeps its hit animation; its tween calls Show when that is over.
    for (Beet& beet : beets)
        if (beet.state != State::Busy) Show(beet);
}

void BeetGeneratorView::PlayTapEffect() {
    // The tap animation stands in for the whole bed, so it plays only while all three beets are
    // free.
    if (tapEffectLocked || FreeBeetCount() < 3) return;
    tapEffectLocked = true;
    bed->SetMc(Nothing);
    for (Beet& beet : beets) beet.anim->SetMc(Nothing);
    PlayAnim("beet_click_3x1", [this] {
        tapEffectLocked = false;
        ShowFull();
    });
}

int BeetGeneratorView::FreeBeetCount() const {
    return int(std::ranges::count_if(beets, [](const Beet& beet) { return beet.state == State::Free; }));
}
bool BeetGeneratorView::IsBusy() const {
    return tapEffectLocked || std::ranges::any_of(beets, [](const Beet& beet) { return beet.state == State::Busy; });
}

void BeetGeneratorView::Hit(bool last) {
    // Cuts off a tap animation and brings the separate beets back, so that one of them can move
    // alone.
    Anim->Stop();
    ShowFull();
    // Starts anywhere and goes round: from 2 it tries 2, 0, 1, so a free beet is found wherever it
    // is.
    const int start = Engine::Random::Range(0, 3);
    Beet* beet = nullptr;
    for (int i = 0; i < 3 && !beet; i++)
        if (Beet& one = beets[(start + i) % 3]; one.state == State::Free) beet = &one;
    // Neither callback would come from here, which is why CreateBeets checks FreeBeetCount before
    // it calls Hit.
    if (!beet) return;

    const FieldSettings& settings = Field->Settings;
    // Taps wait until it is well out of the ground.
    tapEffectLocked = true;
    tapTimer.Reset();
    tapTimer->DoAfter(settings.BeetGeneratorTapDuration, [this] { tapEffectLocked = false; });

    const float duration = last ? settings.BeetGeneratorLastHitDuration : settings.BeetGeneratorHitDuration;
    beet->state = State::Busy;
    beet->anim->SetMc(ShortName(last ? "beet_last_hit_3x1_%d" : "beet_hit_3x1_%d", beet->order));
    beet->anim->Play(duration, {});
    constexpr float jumpFrame = 9;
    // The jump falls on frame 9: in a clip of 30 frames that is .3 of the duration. A clip of 5
    // would give 1.8 and is held to .9, so the jump still comes before the end.
    const float jump = std::min(.9f, jumpFrame / float(std::max(1, beet->anim->GetFrames())));
    beet->tween.Reset();
    beet->tween->DoAfter(duration * jump, [this, order = beet->order] {
        // Beets lie .64 apart: orders 1, 2 and 3 give heights of -1.02, -.38 and .26.
        if (OnJump) OnJump({0, .64f * float(order - 2) - .38f});
    });
    beet->tween->DoAfter(duration, [this, beet, last] {
        beet->state = last ? State::Gone : State::Free;
        Show(*beet);
        // The state is already Free here, so CreateBeets, called through OnFree, can pull this
        // beet again at once.
        if (!last && OnFree) OnFree();
    });
}

void BeetGeneratorView::Wither(float duration) {
    for (Beet& beet : beets) {
        if (beet.state == State::Gone) continue;
        // Set before the animation, so FreeBeetCount drops immediately and a withering beet
        // doesn't count as busy.
        beet.state = State::Gone;
        if (duration <= 0) {
            Show(beet);
            continue;
        }
        beet.anim->SetMc(ShortName("beet_disappear_3x1_%d", beet.order));
        beet.anim->Play(duration, [this, &beet] { Show(beet); });
    }
}

void BeetGeneratorView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (bed) bed->GetClip()->SetAlpha(to);
    for (Beet& beet : beets)
        if (beet.anim) beet.anim->GetClip()->SetAlpha(to);
}

void BeetGeneratorView::Clear() {
    for (Beet& beet : beets) {
        beet.tween.Kill();
        if (beet.anim) beet.anim->Stop();
        beet.state = State::Free;
    }
    tapTimer.Kill();
    tapEffectLocked = false;
    OnJump = {};
    OnFree = {};
    Field = nullptr;
    SwfView::Clear();
}

}  // namespace Games
