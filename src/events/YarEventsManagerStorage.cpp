#include "events/YarEventsManagerStorage.h"
#include <algorithm>

namespace Games {

YarEvent* YarEventsManagerStorage::Add(std::unique_ptr<YarEvent> event) {
    YarEvent* added = event.get();
    yarEvents.insert(yarEvents.begin(), std::move(event));
    MarkToCastChange();
    return added;
}
void YarEventsManagerStorage::Remove(YarEvent* event) {
    auto found = std::ranges::find(yarEvents, event, [](auto& own) { return own.get(); });
    if (found == yarEvents.end()) return;
    ended.push_back(std::move(*found));
    yarEvents.erase(found);
    MarkToCastChange();
}
void YarEventsManagerStorage::Clear() {
    while (!yarEvents.empty()) yarEvents.front()->Destroy();
}

YarEvent* YarEventsManagerStorage::Find(YarEventSharedId sid) const {
    auto found = std::ranges::find(yarEvents, sid, [](auto& event) { return event->SharedId; });
    return found == yarEvents.end() ? nullptr : found->get();
}
std::vector<YarEvent*> YarEventsManagerStorage::GetAndSortByStart() const {
    std::vector<YarEvent*> sorted;
    for (const auto& event : yarEvents) sorted.push_back(event.get());
    std::ranges::sort(sorted, std::greater(), &YarEvent::StartTime);
    return sorted;
}

void YarEventsManagerStorage::MarkToCastChange() {
    if (castChangeTween) return;
    castChangeTween.Reset();
    castChangeTween->DoAfter({this, &YarEventsManagerStorage::CastChange}, 0);
}
void YarEventsManagerStorage::CastChange() {
    castChangeTween.Kill();
    auto free = std::exchange(ended, {});
    OnChangeListeners();
}

}  // namespace Games
