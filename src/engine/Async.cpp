#include "engine/Async.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Time.h"
#include <memory>

namespace Engine {

namespace Detail {

namespace {

// Waiters whose frames are freed at the frame's end.
struct DroppedList {
    WaiterList waiters;
    ~DroppedList() { Sweep(); }
    void Sweep() {
        while (auto* waiter = waiters.First()) waiter->promise->frame.destroy();
    }
};
Static<DroppedList> dropped;

}  // namespace

void Waiter::Unlink() {
    if (!next) return;
    previous->next = next;
    next->previous = previous;
    previous = next = nullptr;
}

void WaiterList::Add(Waiter* waiter) {
    waiter->previous = ends.previous;
    waiter->next = &ends;
    ends.previous->next = waiter;
    ends.previous = waiter;
}

void WaiterList::TakeAll(WaiterList& from) {
    while (auto* waiter = from.First()) {
        waiter->Unlink();
        Add(waiter);
    }
}

AsyncState::~AsyncState() {
    if (error && !errorSeen) Log::Exception(error);
}

void AsyncState::End(AsyncStatus how) {
    status = how;
    Hold();
    WaiterList now;
    now.TakeAll(waiters);
    while (auto* waiter = now.First()) {
        waiter->Unlink();
        waiter->promise->waiting = nullptr;
        waiter->promise->frame.resume();
    }
    Release();
}

void AsyncState::Drop() {
    if (IsOver()) return;
    status = AsyncStatus::Dropped;
    if (!waiters.IsEmpty()) dropped->waiters.TakeAll(waiters);
}

Promise::~Promise() {
    state->promise = nullptr;
    state->Drop();
    state->Release();
}

void Suspend(Promise* promise, AsyncState* state, Waiter* waiter) {
    waiter->promise = promise;
    waiter->awaited = state;
    promise->waiting = waiter;
    bool ends = promise->killed || state->status == AsyncStatus::Dropped;
    (ends ? dropped->waiters : state->waiters).Add(waiter);
}

void Kill(AsyncState* state) {
    while (state && state->promise) {
        Promise* promise = state->promise;
        if (!promise->waiting) {
            promise->killed = true;
            return;
        }
        // Who alone awaited a routine takes it along.
        AsyncState* inner = promise->waiting->awaited;
        inner->Hold();
        promise->frame.destroy();
        bool alone = inner->promise && inner->waiters.IsEmpty();
        inner->Release();
        state = alone ? inner : nullptr;
    }
}

}  // namespace Detail

namespace {

struct FrameWaits {
    Source<> next;
    struct Timer {
        double end;
        std::unique_ptr<Source<>> source;
    };
    std::vector<Timer> timers;
};
Static<FrameWaits> waits;

}  // namespace

Async<> NextFrame() { co_await waits->next; }

Async<> Delay(float seconds) {
    if (seconds <= 0) {
        co_await waits->next;
        co_return;
    }
    auto& timer = waits->timers.emplace_back(Time::Frame() + seconds, std::make_unique<Source<>>());
    co_await *timer.source;
}

void ResumeFrameWaiters() {
    if (waits->next.IsAwaited()) {
        Source<> now;
        now.Swap(waits->next);
        now.Set();
    }
    for (std::size_t i = 0; i < waits->timers.size();) {
        if (waits->timers[i].end <= Time::Frame()) {
            auto source = std::move(waits->timers[i].source);
            waits->timers.erase(waits->timers.begin() + i);
            source->Set();
        } else {
            i++;
        }
    }
}

void SweepDroppedRoutines() { Detail::dropped->Sweep(); }

}  // namespace Engine
