#pragma once
#include "engine/Call.h"
#include "engine/Component.h"
#include "engine/Transform.h"
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class Keep { World, Local };

/// A node of the scene: a name, a place, ordered children and components.
///
/// Tree order is drawing order inside a canvas. Destroying is immediate for everybody who asks (every Ref reads none,
/// the object leaves its parent), only the memory goes at the frame's end, so it is safe in any callback.
class SceneObject final : public Object {
public:
    enum class Kind { Plain, Rect };

    /// A new object, last among the parent's children; without a parent, a root of the scene.
    static SceneObject* Create(std::string_view name, SceneObject* parent = nullptr, Kind kind = Kind::Plain);
    /// A new object that isn't in the scene yet: put its components and children together, then SetParent it. Its parts
    /// get their created and enabled calls only then, parents first.
    static SceneObject* CreateLoose(std::string_view name, Kind kind = Kind::Plain);
    void Destroy();

    const std::string& GetName() const { return name; }
    void SetName(std::string_view to) { name = to; }

    Transform& GetTransform() const { return *transform; }
    /// Null when it is a plain object.
    RectTransform* GetRect() const { return transform->AsRect(); }

    /// Its own switch; it works only if its ancestors are on too.
    bool IsActive() const { return active; }
    bool IsActiveInScene() const { return activeInScene; }
    void SetActive(bool on);

    SceneObject* GetParent() const { return parent; }
    /// Becomes the last child of the new parent, also when it is the present one; none makes it a root.
    void SetParent(SceneObject* to, Keep keep = Keep::World);
    std::span<SceneObject* const> GetChildren() const { return children; }
    int GetChildCount() const { return int(children.size()); }
    SceneObject* GetChild(int index) const;
    int GetSiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(1 << 30); }
    bool IsUnder(const SceneObject* ancestor) const;

    /// A child by its name, or by a path of names: "Timer/Text". Inactive ones too; none when there is no such child.
    SceneObject* Find(std::string_view path) const;
    /// The first below it of that name: depth first, each child before its own children, inactive ones too.
    SceneObject* FindDeep(std::string_view name) const;
    /// For parts that a view can't do without: by its path, or else the first below of that name. Throws, with its
    /// name, when there is none.
    SceneObject* Need(std::string_view path) const;
    /// Its component.
    template <class T> T* Need(std::string_view path) const;
    /// Its own component, for what it can't do without.
    template <class T> T* Need() const;

    template <class T> T* Add();
    Component* Add(const ComponentKind* kind);
    void Remove(Component* component);
    /// The first component that is a T; none when there is none.
    template <class T> T* Get() const;
    template <class T> T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    std::span<Component* const> GetComponents() const { return components; }
    /// The first T on itself or below, in tree order.
    template <class T> T* GetBelow(bool inactiveToo = true) const;
    /// The first T on itself or an ancestor.
    template <class T> T* GetAbove() const;
    /// Calls `visit` with every T on itself and below, in tree order.
    template <class T, class F> void Each(F&& visit, bool inactiveToo = true) const;

    /// A copy of the whole subtree as it is now, next after it under the same parent or last under another one.
    /// References inside the subtree point into the copy; listeners that code added are not copied.
    SceneObject* Clone() const;
    SceneObject* Clone(SceneObject* parent) const;

    /// Place of the object in the drawing order of the whole scene, up to date.
    int GetTreeOrder() const;

private:
    friend class Scene;
    friend class Component;
    friend class Transform;
    friend class RectTransform;
    friend class DrawList;
    friend class LayoutGroup;

    SceneObject(std::string_view name, Kind kind);
    ~SceneObject() override;
    SceneObject(const SceneObject&) = delete;

    SceneObject* CopyTree(SceneObject* under, std::vector<std::pair<Handle, Handle>>& copied) const;
    std::vector<SceneObject*>& Siblings() const;
    void Number(int& next) const;
    void Detach();
    void RefreshActive();
    void LayoutChanged() const;
    void AddTo(SceneObject* to, int index);
    void SwitchOn();
    void SwitchOff();
    void SwitchOn(Component* component);
    void SwitchOff(Component* component);
    void DestroyTree();

    std::string name;
    std::unique_ptr<Transform> transform;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
    class LayoutGroup* layout = nullptr;  // the one that places its children, while it works
    mutable int treeOrder = 0;
    bool active = true, activeInScene = false, destroyed = false, loose = true;
    bool hasScope = false;  // one of its components is a DrawScope
};

/// The one scene.
class Scene {
public:
    static std::span<SceneObject* const> GetRoots();
    /// The first active object of that name, by a path of names too ("Canvas/Popup").
    static SceneObject* Find(std::string_view name);
    /// The holder for parked objects: hidden, made on first use, gone with the scene.
    static SceneObject* Hidden();

    // The frame loop's part.
    static void Update();
    static void LateUpdate();
    /// Frees what was destroyed since the last frame.
    static void Sweep();
    /// Destroys everything.
    static void Clear();
    static int CountObjects();
    /// Calls it for an exception thrown by a component: writes it to the log and lets the next one go on.
    template <class F> static void Guard(F&& call) {
        try {
            call();
        } catch (...) {
            Report();
        }
    }
    static void Report();
};

template <class T> T* SceneObject::Add() { return static_cast<T*>(Add(ComponentKind::Of<T>())); }
template <class T> T* SceneObject::Get() const {
    for (Component* c : components)
        if (auto* found = dynamic_cast<T*>(c)) return found;
    return nullptr;
}
template <class T> T* SceneObject::Need() const {
    T* found = Get<T>();
    if (!found) Miss(__PRETTY_FUNCTION__);
    return found;
}
template <class T> T* SceneObject::Need(std::string_view path) const { return Need(path)->Need<T>(); }
template <class T> T* SceneObject::GetBelow(bool inactiveToo) const {
    if (!inactiveToo && !active) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : children)
        if (T* found = child->GetBelow<T>(inactiveToo)) return found;
    return nullptr;
}
template <class T> T* SceneObject::GetAbove() const {
    for (const SceneObject* o = this; o; o = o->parent)
        if (T* found = o->Get<T>()) return found;
    return nullptr;
}
template <class T, class F> void SceneObject::Each(F&& visit, bool inactiveToo) const {
    if (!inactiveToo && !active) return;
    for (std::size_t i = 0; i < components.size(); i++)
        if (auto* found = dynamic_cast<T*>(components[i])) visit(*found);
    for (std::size_t i = 0; i < children.size(); i++) children[i]->Each<T>(visit, inactiveToo);
}

}  // namespace Engine
