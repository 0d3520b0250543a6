#pragma once
#include <coroutine>
#include <exception>
#include <utility>

namespace Games {

/// What a function gives one by one with co_yield, computed as a range loop asks for it:
///     Sequence<int> Count(int to) { for (int i = 0; i < to; i++) co_yield i; }
template <class T> class [[nodiscard]] Sequence {
public:
    struct promise_type {
        const T* value = nullptr;
        std::exception_ptr error;

        Sequence get_return_object() { return Sequence(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(const T& v) noexcept {
            value = &v;
            return {};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };

    Sequence(Sequence&& o) noexcept : frame(std::exchange(o.frame, nullptr)) {}
    ~Sequence() {
        if (frame) frame.destroy();
    }

    class Walk {
    public:
        explicit Walk(Sequence walked) : walked(std::move(walked)) { ++*this; }
        const T& operator*() const { return *walked.frame.promise().value; }
        Walk& operator++() {
            walked.frame.resume();
            if (auto error = std::exchange(walked.frame.promise().error, nullptr)) std::rethrow_exception(error);
            return *this;
        }
        bool operator!=(std::nullptr_t) const { return !walked.frame.done(); }

    private:
        Sequence walked;
    };
    /// Once only; Sequences can be walked again.
    Walk begin() { return Walk(std::move(*this)); }
    std::nullptr_t end() const { return nullptr; }

private:
    explicit Sequence(std::coroutine_handle<promise_type> frame) : frame(frame) {}
    std::coroutine_handle<promise_type> frame;
};

/// A sequence that each loop walks afresh: `start` gives one.
template <class F> struct Sequences {
    F start;
    auto begin() const { return start().begin(); }
    std::nullptr_t end() const { return nullptr; }
};

}  // namespace Games
