/*
 * Switches components on and off, keeps the routines they run, and holds the table in which
 * templates' names lead to component kinds.
 */
#include "engine/Component.h"
#include "engine/SceneObject.h"
#include <map>

namespace Engine {

Transform& Component::GetTransform() const { return object->GetTransform(); }

void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    // On an object that isn't active only the flag changes.
    if (!object || !object->IsActiveInScene()) return;
    if (on) object->SwitchOn(this);
    else object->SwitchOff(this);
}

void Component::Run(Async<> routine) {
    // Clears out finished routines at each call, so the list doesn't grow without end.
    std::erase_if(routines, [](const Async<>& r) { return r.IsDone(); });
    if (!working) routine.Kill();
    else if (!routine.IsDone()) routines.push_back(std::move(routine));
}

// Filled before main by the components' own files; never changes after.
static std::map<std::string, const ComponentKind*, std::less<>>& Kinds() {
    // Made at first use, since static objects in other files add to it in no fixed order.
    static std::map<std::string, const ComponentKind*, std::less<>> kinds;
    return kinds;
}

const ComponentKind* ComponentKind::Find(std::string_view name) {
    auto found = Kinds().find(name);
    return found == Kinds().end() ? nullptr : found->second;
}

void ComponentKind::Add(std::string_view name, const ComponentKind* kind) { Kinds().emplace(name, kind); }

}  // namespace Engine
