#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Input.h"
#include "engine/Static.h"

namespace Engine {

static Registered<PointerTarget> registered("PointerTarget");

namespace {

struct Finger {
    int id;
    Vec2 start, at;
    Ref<SceneObject> hit;  // what lies under it in this frame
    Ref<PointerTarget> over, pressed, dragged;
    bool moved = false, gone = false;
};
struct Pointers {
    std::vector<Finger> fingers;
    std::vector<PointerTarget*> targets;
    std::vector<Canvas*> canvases;  // from above to below, for one look
    Event<Vec2> onTouch;
    bool enabled = true;

    Finger* Find(int id) {
        for (Finger& f : fingers)
            if (f.id == id) return &f;
        return nullptr;
    }
};
Static<Pointers> pointers;

}  // namespace

static bool Covers(const RectTransform& rect, Vec2 world) {
    const Affine& m = rect.ToWorld();
    // Scaled to nothing it can't be touched.
    if (std::abs(m.a * m.d - m.b * m.c) < 1e-12f) return false;
    return rect.GetRect().Contains(m.Inverse() * world);
}

/// The topmost of what catches touches there, on the object and below.
static SceneObject* Topmost(SceneObject* object, Vec2 world, bool isRoot) {
    if (!object->IsActiveInScene()) return nullptr;
    const RectTransform* rect = object->GetRect();
    bool catches = false;
    for (Component* c : object->GetComponents()) {
        if (!c->IsEnabled()) continue;
        switch (c->GetKind()->touchRole) {
            case TouchRole::None:
                break;
            case TouchRole::Canvas:
                if (!isRoot) return nullptr;  // asked by itself
                break;
            case TouchRole::Group:
                if (!static_cast<CanvasGroup*>(c)->TakesTouches) return nullptr;
                break;
            case TouchRole::Mask:
                if (rect && !Covers(*rect, world)) return nullptr;
                break;
            case TouchRole::Graphic:
                catches |= static_cast<Graphic*>(c)->TakesTouches;
                break;
            case TouchRole::Target:
                catches |= static_cast<PointerTarget*>(c)->Blocks;
                break;
        }
    }
    auto children = object->GetChildren();
    for (std::size_t i = children.size(); i-- > 0;)
        if (SceneObject* found = Topmost(children[i], world, false)) return found;
    return catches && rect && Covers(*rect, world) ? object : nullptr;
}

static bool IsInCanvas(const SceneObject* object) {
    for (; object; object = object->GetParent())
        for (const Component* c : object->GetComponents())
            if (c->GetKind()->touchRole == TouchRole::Canvas) return true;
    return false;
}

static SceneObject* Hit(Vec2 pixels) {
    Vec2 world = Camera::ScreenToWorld(pixels);
    auto& canvases = pointers->canvases;
    canvases.assign(Canvas::GetAll().begin(), Canvas::GetAll().end());
    std::ranges::sort(canvases, [](Canvas* a, Canvas* b) {
        if (a->GetLayer() != b->GetLayer()) return a->GetLayer() > b->GetLayer();
        if (a->GetOrder() != b->GetOrder()) return a->GetOrder() > b->GetOrder();
        return a->GetObject().GetTreeOrder() > b->GetObject().GetTreeOrder();
    });
    for (Canvas* canvas : canvases)
        if (SceneObject* found = Topmost(&canvas->GetObject(), world, true)) return found;

    // Things of the world: their pictures are where they can be touched.
    SceneObject* best = nullptr;
    const Renderer* above = nullptr;
    for (PointerTarget* target : pointers->targets) {
        if (IsInCanvas(&target->GetObject())) continue;
        target->GetObject().Each<Renderer>(
            [&](const Renderer& r) {
                if (!r.GetBounds().Contains(world)) return;
                auto key = [](const Renderer& x) {
                    return std::make_tuple(
                        x.GetLayer(), x.GetOrder(), -x.GetTransform().GetPosition().z, x.GetObject().GetTreeOrder());
                };
                if (!above || key(r) > key(*above)) best = &target->GetObject(), above = &r;
            },
            false);
    }
    return best;
}

void PointerTarget::Describe(Fields& f) { f("Blocks", Blocks); }
void PointerTarget::Enabled() { pointers->targets.push_back(this); }
void PointerTarget::Disabled() { std::erase(pointers->targets, this); }

void PointerTarget::SetSystemEnabled(bool on) { pointers->enabled = on; }
bool PointerTarget::IsSystemEnabled() { return pointers->enabled; }
Event<Vec2>& PointerTarget::OnTouch() { return pointers->onTouch; }

SceneObject* PointerTarget::At(Vec2 pixels) {
    if (!pointers->enabled) return nullptr;
    SceneObject* hit = Hit(pixels);
    auto* target = hit ? hit->GetAbove<PointerTarget>() : nullptr;
    return target ? &target->GetObject() : hit;
}

bool PointerTarget::IsOver(int finger) {
    if (!pointers->enabled) return false;
    if (const Finger* known = pointers->Find(finger)) return known->hit;
    const Touch* touch = Input::FindTouch(finger);
    return touch && At(touch->position);
}

using Told = Event<const PointerEvent&> PointerTarget::*;
static void Tell(const Ref<PointerTarget>& target, Told what, const PointerEvent& event) {
    if (PointerTarget* t = target.Get()) Scene::Guard([&] { (t->*what)(event); });
}

/// Also under a finger that rests: things come and go there.
static void LookBelow(Finger& finger, const PointerEvent& event) {
    finger.hit = PointerTarget::At(event.position);
    Ref<PointerTarget> now = finger.hit ? finger.hit->Get<PointerTarget>() : nullptr;
    if (now && !now->IsEnabled()) now = nullptr;  // a picture on it was hit
    if (now.Get() == finger.over.Get()) return;
    Tell(finger.over, &PointerTarget::OnLeave, event);
    finger.over = now;
    Tell(now, &PointerTarget::OnEnter, event);
}

static void TryDrag(Finger& finger, const PointerEvent& event) {
    if (event.delta == Vec2()) return;
    // A fingertip rolls a good millimetre while it taps.
    if (!finger.moved && (event.position - finger.start).Length() > Screen::GetSize().y / 100) {
        finger.moved = true;
        finger.dragged = finger.pressed;
        Tell(finger.dragged, &PointerTarget::OnDragBegin, event);
    }
    if (finger.moved) Tell(finger.dragged, &PointerTarget::OnDragMove, event);
}

static void Follow(Finger& finger, const Touch& touch) {
    const PointerEvent event{touch.finger, touch.position, touch.position - finger.at};
    const bool begins = touch.phase == TouchPhase::Began, canceled = touch.phase == TouchPhase::Canceled;
    const bool ends = canceled || touch.phase == TouchPhase::Ended, enabled = pointers->enabled;
    finger.at = touch.position;
    if (enabled) {
        if (begins) Scene::Guard([&] { pointers->onTouch(touch.position); });
        LookBelow(finger, event);
        if (begins) {
            finger.pressed = finger.over;
            Tell(finger.pressed, &PointerTarget::OnPress, event);
        }
        TryDrag(finger, event);
        // It may have heard so while it refused to listen.
        if (ends && finger.over.Get() != finger.pressed.Get()) Tell(finger.pressed, &PointerTarget::OnLeave, event);
    } else {
        finger.hit = nullptr, finger.over = nullptr;
    }
    if (!ends) return;
    Tell(finger.pressed, enabled && !canceled ? &PointerTarget::OnRelease : &PointerTarget::OnCancel, event);
    Tell(finger.over, &PointerTarget::OnLeave, event);
    Tell(finger.dragged, &PointerTarget::OnDragEnd, event);
    finger.gone = true;
}

void PointerTarget::Dispatch() {
    std::erase_if(pointers->fingers, [](const Finger& f) { return f.gone; });
    for (const Touch& touch : Input::GetTouches()) {
        const Finger* known = pointers->Find(touch.finger);
        if (!known) {
            if (touch.phase != TouchPhase::Began || !pointers->enabled) continue;
            known = &pointers->fingers.emplace_back(Finger{touch.finger, touch.position, touch.position});
        }
        // Listeners may end the game, or lead here again: work on a copy.
        Finger finger = *known;
        Follow(finger, touch);
        if (Finger* still = pointers->Find(finger.id)) *still = finger;
    }
}

}  // namespace Engine
