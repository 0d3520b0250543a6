#pragma once
#include <coroutine>
#include <exception>
#include <optional>
#include <type_traits>
#include <utility>

namespace Engine {

template <class T = void> class Async;
template <class T = void> class Source;

namespace Detail {

class AsyncState;
struct Promise;

/// One waiting coroutine. It lives in that coroutine's frame and stands in exactly one list.
struct Waiter {
    Promise* promise = nullptr;
    AsyncState* awaited = nullptr;
    Waiter *previous = nullptr, *next = nullptr;

    Waiter() = default;
    Waiter(const Waiter&) = delete;
    ~Waiter() { Unlink(); }
    void Unlink();
};

struct WaiterList {
    Waiter ends;
    WaiterList() { ends.previous = ends.next = &ends; }
    ~WaiterList() { ends.previous = ends.next = nullptr; }
    bool IsEmpty() const { return ends.next == &ends; }
    Waiter* First() { return IsEmpty() ? nullptr : ends.next; }
    void Add(Waiter* waiter);
    void TakeAll(WaiterList& from);
};

enum class AsyncStatus : char { Running, Done, Canceled, Failed, Dropped };

/// What a coroutine or a source shares with those who await it.
class AsyncState {
public:
    AsyncStatus status = AsyncStatus::Running;
    bool errorSeen = false;
    int holders = 1;
    WaiterList waiters;
    Promise* promise = nullptr;  // the coroutine behind it, while its frame lives
    std::exception_ptr error;

    virtual ~AsyncState();
    void Hold() { holders++; }
    void Release() {
        if (--holders == 0) delete this;
    }
    bool IsOver() const { return status != AsyncStatus::Running; }
    /// Resumes all waiters before it returns.
    void End(AsyncStatus how);
    /// Nobody will end this any more: its waiters are gone at the frame's end, without being resumed.
    void Drop();
};

template <class T> class AsyncValue : public AsyncState {
public:
    std::optional<T> value;
};
template <> class AsyncValue<void> : public AsyncState {};

struct Promise {
    AsyncState* state = nullptr;
    Waiter* waiting = nullptr;  // set while the coroutine is suspended
    bool killed = false;
    std::coroutine_handle<> frame;

    ~Promise();
    std::suspend_never initial_suspend() noexcept { return {}; }
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class P> void await_suspend(std::coroutine_handle<P> h) noexcept {
            AsyncState* state = h.promise().state;
            state->Hold();
            AsyncStatus how = state->error ? AsyncStatus::Failed : AsyncStatus::Done;
            h.promise().state->status = how;
            h.destroy();
            state->End(how);
            state->Release();
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { state->error = std::current_exception(); }

    template <class U> auto await_transform(Async<U>&& awaited);
    template <class U> auto await_transform(Async<U>& awaited);
    template <class U> auto await_transform(Source<U>& awaited);
};

/// Ends a coroutine and all that it alone awaits: at once when it is suspended, else at its next wait.
void Kill(AsyncState* state);

void Suspend(Promise* promise, AsyncState* state, Waiter* waiter);

template <class T, bool Cancelable> struct Awaiter {
    AsyncValue<T>* state;
    Promise* promise;
    Waiter waiter;

    Awaiter(AsyncValue<T>* state, Promise* promise) : state(state), promise(promise) { state->Hold(); }
    Awaiter(const Awaiter&) = delete;
    ~Awaiter() {
        waiter.Unlink();
        state->Release();
    }
    bool await_ready() const { return !promise->killed && state->IsOver() && state->status != AsyncStatus::Dropped; }
    void await_suspend(std::coroutine_handle<>) { Suspend(); }
    auto await_resume() {
        if (state->error) {
            state->errorSeen = true;
            std::rethrow_exception(state->error);
        }
        if constexpr (Cancelable) {
            if constexpr (std::is_void_v<T>) return state->status == AsyncStatus::Done;
            else return state->value;
        } else if constexpr (!std::is_void_v<T>) {
            return *state->value;
        }
    }

private:
    void Suspend();
};

template <class T, bool C> void Awaiter<T, C>::Suspend() { Detail::Suspend(promise, state, &waiter); }

}  // namespace Detail

namespace Detail {
/// How a coroutine leaves its result: a promise may have only one of the two calls.
template <class T> struct Returning : Promise {
    template <class U> void return_value(U&& v) {
        static_cast<AsyncValue<T>*>(state)->value.emplace(std::forward<U>(v));
    }
};
template <> struct Returning<void> : Promise {
    void return_void() {}
};
}  // namespace Detail

/// A routine on the main thread. It runs at once up to its first wait. Keep the object to await its end, or let it go:
/// the routine goes on by itself, and an error that nobody awaits reaches the log.
///
/// Coroutine lambdas and references: captures and arguments by reference must outlast the routine, so pass values.
template <class T> class [[nodiscard]] Async {
public:
    struct promise_type : Detail::Returning<T> {
        promise_type() {
            this->state = new Detail::AsyncValue<T>;
            this->state->promise = this;
        }
        Async get_return_object() {
            this->frame = std::coroutine_handle<promise_type>::from_promise(*this);
            return Async(static_cast<Detail::AsyncValue<T>*>(this->state));
        }
    };

    Async() = default;
    Async(Async&& o) noexcept : state(std::exchange(o.state, nullptr)) {}
    Async& operator=(Async&& o) noexcept {
        std::swap(state, o.state);
        return *this;
    }
    ~Async() {
        if (state) state->Release();
    }
    bool IsDone() const { return !state || state->IsOver(); }
    /// Says that nobody will await it: it goes on by itself.
    void Forget() {}
    /// Ends it where it waits now; if it runs, at its next wait.
    void Kill() {
        if (state) Detail::Kill(state);
    }

private:
    friend Detail::Promise;
    explicit Async(Detail::AsyncValue<T>* state) : state(state) { state->Hold(); }
    Detail::AsyncValue<T>* state = nullptr;
};

/// Something to wait for that code ends by hand. Awaiting it gives the value, or none when it was cancelled
/// (of a Source<void>: true, or false). A second Set or Cancel does nothing. Waiters run before Set or Cancel returns,
/// and may destroy the source. A destroyed source drops those who still wait.
template <class T> class Source {
public:
    Source() : state(new Detail::AsyncValue<T>) {}
    Source(const Source&) : Source() {}
    Source& operator=(const Source&) { return *this; }
    ~Source() { Leave(); }
    void Swap(Source& o) { std::swap(state, o.state); }

    void Set()
        requires std::is_void_v<T>
    {
        if (!state->IsOver()) state->End(Detail::AsyncStatus::Done);
    }
    template <class U = T>
        requires(!std::is_void_v<T>)
    void Set(U&& value) {
        if (state->IsOver()) return;
        state->value.emplace(std::forward<U>(value));
        state->End(Detail::AsyncStatus::Done);
    }
    void Cancel() {
        if (!state->IsOver()) state->End(Detail::AsyncStatus::Canceled);
    }
    bool IsOver() const { return state->IsOver(); }
    bool IsAwaited() const { return !state->waiters.IsEmpty(); }
    /// Starts anew; who still waits for the old one is dropped.
    void Reset() {
        Leave();
        state = new Detail::AsyncValue<T>;
    }

private:
    friend Detail::Promise;
    void Leave() {
        state->Drop();
        state->Release();
    }
    Detail::AsyncValue<T>* state;
};

template <class U> auto Detail::Promise::await_transform(Async<U>&& awaited) {
    return Awaiter<U, false>(awaited.state, this);
}
template <class U> auto Detail::Promise::await_transform(Async<U>& awaited) {
    return Awaiter<U, false>(awaited.state, this);
}
template <class U> auto Detail::Promise::await_transform(Source<U>& awaited) {
    return Awaiter<U, true>(awaited.state, this);
}

/// Ends at the next frame's start.
Async<> NextFrame();
/// Ends at the first frame's start after that much game time; at the next frame for 0.
Async<> Delay(float seconds);

/// The frame's part of it: resume who waits for this frame; free what was dropped since the last one.
void ResumeFrameWaiters();
void SweepDroppedRoutines();

}  // namespace Engine
