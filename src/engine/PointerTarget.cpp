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
    Ref<PointerTarget> over, pressed, dragged;
    bool moved = false;
};
struct Pointers {
    std::vector<Finger> fingers;
    std::vector<PointerTarget*> targets;
    bool enabled = true;
};
Static<Pointers> pointers;

bool Covers(const RectTransform& rect, Vec2 world) {
    const Affine& m = rect.ToWorld();
    // Scaled to nothing it can't be touched.
    if (std::abs(m.a * m.d - m.b * m.c) < 1e-12f) return false;
    return rect.GetRect().Contains(m.Inverse() * world);
}

/// The topmost of what catches touches there, on the object and below.
SceneObject* Topmost(SceneObject* object, Vec2 world, bool isRoot) {
    if (!object->IsActiveInScene()) return nullptr;
    const RectTransform* rect = object->GetRect();
    bool catches = false;
    for (Component* c : object->GetComponents()) {
        if (!c->IsEnabled()) continue;
        if (!isRoot && dynamic_cast<Canvas*>(c)) return nullptr;  // asked by itself
        if (auto* group = dynamic_cast<CanvasGroup*>(c); group && !group->takesTouches) return nullptr;
        if (dynamic_cast<RectMask*>(c) && rect && !Covers(*rect, world)) return nullptr;
        if (auto* graphic = dynamic_cast<Graphic*>(c)) catches |= graphic->takesTouches;
        if (auto* target = dynamic_cast<PointerTarget*>(c)) catches |= target->blocks;
    }
    auto children = object->GetChildren();
    for (std::size_t i = children.size(); i-- > 0;)
        if (SceneObject* found = Topmost(children[i], world, false)) return found;
    return catches && rect && Covers(*rect, world) ? object : nullptr;
}

SceneObject* Hit(Vec2 pixels) {
    Vec2 world = Camera::ScreenToWorld(pixels);
    std::vector<Canvas*> canvases(Canvas::GetAll().begin(), Canvas::GetAll().end());
    std::sort(canvases.begin(), canvases.end(), [](Canvas* a, Canvas* b) {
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
        if (target->GetObject().GetAbove<Canvas>()) continue;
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
}  // namespace

void PointerTarget::Describe(Fields& f) { f("Blocks", blocks); }
void PointerTarget::Enabled() { pointers->targets.push_back(this); }
void PointerTarget::Disabled() { std::erase(pointers->targets, this); }

void PointerTarget::SetSystemEnabled(bool on) { pointers->enabled = on; }
bool PointerTarget::IsSystemEnabled() { return pointers->enabled; }

SceneObject* PointerTarget::At(Vec2 pixels) {
    if (!pointers->enabled) return nullptr;
    SceneObject* hit = Hit(pixels);
    auto* target = hit ? hit->GetAbove<PointerTarget>() : nullptr;
    return target ? &target->GetObject() : hit;
}

bool PointerTarget::IsOver(int finger) {
    for (const Touch& touch : Input::GetTouches())
        if (touch.finger == finger) return At(touch.position);
    return false;
}

void PointerTarget::Dispatch() {
    auto& [fingers, targets, enabled] = *pointers;
    for (const Touch& touch : Input::GetTouches()) {
        auto place =
            std::find_if(fingers.begin(), fingers.end(), [&](const Finger& f) { return f.id == touch.finger; });
        bool over = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
        if (!enabled) {
            if (over && place != fingers.end()) fingers.erase(place);
            continue;
        }
        bool begins = touch.phase == TouchPhase::Began;
        if (place == fingers.end()) {
            if (!begins) continue;
            place = fingers.insert(place, Finger{touch.finger, touch.position, touch.position, {}, {}, {}, false});
        }
        // Listeners may end the game, or lead here again: work on a copy.
        Finger finger = *place;
        PointerEvent event{touch.finger, touch.position, touch.position - finger.at};
        auto tell = [&](const Ref<PointerTarget>& target, Event<const PointerEvent&> PointerTarget::* what) {
            if (PointerTarget* t = target.Get()) Scene::Guard([&] { (t->*what)(event); });
        };
        bool moves = event.delta != Vec2();
        finger.at = touch.position;
        if (begins || moves) {
            SceneObject* hit = At(touch.position);
            Ref<PointerTarget> now = hit ? hit->Get<PointerTarget>() : nullptr;
            if (now.Get() != finger.over.Get()) {
                tell(finger.over, &PointerTarget::onLeave);
                finger.over = now;
                tell(now, &PointerTarget::onEnter);
            }
        }
        if (begins) {
            finger.pressed = finger.over;
            tell(finger.pressed, &PointerTarget::onPress);
        }
        if (moves && !finger.moved && (touch.position - finger.start).Length() > Screen::GetSize().y / 160) {
            finger.moved = true;
            finger.dragged = finger.pressed;
            tell(finger.dragged, &PointerTarget::onDragBegin);
        }
        if (moves && finger.moved) tell(finger.dragged, &PointerTarget::onDrag);
        if (over) {
            tell(finger.pressed, &PointerTarget::onRelease);
            tell(finger.over, &PointerTarget::onLeave);
            if (finger.moved) tell(finger.dragged, &PointerTarget::onDragEnd);
        }
        auto& all = pointers->fingers;
        place = std::find_if(all.begin(), all.end(), [&](const Finger& f) { return f.id == touch.finger; });
        if (place == all.end()) continue;
        if (over) all.erase(place);
        else *place = finger;
    }
}

}  // namespace Engine
