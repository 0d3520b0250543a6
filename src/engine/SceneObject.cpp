/*
 * Holds the tree of scene objects and tells components when they are created, enabled, disabled
 * and destroyed. SetParent links an object through Detach and AddTo, then RefreshActive works out
 * whether it is on and passes a change down the subtree. Components that are on sit in the shared
 * World's rounds, which Scene::Update and LateUpdate call. Destroy switches off, tells the
 * components and unlinks at once, but the memory waits in World's list until Scene::Sweep. Changes
 * to the tree raise treeVersion, and the drawing order is counted anew only when asked for.
 */
#include "engine/SceneObject.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/Static.h"

namespace Engine {

namespace {

/// Components to call each frame. Who leaves during a round leaves a gap; who comes waits for the next.
struct Round {
    std::vector<Component*> members;
    bool gaps = false;

    // Only empties the slot: erasing would shift later members under a running Call, which would
    // then skip one.
    void Remove(Component* component) {
        for (auto& member : members)
            if (member == component) {
                member = nullptr;
                gaps = true;
                return;
            }
    }
    template <class F> void Call(F&& call) {
        // The count is fixed before the first call, and access is by index because a push_back may
        // move the array. With three members, one added by the second makes the size 4, but the
        // loop still ends after index 2.
        for (std::size_t i = 0, count = members.size(); i < count; i++)
            if (members[i]) Scene::Guard([&] { call(members[i]); });
        if (gaps) std::erase(members, nullptr);
        gaps = false;
    }
};

struct World {
    // The oldest static, so the last to be cleared.
    ~World() { Scene::Clear(); }
    std::vector<SceneObject*> roots, destroyed;
    Round updates, lateUpdates;
    Ref<SceneObject> hidden;
    unsigned treeVersion = 1, numbered = 0;
    int objects = 0;
};
Static<World> world;

}  // namespace

SceneObject::SceneObject(std::string_view name, Kind kind) : name(name) {
    if (kind == Kind::Rect) transform.reset(new RectTransform(this));
    else transform.reset(new Transform(this));
    world->objects++;
}

// Frees the subtree without telling its components and without leaving the parent's list, so it
// must be unlinked first. Destroy sees to both.
SceneObject::~SceneObject() {
    for (Component* c : components) delete c;
    for (SceneObject* child : children) delete child;
    world->objects--;
}

SceneObject* SceneObject::CreateLoose(std::string_view name, Kind kind) { return new SceneObject(name, kind); }

SceneObject* SceneObject::Create(std::string_view name, SceneObject* parent, Kind kind) {
    auto* object = new SceneObject(name, kind);
    object->SetParent(parent, Keep::Local);
    return object;
}

std::vector<SceneObject*>& SceneObject::Siblings() const { return parent ? parent->children : world->roots; }

// Its parent's layout group has to place its children anew.
void SceneObject::LayoutChanged() const {
    if (parent && parent->layout) LayoutQueue::Add(parent->layout);
}

void SceneObject::Detach() {
    if (loose) return;
    // While parent is still set: LayoutChanged looks there.
    LayoutChanged();
    std::erase(Siblings(), this);
    loose = true;
    parent = nullptr;
    world->treeVersion++;
}

void SceneObject::AddTo(SceneObject* to, int index) {
    parent = to;
    loose = false;
    auto& siblings = Siblings();
    if (siblings.empty()) siblings.reserve(8);  // effects come and go
    // An index past the end means last: SetParent's 1 << 30 among three siblings becomes 3.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    world->treeVersion++;
    LayoutChanged();
    transform->Moved();
}

void SceneObject::SetParent(SceneObject* to, Keep keep) {
    if (destroyed) return;
    if (to && (to == this || to->IsUnder(this) || to->destroyed)) {
        // Under something that is going away it goes with it.
        if (to->destroyed) Destroy();
        else Log::Error("{0} can't hang under {1}", name, to->name);
        return;
    }
    bool keepsWorld = keep == Keep::World && !loose && to != parent;
    Vec3 place = keepsWorld ? transform->GetPosition() : Vec3();
    Vec2 size = keepsWorld ? transform->GetWorldScale() : Vec2();
    float turn = keepsWorld ? transform->GetWorldRotation() : 0;
    Detach();
    AddTo(to, 1 << 30);
    if (keepsWorld) {
        Vec2 outer = to ? to->GetTransform().GetWorldScale() : Vec2(1, 1);
        Vec3 old = transform->scale;
        // World scale is the parent's times its own, so 2 under a parent of 4 needs a local .5. A
        // parent scaled to 0 allows no division, and the old local value stays.
        transform->SetLocalScale({outer.x ? size.x / outer.x : old.x, outer.y ? size.y / outer.y : old.y, old.z});
        if (turn || transform->GetLocalRotation() || (to && to->GetTransform().GetWorldRotation()))
            transform->SetLocalRotation(turn - (to ? to->GetTransform().GetWorldRotation() : 0));
        transform->SetPosition(place);
    }
    // Last, so that components switched on here find the object in its final place.
    RefreshActive();
}

SceneObject* SceneObject::GetChild(int index) const {
    return index >= 0 && index < GetChildCount() ? children[index] : nullptr;
}

int SceneObject::GetSiblingIndex() const {
    auto& siblings = Siblings();
    return int(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (loose || destroyed) return;
    auto& siblings = Siblings();
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    world->treeVersion++;
    LayoutChanged();
}

bool SceneObject::IsUnder(const SceneObject* ancestor) const {
    for (const SceneObject* o = parent; o; o = o->parent)
        if (o == ancestor) return true;
    return false;
}

// Splits at the first slash: "Timer/Text" looks for "Timer" here and for the rest, from position
// 6, below it. When a child of the right name lacks the rest, the next of the same name is tried.
SceneObject* SceneObject::Find(std::string_view path) const {
    std::string_view first = path.substr(0, path.find('/'));
    for (SceneObject* child : children)
        if (child->name == first) {
            if (first.size() == path.size()) return child;
            if (SceneObject* found = child->Find(path.substr(first.size() + 1))) return found;
        }
    return nullptr;
}

SceneObject* SceneObject::Need(std::string_view path) const {
    SceneObject* found = Find(path);
    if (!found) found = FindDeep(path);
    if (!found) throw std::runtime_error(Format("{0} has no \"{1}\"", name, path));
    return found;
}
SceneObject* SceneObject::FindDeep(std::string_view wanted) const {
    for (SceneObject* child : children) {
        if (child->name == wanted) return child;
        if (SceneObject* found = child->FindDeep(wanted)) return found;
    }
    return nullptr;
}

void SceneObject::SetActive(bool on) {
    if (active == on || destroyed) return;
    active = on;
    LayoutChanged();
    RefreshActive();
}

// Works out the state from its own switch, the parent's state and whether the topmost ancestor is
// in the scene. SetParent and SetActive run it after their change; when the result is the same, no
// component is told.
void SceneObject::RefreshActive() {
    const SceneObject* top = this;
    while (top->parent) top = top->parent;
    bool now = active && !destroyed && !top->loose && (!parent || parent->activeInScene);
    if (now == activeInScene) return;
    world->treeVersion++;
    if (now) SwitchOn();
    else SwitchOff();
}

// The calls below may do anything to the tree, so each loop starts over when the list it walks has changed.

void SceneObject::SwitchOn() {
    // Set before any callback, so that one which switches the object off ends both loops.
    activeInScene = true;
    for (std::size_t i = 0; i < components.size() && activeInScene; i++) {
        Component* c = components[i];
        if (c->enabled && !c->working) SwitchOn(c);
        // Adding one to this value wraps to 0, so the loop starts over. Components already working
        // are passed over and don't get a second call.
        if (i >= components.size() || components[i] != c) i = std::size_t(-1);
    }
    for (std::size_t i = 0; i < children.size() && activeInScene; i++) {
        SceneObject* child = children[i];
        if (child->active && !child->activeInScene) child->SwitchOn();
        if (i >= children.size() || children[i] != child) i = std::size_t(-1);
    }
}

void SceneObject::SwitchOff() {
    activeInScene = false;
    for (std::size_t i = 0; i < children.size() && !activeInScene; i++) {
        SceneObject* child = children[i];
        if (child->activeInScene) child->SwitchOff();
        if (i >= children.size() || children[i] != child) i = std::size_t(-1);
    }
    for (std::size_t i = 0; i < components.size() && !activeInScene; i++) {
        Component* c = components[i];
        SwitchOff(c);
        if (i >= components.size() || components[i] != c) i = std::size_t(-1);
    }
}

void SceneObject::SwitchOn(Component* c) {
    c->working = true;
    if (!c->created) {
        c->created = true;
        Scene::Guard([&] { c->Created(); });
        // Created may have switched it off again or removed it, and then it must not join the
        // rounds. It can still be read here, as Remove leaves the memory to Sweep.
        if (!c->working) return;
    }
    if (c->kind->updates) world->updates.members.push_back(c);
    if (c->kind->updatesLate) world->lateUpdates.members.push_back(c);
    Scene::Guard([&] { c->Enabled(); });
}

void SceneObject::SwitchOff(Component* c) {
    if (!c->working) return;
    c->working = false;
    if (c->kind->updates) world->updates.Remove(c);
    if (c->kind->updatesLate) world->lateUpdates.Remove(c);
    // Taken out first, so the loop walks a list of its own, whatever happens to the component's.
    auto routines = std::move(c->routines);
    c->routines.clear();
    for (auto& routine : routines) routine.Kill();
    Scene::Guard([&] { c->Disabled(); });
}

Component* SceneObject::Add(const ComponentKind* kind) {
    Component* c = kind->make();
    c->object = this;
    c->kind = kind;
    hasScope |= kind->isScope;
    components.push_back(c);
    if (activeInScene && c->enabled) SwitchOn(c);
    return c;
}

void SceneObject::Remove(Component* component) {
    auto place = std::ranges::find(components, component);
    if (place == components.end()) return;
    SwitchOff(component);
    if (component->created) Scene::Guard([&] { component->Destroyed(); });
    std::erase(components, component);
    component->LeaveRefs();
    // Its own call may be the one that removes it: the memory goes with the next sweep.
    auto* grave = new SceneObject("", Kind::Plain);
    // The grave's destructor frees it. CountObjects includes the grave until then.
    grave->components.push_back(component);
    world->destroyed.push_back(grave);
}

void SceneObject::Destroy() {
    if (destroyed) return;
    // Set first: a callback that destroys it again, moves it or switches it must have no effect.
    destroyed = true;
    if (activeInScene) {
        world->treeVersion++;
        SwitchOff();
    }
    DestroyTree();
    Detach();
    world->destroyed.push_back(this);
}

// Marks the whole subtree, so that a later Destroy of a child can't put it on the list and free it
// twice. A component leaves its Refs only after its own Destroyed call.
void SceneObject::DestroyTree() {
    destroyed = true;
    for (std::size_t i = 0; i < components.size(); i++) {
        Component* c = components[i];
        if (c->created) Scene::Guard([&] { c->Destroyed(); });
        c->LeaveRefs();
    }
    for (std::size_t i = 0; i < children.size(); i++) children[i]->DestroyTree();
    LeaveRefs();
}

SceneObject* SceneObject::Clone() const {
    SceneObject* copy = Clone(parent);
    copy->SetSiblingIndex(GetSiblingIndex() + 1);
    return copy;
}

SceneObject* SceneObject::Clone(SceneObject* under) const {
    // Old handle to new, for each object and component of the subtree, so that Describe can turn
    // references to the originals into references to the copies.
    std::vector<std::pair<Handle, Handle>> copied;
    SceneObject* copy = CopyTree(nullptr, copied);
    if (copied.size() > 16) std::ranges::sort(copied, [](auto& a, auto& b) { return a.first.place < b.first.place; });
    Fields fields(Fields::Mode::Copy, name);
    fields.Copied = &copied;
    copy->Each<Component>([&](Component& c) { c.Describe(fields); });
    // Only now, when the references are settled, can Created and Enabled run.
    copy->SetParent(under, Keep::Local);
    return copy;
}

SceneObject* SceneObject::CopyTree(SceneObject* under, std::vector<std::pair<Handle, Handle>>& copied) const {
    auto* copy = new SceneObject(name, GetRect() ? Kind::Rect : Kind::Plain);
    copied.emplace_back(GetHandle(), copy->GetHandle());
    if (const RectTransform* rect = GetRect()) static_cast<RectTransform&>(*copy->transform) = *rect;
    else *copy->transform = *transform;
    copy->transform->object = copy;
    copy->transform->dirty = true;
    copy->active = active;
    copy->hasScope = hasScope;
    if (under) {
        // Linked by hand, without AddTo: the top of the copy is still loose, so there is no order
        // to renew and nothing to switch on yet.
        copy->parent = under;
        copy->loose = false;
        under->children.push_back(copy);
    }
    copy->components.reserve(components.size());
    for (const Component* c : components) {
        Component* other = c->kind->copy(*c);
        other->object = copy;
        other->kind = c->kind;
        copy->components.push_back(other);
        copied.emplace_back(c->GetHandle(), other->GetHandle());
    }
    copy->children.reserve(children.size());
    for (const SceneObject* child : children) child->CopyTree(copy, copied);
    return copy;
}

// Numbers parents before children: a root with children B and D, and C under B, gives 0 for the
// root, then B 1, C 2, D 3. What is off keeps its old number.
void SceneObject::Number(int& next) const {
    treeOrder = next++;
    for (const SceneObject* child : children)
        if (child->activeInScene) child->Number(next);
}

int SceneObject::GetTreeOrder() const {
    if (world->numbered != world->treeVersion) {
        world->numbered = world->treeVersion;
        int next = 0;
        for (const SceneObject* root : world->roots)
            if (root->activeInScene) root->Number(next);
    }
    return treeOrder;
}

std::span<SceneObject* const> Scene::GetRoots() { return world->roots; }

static SceneObject* FindActive(std::span<SceneObject* const> among, std::string_view name) {
    for (SceneObject* o : among) {
        if (!o->IsActiveInScene()) continue;
        if (o->GetName() == name) return o;
        if (SceneObject* found = FindActive(o->GetChildren(), name)) return found;
    }
    return nullptr;
}

SceneObject* Scene::Find(std::string_view path) {
    std::string_view first = path.substr(0, path.find('/'));
    // Only the first active match is followed; if the rest of the path isn't below it, no other
    // object of that name is tried.
    SceneObject* found = FindActive(world->roots, first);
    if (!found || first.size() == path.size()) return found;
    found = found->Find(path.substr(first.size() + 1));
    return found && found->IsActiveInScene() ? found : nullptr;
}

SceneObject* Scene::Hidden() {
    if (!world->hidden) {
        auto* holder = SceneObject::CreateLoose("YarHeap");
        // Off before it becomes a root, so nothing parked under it is switched on by joining the
        // scene.
        holder->SetActive(false);
        holder->SetParent(nullptr);
        world->hidden = holder;
    }
    return world->hidden;
}

void Scene::Update() {
    world->updates.Call([](Component* c) { c->Update(); });
}
void Scene::LateUpdate() {
    world->lateUpdates.Call([](Component* c) { c->LateUpdate(); });
}

void Scene::Sweep() {
    SweepDroppedRoutines();
    for (std::size_t i = 0; i < world->destroyed.size(); i++) delete world->destroyed[i];
    world->destroyed.clear();
}

void Scene::Clear() {
    // Destroyed calls and destructors may make new objects, so it goes round until both lists are
    // empty. Each Destroy takes its root off the list.
    while (!world->roots.empty() || !world->destroyed.empty()) {
        while (!world->roots.empty()) world->roots.back()->Destroy();
        Sweep();
    }
}

int Scene::CountObjects() { return world->objects; }
void Scene::Report() { Log::Exception(std::current_exception()); }

}  // namespace Engine
