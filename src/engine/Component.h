#pragma once
#include "engine/Async.h"
#include "engine/Ref.h"
#include <string_view>
#include <vector>

namespace Engine {

class Canvas;
class CanvasGroup;
class DrawScope;
class Graphic;
class PointerTarget;
class RectMask;
class SceneObject;
class Transform;

/// A part of a scene object that does something. Make a class, override the calls it needs, and write
/// `static Engine::Registered<MyComponent> registered("MyComponent");` in its source file when templates use it.
///
/// Order of a component's life: Created once, when its object is first active in the scene; Enabled and Disabled each
/// time it starts or stops being active; Update each frame, LateUpdate after all of them; Destroyed once, if it was
/// created. Cloning copies the fields (copy constructor); Describe names those that templates set and that refer to
/// other objects.
class Component : public Object {
public:
    SceneObject& GetObject() const { return *object; }
    Transform& GetTransform() const;

    const struct ComponentKind* GetKind() const { return kind; }
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    /// Enabled on an active object: it is updated and drawn.
    bool IsWorking() const { return working; }

    /// Runs a routine that dies when this component or its object is switched off or destroyed.
    void Run(Async<> routine);

    virtual void Describe(Fields&) {}

protected:
    Component() = default;
    Component(const Component& o) : Object(o), enabled(o.enabled) {}

    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

private:
    friend class SceneObject;
    friend class Scene;
    friend class DrawList;
    friend struct ComponentKind;

    SceneObject* object = nullptr;
    const struct ComponentKind* kind = nullptr;
    std::vector<Async<>> routines;
    bool enabled = true, working = false, created = false;
};

/// What a component means to a finger that looks for what lies under it.
enum class TouchRole : char { None, Canvas, Group, Mask, Graphic, Target };

/// What the engine knows about a component class.
struct ComponentKind {
    Component* (*make)();
    Component* (*copy)(const Component&);
    bool updates, updatesLate;
    bool isScope;  // changes how all below its object is drawn
    TouchRole touchRole;

    template <class T> static const ComponentKind* Of();
    /// By the name that templates use; none when unknown.
    static const ComponentKind* Find(std::string_view name);
    static void Add(std::string_view name, const ComponentKind* kind);

private:
    struct Look;
};

template <class T> struct Registered {
    explicit Registered(std::string_view name) { ComponentKind::Add(name, ComponentKind::Of<T>()); }
};

struct ComponentKind::Look {
    template <class T> struct Open : T {
        // Names the class that declares the call, so a call that nobody overrides costs nothing a frame.
        static constexpr bool updates = !std::is_same_v<decltype(&Open::Update), void (Component::*)()>;
        static constexpr bool updatesLate = !std::is_same_v<decltype(&Open::LateUpdate), void (Component::*)()>;
    };
};
template <class T> const ComponentKind* ComponentKind::Of() {
    static constexpr TouchRole touchRole = std::is_base_of_v<Canvas, T> ? TouchRole::Canvas
        : std::is_base_of_v<CanvasGroup, T>                             ? TouchRole::Group
        : std::is_base_of_v<RectMask, T>                                ? TouchRole::Mask
        : std::is_base_of_v<Graphic, T>                                 ? TouchRole::Graphic
        : std::is_base_of_v<PointerTarget, T>                           ? TouchRole::Target
                                                                        : TouchRole::None;
    static constexpr ComponentKind kind{[]() -> Component* { return new T(); },
        [](const Component& o) -> Component* { return new T(static_cast<const T&>(o)); }, Look::Open<T>::updates,
        Look::Open<T>::updatesLate, std::is_base_of_v<DrawScope, T>, touchRole};
    return &kind;
}

}  // namespace Engine
