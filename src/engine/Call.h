#pragma once
#include <cstddef>
#include <cstring>
#include <new>
#include <type_traits>
#include <utility>

namespace Engine {

template <class Signature> class Call;

/// The one callback type: a function with what it captured, kept inline so that making one never allocates.
/// Two calls are equal when both name the same operation of the same object, so a listener is removed by value.
template <class R, class... A> class Call<R(A...)> {
public:
    static constexpr std::size_t Capacity = 48;

    Call() = default;
    Call(std::nullptr_t) {}

    template <class T, class O> Call(O* object, R (T::*operation)(A...)) { Bind<T>(object, operation); }
    template <class T, class O> Call(const O* object, R (T::*operation)(A...) const) {
        Bind<const T>(object, operation);
    }

    template <class F>
        requires(
            !std::is_same_v<std::remove_cvref_t<F>, Call> && std::is_invocable_r_v<R, std::remove_cvref_t<F>&, A...>)
    Call(F&& function) {
        using T = std::remove_cvref_t<F>;
        static_assert(sizeof(T) <= Capacity && alignof(T) <= alignof(void*), "capture less: a Call never allocates");
        static_assert(std::is_copy_constructible_v<T>, "a Call can be copied, so its captures must be");
        new (data) T(std::forward<F>(function));
        static constexpr Kind kind{[](void* d, A... a) -> R { return (*static_cast<T*>(d))(std::forward<A>(a)...); },
            [](void* to, const void* from) { new (to) T(*static_cast<const T*>(from)); },
            [](void* d) { static_cast<T*>(d)->~T(); }, false};
        this->kind = &kind;
    }

    Call(const Call& o) : kind(o.kind) {
        if (kind) kind->copy(data, o.data);
    }
    Call(Call&& o) : Call(static_cast<const Call&>(o)) { o.Clear(); }
    Call& operator=(const Call& o) {
        if (this != &o) {
            Call copy(o);
            Clear();
            if (copy.kind) copy.kind->copy(data, copy.data);
            kind = copy.kind;
        }
        return *this;
    }
    Call& operator=(Call&& o) {
        if (this != &o) {
            *this = static_cast<const Call&>(o);
            o.Clear();
        }
        return *this;
    }
    ~Call() { Clear(); }

    explicit operator bool() const { return kind; }
    R operator()(A... a) const { return kind->call(const_cast<std::byte*>(data), std::forward<A>(a)...); }

    bool operator==(const Call& o) const {
        return kind == o.kind && (!kind || (kind->bound && std::memcmp(data, o.data, 24) == 0));
    }

private:
    struct Kind {
        R (*call)(void*, A...);
        void (*copy)(void*, const void*);
        void (*destroy)(void*);
        bool bound;
    };
    template <class T, class M> struct Method {
        T* object;
        M operation;
    };

    template <class T, class M> void Bind(T* object, M operation) {
        using B = Method<T, M>;
        std::memset(data, 0, sizeof data);
        new (data) B{object, operation};
        static constexpr Kind kind{[](void* d, A... a) -> R {
                                       return (static_cast<B*>(d)->object->*static_cast<B*>(d)->operation)(
                                           std::forward<A>(a)...);
                                   },
            [](void* to, const void* from) { std::memcpy(to, from, Capacity); }, [](void*) {}, true};
        this->kind = &kind;
    }

    void Clear() {
        if (auto* k = std::exchange(kind, nullptr)) k->destroy(data);
    }

    const Kind* kind = nullptr;
    alignas(void*) std::byte data[Capacity];
};

}  // namespace Engine
