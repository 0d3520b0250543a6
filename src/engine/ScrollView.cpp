#include "engine/ScrollView.h"
#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Time.h"

namespace Engine {

static Registered<ScrollView> registered("ScrollView");

void ScrollView::Describe(Fields& f) { f("Content", content)("Vertical", Vertical)("Horizontal", Horizontal); }

void ScrollView::Created() {
    if (auto* target = GetObject().GetOrAdd<PointerTarget>()) {
        target->OnDragBegin.Add(this, &ScrollView::BeginDrag);
        target->OnDragMove.Add(this, &ScrollView::Drag);
        target->OnDragEnd.Add(this, &ScrollView::EndDrag);
    }
}
void ScrollView::Disabled() {
    StopMoving();
    leader.reset();
    if (content) SetOffset(GetOffset() - Beyond(GetOffset()));
}

Vec2 ScrollView::GetOffset() const {
    const RectTransform* rect = content ? content->GetRect() : nullptr;
    const RectTransform* view = GetObject().GetRect();
    if (!rect || !view) return {};
    // The content's upper left corner, seen from the view's.
    Rect inner = rect->GetRect(), outer = view->GetRect();
    Vec2 corner = view->InverseTransformPoint(rect->TransformPoint({inner.x, inner.Top()}));
    return {outer.x - corner.x, corner.y - outer.Top()};
}
void ScrollView::SetOffset(Vec2 offset) {
    if (!content) return;
    Vec2 move = offset - GetOffset();
    if (!Horizontal) move.x = 0;
    if (!Vertical) move.y = 0;
    if (move.SquareLength() < 1e-6f) return;
    RectTransform* rect = content->GetRect();
    rect->SetAnchoredPosition(rect->GetAnchoredPosition() + Vec2(-move.x, move.y));
    OnScroll();
}
Vec2 ScrollView::GetRange() const {
    if (!content) return {};
    Vec2 more = content->GetRect()->GetSize() - GetObject().GetRect()->GetSize();
    return {Horizontal ? std::max(0.f, more.x) : 0, Vertical ? std::max(0.f, more.y) : 0};
}
Vec2 ScrollView::Beyond(Vec2 offset) const {
    // Where it doesn't scroll there is only a rounding error.
    Vec2 range = GetRange();
    return {Horizontal ? offset.x - std::clamp(offset.x, 0.f, range.x) : 0,
        Vertical ? offset.y - std::clamp(offset.y, 0.f, range.y) : 0};
}
float ScrollView::UnitsPerPixel() const {
    return (Camera::ScreenToWorld({1, 0}) - Camera::ScreenToWorld({0, 0})).x /
        std::max(1e-6f, std::abs(GetTransform().GetWorldScale().x));
}

void ScrollView::StopMoving() {
    speed = moved = {};
    glide.reset();
}

void ScrollView::ScrollTo(Vec2 offset, float seconds, Call<void()> onEnd) {
    StopMoving();
    if (seconds > 0) {
        leader.reset();
        glide = {GetOffset(), offset, seconds, 0, std::move(onEnd)};
    } else {
        SetOffset(offset);  // a finger that drags goes on from there
        if (onEnd) onEnd();
    }
}

/// Two thumbs take turns, and one comes down before the other leaves: the latest leads.
void ScrollView::BeginDrag(const PointerEvent& event) {
    StopMoving();
    leader = event.pointer;
}

// The further a finger pulls beyond the end, the less of its way it goes: of a whole view's side never all.
constexpr float Give = .55f;
static float GoBeyond(float pull, float side) { return pull * side / (std::abs(pull) + side / Give); }
static float FindPull(float beyond, float side) {
    return beyond * side / (Give * std::max(side - std::abs(beyond), 1.f));
}

void ScrollView::Drag(const PointerEvent& event) {
    if (!content || event.pointer != leader) return;
    const Vec2 size = GetObject().GetRect()->GetSize(), way = event.delta * UnitsPerPixel(), before = GetOffset();
    Vec2 beyond = Beyond(before), offset = before - beyond;
    offset += Vec2(FindPull(beyond.x, size.x), FindPull(beyond.y, size.y));
    offset += Vec2(Horizontal ? -way.x : 0, Vertical ? way.y : 0);
    beyond = Beyond(offset);
    SetOffset(offset - beyond + Vec2(GoBeyond(beyond.x, size.x), GoBeyond(beyond.y, size.y)));
    moved += GetOffset() - before;
}

void ScrollView::EndDrag(const PointerEvent& event) {
    if (event.pointer == leader) leader.reset();
}

void ScrollView::LateUpdate() {
    if (!content) return;
    float dt = Time::Delta();
    if (leader || moved != Vec2()) {  // a phone may tell a flick's last piece only as the finger leaves
        // Also while the finger rests: then it stays where it is let go.
        const float keeps = std::exp(-dt * 21);
        if (dt > 0) speed = speed * keeps + std::exchange(moved, {}) * ((1 - keeps) / dt);
        return;
    }
    if (std::ranges::any_of(Input::GetTouches(), [](const Touch& t) { return t.phase == TouchPhase::Began; }))
        speed = {};  // or what is touched would run away from under the finger
    if (glide) {
        glide->time += dt;
        const float t = Clamp01(glide->time / glide->duration);
        SetOffset(Lerp(glide->from, glide->to, t * t * (3 - 2 * t)));
        if (t < 1) return;
        auto onEnd = std::move(glide->onEnd);
        glide.reset();
        if (onEnd) onEnd();
        return;
    }
    const Vec2 offset = GetOffset(), beyond = Beyond(offset);
    if (beyond != Vec2()) {
        speed = speed * std::exp(-dt * 18);
        SetOffset(offset - beyond * (beyond.Length() > .5f ? 1 - std::exp(-dt * 14) : 1) + speed * dt);
    } else if (speed.SquareLength() > 25) {
        speed = speed * std::exp(-dt * 2);
        SetOffset(offset + speed * dt);
    } else {
        speed = {};
    }
}

}  // namespace Engine
