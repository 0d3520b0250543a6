/*
 * Moves a progress on by the time passed, measured against the length of the animator's state or
 * else of the clip, and shows that place.
 */
#include "engine/Loop.h"
#include "engine/Animator.h"
#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"

namespace Engine {

void Loop::Describe(Fields& f) { f("Speed", speed)("Start", progress); }

void Loop::Enabled() {
    animator = GetObject().Get<Animator>();
    clip = GetObject().Get<ClipRenderer>();
}

void Loop::Update() {
    const float length = animator ? animator->GetLength(animator->GetState())
        : clip && clip->GetClip() ? clip->GetClip()->GetLength()
                                  : 0;
    // Also leaves when there is neither, so the else below can rely on a clip.
    if (length <= 0) return;
    progress += Time::Delta() * speed / length;
    // Wraps both ways: 1.2 becomes 0.2, -0.2 becomes 0.8.
    progress -= std::floor(progress);
    if (animator) animator->SetProgress(progress);
    else clip->SetFrame(progress * float(clip->GetClip()->GetFrames()));
}

static Registered<Loop> registered("Loop");

}  // namespace Engine
