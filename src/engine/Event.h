#pragma once
#include "engine/Call.h"
#include <vector>

namespace Engine {

/// A list of listeners. A call walks the list as it stood when the call began: who is added or removed meanwhile
/// takes part, or not, from the next call on. The same listener may stand in it twice; Remove takes one of them out.
/// An exception ends the call and reaches the caller. Copying an event gives an empty one: listeners belong to the
/// original.
template <class... A> class Event {
public:
    using Listener = Call<void(A...)>;

    Event() = default;
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }
    ~Event() { Release(); }

    void Add(Listener listener) { Changeable().listeners.push_back(std::move(listener)); }
    template <class O, class T> void Add(O* object, void (T::*operation)(A...)) { Add(Listener(object, operation)); }

    /// Removing what isn't there does nothing.
    void Remove(const Listener& listener) {
        if (!list) return;
        for (std::size_t i = 0; i < list->listeners.size(); i++)
            if (list->listeners[i] == listener) {
                auto& listeners = Changeable().listeners;
                listeners.erase(listeners.begin() + i);
                return;
            }
    }
    template <class O, class T> void Remove(O* object, void (T::*operation)(A...)) {
        Remove(Listener(object, operation));
    }

    void Clear() { Release(); }
    bool IsEmpty() const { return !list || list->listeners.empty(); }
    std::size_t Count() const { return list ? list->listeners.size() : 0; }

    void operator()(A... a) const {
        if (IsEmpty()) return;
        struct Walk {
            List* list;
            explicit Walk(List* list) : list(list) { list->walks++; }
            ~Walk() {
                if (--list->walks == 0 && list->left) Park(list);
            }
        } walk(list);
        for (std::size_t i = 0, count = walk.list->listeners.size(); i < count; i++) walk.list->listeners[i](a...);
    }

private:
    struct List {
        std::vector<Listener> listeners;
        int walks = 0;
        bool left = false;  // the event has gone on without it; the last walk parks it
        List* next = nullptr;
    };
    // Lists that no event has now: whoever leaves while it is called, and events that come and go, cost no memory.
    static inline constinit List* parked = nullptr;

    static List* Take() {
        if (parked) return std::exchange(parked, parked->next);
        auto* made = new List;
        made->listeners.reserve(4);
        return made;
    }
    static void Park(List* list) {
        list->listeners.clear();  // may take events along that park theirs
        list->left = false;
        list->next = std::exchange(parked, list);
    }

    List& Changeable() {
        if (!list) {
            list = Take();
        } else if (list->walks) {
            List* copy = Take();
            copy->listeners = list->listeners;
            list->left = true;
            list = copy;
        }
        return *list;
    }
    void Release() {
        List* released = std::exchange(list, nullptr);
        if (!released) return;
        if (released->walks) released->left = true;
        else Park(released);
    }

    List* list = nullptr;
};

}  // namespace Engine
