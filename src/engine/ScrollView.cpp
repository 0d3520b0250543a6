#include "engine/ScrollView.h"
#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Time.h"

namespace Engine {

static Registered<ScrollView> registered("ScrollView");

void ScrollView::Describe(Fields& f) {
    f("Content", content)("Movement", Movement)("Vertical", Vertical)("Horizontal", Horizontal);
}

void ScrollView::Created() {
    if (auto* target = GetObject().GetOrAdd<PointerTarget>()) {
        target->OnDragBegin.Add(this, &ScrollView::BeginDrag);
        target->OnDragMove.Add(this, &ScrollView::Drag);
        target->OnDragEnd.Add(this, &ScrollView::EndDrag);
    }
}
void ScrollView::Disabled() {
    StopMoving();
    dragged = false;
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
    duration = 0;
    onEnd = {};
}

void ScrollView::ScrollTo(Vec2 offset, float seconds, Call<void()> end) {
    StopMoving();
    if (seconds <= 0) {
        SetOffset(offset);
        wanted = GetOffset();  // a finger that drags goes on from there
        if (end) end();
        return;
    }
    dragged = false;
    from = GetOffset(), to = offset, time = 0, duration = seconds;
    onEnd = std::move(end);
}

/// Two thumbs take turns, and one comes down before the other leaves: the latest leads.
void ScrollView::BeginDrag(const PointerEvent& event) {
    if (!content) return;
    StopMoving();
    dragged = true;
    leader = event.pointer;
    wanted = GetOffset();
}

void ScrollView::Drag(const PointerEvent& event) {
    if (!dragged || !content || event.pointer != leader) return;
    Vec2 move = event.delta * UnitsPerPixel();
    move = {Horizontal ? -move.x : 0, Vertical ? move.y : 0};
    wanted += move;
    Vec2 beyond = Beyond(wanted), shown = wanted - beyond;
    if (Movement == Movement::Elastic) {
        // The further out, the harder it goes.
        Vec2 size = GetObject().GetRect()->GetSize();
        auto soft = [](float v, float side) {
            return v == 0 ? 0 : (v > 0 ? 1.f : -1.f) * side * (1 - 1 / (std::abs(v) * .55f / side + 1));
        };
        shown += Vec2(soft(beyond.x, size.x), soft(beyond.y, size.y));
    }
    const Vec2 before = GetOffset();
    SetOffset(shown);
    moved += GetOffset() - before;
}

void ScrollView::EndDrag(const PointerEvent& event) {
    if (event.pointer == leader) dragged = false;
}

void ScrollView::LateUpdate() {
    if (!content) return;
    float dt = Time::Delta();
    if (dragged || moved != Vec2()) {  // a phone may tell a flick's last piece only as the finger leaves
        // Also while the finger rests: then it stays where it is let go.
        const float keeps = std::exp(-dt * 21);
        if (dt > 0) speed = speed * keeps + std::exchange(moved, {}) * ((1 - keeps) / dt);
        return;
    }
    if (std::ranges::any_of(Input::GetTouches(), [](const Touch& t) { return t.phase == TouchPhase::Began; }))
        speed = {};  // or what is touched would run away from under the finger
    if (duration > 0) {
        time += dt;
        float t = Clamp01(time / duration);
        t = t * t * (3 - 2 * t);
        SetOffset(from + (to - from) * t);
        if (time >= duration) {
            duration = 0;
            auto end = std::exchange(onEnd, {});
            if (end) end();
        }
        return;
    }
    Vec2 offset = GetOffset(), beyond = Beyond(offset);
    if (beyond != Vec2()) {
        float left = std::exp(-dt * 14);
        speed = speed * std::exp(-dt * 18);
        Vec2 next =
            offset - beyond * (Movement == Movement::Elastic && beyond.Length() > .5f ? 1 - left : 1) + speed * dt;
        SetOffset(next);
    } else if (speed.SquareLength() > 25) {
        speed = speed * std::exp(-dt * 2);
        SetOffset(offset + speed * dt);
        if (Movement == Movement::Clamped && Beyond(GetOffset()) != Vec2()) {
            SetOffset(GetOffset() - Beyond(GetOffset()));
            speed = {};
        }
    } else {
        speed = {};
    }
}

}  // namespace Engine
