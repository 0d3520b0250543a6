#pragma once
#include <cstdint>
#include <type_traits>

namespace Engine {

class Fields;

/// What a Ref can point to: scene objects and components. Each has a place in one table; the place's number of uses
/// goes up when the thing is destroyed, so every old Ref reads none from then on.
class Object {
public:
    Object(const Object&) : Object() {}
    Object& operator=(const Object&) { return *this; }

    struct Handle {
        std::uint32_t place = 0, use = 0;
        bool operator==(const Handle&) const = default;
    };
    Handle GetHandle() const { return handle; }
    static Object* Find(Handle handle);
    /// Throws: something that isn't there was to be used.
    [[noreturn]] static void Miss(const char* function);

protected:
    Object();
    virtual ~Object();
    /// From here on every Ref to it reads none; the memory may live on to the frame's end.
    void LeaveRefs();

private:
    Handle handle;
};

/// A reference to a scene object or component that may be destroyed at any time: then it reads as none. Using none
/// throws, so that a damaged template costs its view and not the game.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) {
        if (thing) handle = static_cast<const Object*>(thing)->GetHandle();
    }

    T* Get() const { return static_cast<T*>(Object::Find(handle)); }
    T* operator->() const {
        T* thing = Get();
        if (!thing) [[unlikely]]
            Object::Miss(__PRETTY_FUNCTION__);
        return thing;
    }
    T& operator*() const { return *operator->(); }
    operator T*() const { return Get(); }

    Object::Handle GetHandle() const { return handle; }
    void SetHandle(Object::Handle to) { handle = to; }

private:
    Object::Handle handle;
};

}  // namespace Engine
