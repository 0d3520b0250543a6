#include "events/YarEventsManagerStorage.h"
#include <algorithm>

namespace Games {

YarEvent* YarEventsManagerStorage::Add(std::unique_ptr<YarEvent> event) {
    YarEvent* added = event.get();
    YarEvents.insert(YarEvents.begin(), std::move(event));
    MarkToCastChange();
    return added;
}
void YarEventsManagerStorage::Remove(YarEvent* event) {
    auto found = std::ranges::find(YarEvents, event, [](auto& own) { return own.get(); });
    if (found == YarEvents.end()) return;
    ended.push_back(std::move(*found));
    YarEvents.erase(found);
    MarkToCastChange();
}
void YarEventsManagerStorage::Clear() {
    while (!YarEvents.empty()) YarEvents.front()->Destroy();
}

YarEvent* YarEventsManagerStorage::Find(YarEventSharedId sid) const {
    auto found = std::ranges::find(YarEvents, sid, [](auto& event) { return event->SharedId; });
    return found == YarEvents.end() ? nullptr : found->get();
}
std::vector<YarEvent*> YarEventsManagerStorage::GetAndSortByStart() const {
    std::vector<YarEvent*> sorted;
    for (const auto& event : YarEvents) sorted.push_back(event.get());
    std::ranges::sort(sorted, std::greater(), &YarEvent::StartTime);
    return sorted;
}

void YarEventsManagerStorage::MarkToCastChange() {
    if (CastChangeTween) return;
    CastChangeTween.Reset();
    CastChangeTween->DoAfter({this, &YarEventsManagerStorage::CastChange}, 0);
}
void YarEventsManagerStorage::CastChange() {
    CastChangeTween.Kill();
    auto free = std::exchange(ended, {});
    OnChangeListeners();
}

}  // namespace Games
