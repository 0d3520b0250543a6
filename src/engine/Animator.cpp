/*
 * Plays one clip at a time on an object and its children. Play picks a state, Bind notes how the
 * children stand at rest, and Apply lays the clip's pose over that rest. Update moves progress
 * towards 1 while running is set. Since poses are always added to the noted rest, frames can be
 * applied in any order without drifting.
 */
#include "engine/Animator.h"
#include "engine/Canvas.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"

namespace Engine {

void Animator::Bound::SetAlpha(float to) const {
    if (!fades) return;  // others may hide it meanwhile
    if (group) group->SetAlpha(to);
    else if (renderer) renderer->SetAlpha(to);
}

void Animator::State::Describe(Fields& f) { f("Name", Name)("Clip", Clip); }

void Animator::Describe(Fields& f) { f("States", states)("Start", startState)("Speed", speed)("Running", running); }

void Animator::AddState(std::string_view name, std::string_view clipName) {
    states.push_back({std::string(name), std::string(clipName)});
}

// Speed is left out: a clip of length 2 at speed 2 is over after 1. An unknown state or a missing
// clip gives 0.
float Animator::GetLength(std::string_view wanted) const {
    for (const State& s : states)
        if (s.Name == wanted)
            if (const Clip* found = Clip::Find(s.Clip)) return found->GetLength();
    return 0;
}

// The view points into the state's own name, so it should not be kept across AddState.
std::string_view Animator::GetState() const { return state < 0 ? std::string_view() : states[state].Name; }

void Animator::Created() {
    // A state played before this call is kept.
    if (!startState.empty() && state < 0) Play(startState);
}

bool Animator::Play(std::string_view wanted) {
    for (std::size_t i = 0; i < states.size(); i++)
        if (states[i].Name == wanted) {
            state = int(i);
            clip = Clip::Find(states[i].Clip);
            // Must come before SetProgress, which poses only what is bound; the first frame then
            // shows at once.
            Bind();
            SetProgress(0);
            return true;
        }
    Log::Error("{0} has no animation {1}", GetObject().GetName(), wanted);
    return false;
}

void Animator::StopPlayback() { running = false; }

void Animator::SetProgress(float to) {
    progress = to;
    Apply();
}

void Animator::Update() {
    if (!running || !clip) return;
    // With a delta of 0.1, speed 2 and length 0.5, progress grows by 0.4. The cap at 1 makes the
    // last frame show before running ends.
    SetProgress(std::min(1.f, progress + Time::Delta() * speed / clip->GetLength()));
    if (progress >= 1) running = false;
}

void Animator::Bind() {
    // Children go back to how the template has them, whatever the state before did.
    for (const Bound& b : bound)
        if (b.child) {
            Transform& t = b.child->GetTransform();
            t.SetLocalPosition(b.position);
            t.SetLocalRotation(b.turn);
            t.SetLocalScale({b.scale.x, b.scale.y, t.GetLocalScale().z});
            b.SetAlpha(b.alpha);
        }
    // Cleared only after the reset above; otherwise the old clip's pose would be read below as the
    // new rest.
    bound.clear();
    if (!clip) return;
    for (int i = 0; i < clip->CountParts(); i++) {
        const std::string& path = clip->GetPartName(i);
        // An empty path means the object itself; a path that Find misses is searched for deeper
        // down.
        SceneObject* child = path.empty() ? &GetObject() : GetObject().Find(path);
        if (!child) child = GetObject().FindDeep(path);
        if (!child) {
            Log::Error("Animation {0}: {1} has no {2}", clip->GetName(), GetObject().GetName(), path);
            continue;
        }
        const Transform& t = child->GetTransform();
        Vec3 scale = t.GetLocalScale();
        auto* group = child->Get<CanvasGroup>();
        auto* renderer = child->Get<Renderer>();
        const float alpha = group ? group->GetAlpha() : renderer ? renderer->GetAlpha() : 1;
        // The part's index is stored because skipped parts make this list shorter than the clip's.
        bound.push_back({child, i, group, renderer, t.GetLocalPosition().XY(), {scale.x, scale.y}, t.GetLocalRotation(),
            alpha, clip->Fades(i)});
    }
}

void Animator::Apply() {
    if (!clip) return;
    // Fractions are kept: progress 0.25 of 50 frames is frame 12.5.
    float frame = Clamp01(progress) * float(clip->GetFrames());
    for (const Bound& b : bound) {
        if (!b.child) continue;
        Clip::Pose pose = clip->GetPose(b.part, frame);
        Transform& t = b.child->GetTransform();
        // Lengths in clips are pixels; under a canvas those are the units.
        t.SetLocalPosition(b.position + pose.position * (t.AsRect() ? 100.f : 1.f));
        t.SetLocalRotation(b.turn + pose.turn);
        t.SetLocalScale({b.scale.x * pose.scale.x, b.scale.y * pose.scale.y, t.GetLocalScale().z});
        // Alpha multiplies like scale: a rest of 0.5 under a pose of 0.5 gives 0.25.
        b.SetAlpha(b.alpha * pose.color.a);
    }
}

static Registered<Animator> registered("Animator");

}  // namespace Engine
