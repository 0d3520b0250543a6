/*
 * Tests the routines and events that game code waits and listens with. A Source resumes its
 * waiters within Set, frame waits go on when ResumeFrameWaiters or a whole App::Frame is called,
 * and Kill ends a routine together with what it alone awaits. Most tests gather a trace or count
 * steps, so that the order of calls is checked as well as the result. The last ones change or
 * destroy an event while it is calling its listeners.
 */
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Async.h"
#include "engine/Event.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <gtest/gtest.h>
#include <memory>

using namespace Engine;

namespace {

class AsyncTests : public testing::Test {
protected:
    void TearDown() override {
        // Routines left waiting by a test are cleared before the statics, so neither reaches the
        // next test.
        SweepDroppedRoutines();
        StaticBase::ClearAll();
    }
};

struct Popup {
    Source<int> closed;
    std::string& trace;
    explicit Popup(std::string& trace) : trace(trace) {}
    Async<> Show() {
        std::string kept = "a text long enough to live on the heap, so that a leak shows";
        // The result is empty when the source was canceled, otherwise it holds the value.
        auto result = co_await closed;
        trace += result ? std::to_string(*result) : "canceled";
    }
};

TEST_F(AsyncTests, WaitersRunBeforeSetReturns) {
    std::string trace;
    Popup popup(trace);
    popup.Show().Forget();
    popup.closed.Set(7);
    trace += " after ";
    // Nobody waits any more, so 8 leaves no trace. The Reset after it readies the source for a
    // second wait.
    popup.closed.Set(8);
    popup.closed.Reset();
    popup.Show().Forget();
    popup.closed.Cancel();
    EXPECT_EQ(trace, "7 after canceled");
}

TEST_F(AsyncTests, DeletedPopupDropsItsOwnWaiter) {
    std::string trace;
    {
        Popup popup(trace);
        popup.Show().Forget();
    }
    // The waiter isn't resumed when its source dies, so not even "canceled" is written; the sweep
    // then takes care of the dropped routine.
    SweepDroppedRoutines();
    EXPECT_EQ(trace, "");
}

TEST_F(AsyncTests, WaiterMayDestroyTheSource) {
    auto source = std::make_unique<Source<>>();
    bool ran = false;
    // Takes references as parameters instead of capturing them: a coroutine keeps its parameters,
    // but captures live in the lambda object, which may be gone by then.
    auto wait = [](std::unique_ptr<Source<>>& source, bool& ran) -> Async<> {
        co_await *source;
        // Destroys the source while its own Set is still running further up the stack.
        source.reset();
        ran = true;
    };
    wait(source, ran).Forget();
    source->Set();
    EXPECT_TRUE(ran && !source);
}

TEST_F(AsyncTests, ErrorsReachTheAwaiterElseTheLog) {
    auto fail = [](Source<>& gate) -> Async<int> {
        co_await gate;
        throw std::runtime_error("broken");
    };
    auto outer = [](Async<int> inner, std::string& trace) -> Async<> {
        try {
            co_await inner;
        } catch (const std::exception& e) {
            trace = e.what();
        }
    };
    Source<> gate;
    std::string trace;
    int logged = Log::ExceptionsCount();
    outer(fail(gate), trace).Forget();
    gate.Set();
    EXPECT_EQ(trace, "broken");
    EXPECT_EQ(Log::ExceptionsCount(), logged);
    // The gate is still set, so the routine runs straight on and throws. With nobody awaiting it,
    // the error is logged at once.
    fail(gate).Forget();
    EXPECT_EQ(Log::ExceptionsCount(), logged + 1);
}

TEST_F(AsyncTests, KillTakesTheAwaitedRoutineAlong) {
    // Static, so that the lambdas can use it without a capture.
    static int steps;
    steps = 0;
    auto inner = []() -> Async<> {
        for (;;) {
            steps++;
            co_await NextFrame();
        }
    };
    auto outer = [](Async<> inner) -> Async<> { co_await inner; };
    auto routine = outer(inner());
    ResumeFrameWaiters();
    // One step was made before the first resume and one by it. Had the inner routine survived, the
    // next resume would make a third.
    routine.Kill();
    ResumeFrameWaiters();
    EXPECT_EQ(steps, 2);
}

TEST_F(AsyncTests, KillLeavesWhatOthersAwait) {
    Source<> gate;
    bool ended = false;
    auto inner = [](Source<>& gate) -> Async<> { co_await gate; };
    auto outer = [](Async<>& inner, bool* ended) -> Async<> {
        co_await inner;
        if (ended) *ended = true;
    };
    Async<> shared = inner(gate);
    Async<> killed = outer(shared, nullptr);
    outer(shared, &ended).Forget();
    // Two routines await the shared one, so killing the first must leave it running for the
    // second.
    killed.Kill();
    gate.Set();
    EXPECT_TRUE(ended);
}

TEST_F(AsyncTests, ARoutineThatEndsItselfStopsAtItsNextWait) {
    Async<> routine;
    Source<> gate;
    std::string trace;
    auto run = [](Async<>& self, Source<>& gate, std::string& trace) -> Async<> {
        // The wait lets the assignment below finish first, so that self already refers to this
        // routine when it is killed.
        co_await gate;
        // A running routine can't be cut off in mid-step: the next line still runs, and the wait
        // after it is never left.
        self.Kill();
        trace += "still here";
        co_await NextFrame();
        trace += ", and on";
    };
    routine = run(routine, gate, trace);
    gate.Set();
    ResumeFrameWaiters();
    ResumeFrameWaiters();
    EXPECT_EQ(trace, "still here");
}

TEST_F(AsyncTests, DelaysLastGameTimeAndAtLeastAFrame) {
    static int steps;
    steps = 0;
    auto repeat = [](float seconds) -> Async<> {
        // The limit keeps a delay that wouldn't wait at all from looping forever.
        while (steps < 100) {
            co_await Delay(seconds);
            steps++;
        }
    };
    // Ten frames of .021 make .21 seconds. A delay of 0 still takes a frame, which gives 10 steps;
    // one of .1 needs five frames, .105 seconds, which gives 2.
    for (const auto& [seconds, expected] : {std::pair(0.f, 10), {.1f, 2}}) {
        steps = 0;
        Async<> routine = repeat(seconds);
        for (int i = 0; i < 10; i++) App::Frame(.021f);
        EXPECT_EQ(steps, expected) << seconds;
        routine.Kill();
    }
}

TEST_F(AsyncTests, EventCallsWhoWasThereWhenTheCallBegan) {
    Event<int> event;
    std::string trace;
    struct Listener {
        Event<int>& event;
        std::string& trace;
        char name;
        Listener* other = nullptr;
        void Hear(int) {
            trace += name;
            // Remove takes away one entry, not all of them: b is in twice, loses one and gains
            // one, and so is heard twice in the second call as well.
            if (other)
                event.Remove(this, &Listener::Hear), event.Remove(other, &Listener::Hear),
                    event.Add(other, &Listener::Hear);
        }
    };
    Listener b{event, trace, 'b'}, a{event, trace, 'a', &b};
    event.Add(&a, &Listener::Hear);
    event.Add(&b, &Listener::Hear);
    event.Add(&b, &Listener::Hear);
    event(1);
    trace += ' ';
    event(1);
    event.Remove(&b, &Listener::Hear);
    EXPECT_EQ(trace, "abb bb");
    EXPECT_EQ(event.Count(), 1u);
}

TEST_F(AsyncTests, LeavingAnEventWhileItCallsCostsNoMemory) {
    struct Listener {
        Event<char>& event;
        std::string heard;
        void Hear(char c) {
            heard += c;
            event.Remove(this, &Listener::Hear);
            // A call within the call, which others hear, and another event, which mustn't get the list still being
            // walked.
            if (c == 'a') event('b');
            Event<char> other;
            other('x');
            other.Add(this, &Listener::Hear);
        }
    };
    Event<char> event;
    Listener first{event, {}}, second{event, {}};
    std::int64_t before = 0;
    for (int round = 0; round < 3; round++) {
        // Two rounds may allocate what is kept for reuse; the third must do without.
        if (round == 2) before = CountAllocations();
        first.heard.clear(), second.heard.clear();
        event.Add(&first, &Listener::Hear);
        event.Add(&second, &Listener::Hear);
        event('a');
        EXPECT_EQ(first.heard + second.heard, "aba");
        EXPECT_TRUE(event.IsEmpty());
    }
    EXPECT_EQ(CountAllocations(), before);
}

TEST_F(AsyncTests, EventMayBeDestroyedByItsListener) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    // The closure goes on using its captures after the event is gone, and the second listener is
    // still called.
    event->Add([&] { event.reset(), calls++; });
    event->Add([&] { calls++; });
    (*event)();
    EXPECT_EQ(calls, 2);
}

}  // namespace
