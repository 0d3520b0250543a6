#pragma once
#include "engine/Event.h"
#include "engine/Log.h"
#include "events/YarEvent.h"
#include "foundation/tweens/OwnTween.h"
#include <vector>

namespace Games {

/// The events that run now.
class YarEventsManagerStorage {
public:
    /// At the tick after events have begun or ended.
    Engine::Event<> OnChangeListeners;

    YarEventsManagerStorage() = default;
    YarEventsManagerStorage(const YarEventsManagerStorage&) = delete;

    YarEvent* Add(std::unique_ptr<YarEvent> event);
    void Remove(YarEvent* event);
    /// None of them is completed by that.
    void Clear();

    YarEvent* Find(YarEventSharedId sid) const;
    template <class T> T* FindFirst() const {
        for (auto i = yarEvents.rbegin(); i != yarEvents.rend(); ++i)
            if (auto* found = dynamic_cast<T*>(i->get())) return found;
        return nullptr;
    }
    bool Empty() const { return yarEvents.empty(); }
    /// Visits events, the earliest added first, until `visit` returns true. They may end meanwhile, and one that throws
    /// is logged and doesn't keep the others from their turn.
    template <class F> bool Any(F&& visit) const {
        for (std::size_t i = yarEvents.size(); i-- > 0;) {
            if (i >= yarEvents.size()) continue;
            try {
                if (visit(*yarEvents[i])) return true;
            } catch (...) {
                Engine::Log::Exception(std::current_exception());
            }
        }
        return false;
    }
    template <class F> void Each(F&& visit) const {
        Any([&visit](YarEvent& event) { return visit(event), false; });
    }
    /// The latest first.
    std::vector<YarEvent*> GetAndSortByStart() const;

private:
    void MarkToCastChange();
    void CastChange();

    std::vector<std::unique_ptr<YarEvent>>
        yarEvents;                                 // the latest added first, so that a walk from the back may lose some
    std::vector<std::unique_ptr<YarEvent>> ended;  // somebody may still be at work in them
    OwnTween castChangeTween;
};

}  // namespace Games
