#pragma once
#include <new>
#include <utility>

namespace Engine {

/// What every changing static of the program is declared as: made at first use, gone when the game is emptied
/// (newest first), so that the next game, or the next test, starts fresh.
class StaticBase {
public:
    /// Clears all that were used, newest first. Called when the game is emptied, before the scene goes.
    static void ClearAll();

protected:
    constexpr StaticBase() = default;
    void Register(void (*clear)(StaticBase*));

private:
    static StaticBase* newest;
    StaticBase* older = nullptr;
    void (*clear)(StaticBase*) = nullptr;
};

template <class T> class Static : StaticBase {
public:
    constexpr Static() : none(0) {}
    Static(const Static&) = delete;
    ~Static() {}

    T& operator*() {
        if (!made) {
            new (&value) T();
            made = true;
            Register([](StaticBase* s) {
                auto* self = static_cast<Static*>(s);
                self->value.~T();
                self->made = false;
            });
        }
        return value;
    }
    T* operator->() { return &**this; }

private:
    union {
        char none;
        T value;
    };
    bool made = false;
};

}  // namespace Engine
