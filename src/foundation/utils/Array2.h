#pragma once
#include <algorithm>
#include <memory>
#include <utility>

namespace Games {

/// An array with two indices of fixed lengths.
template <class T> class Array2 {
public:
    Array2() = default;
    Array2(int length0, int length1, const T& value = T())
        : length0(length0), length1(length1), items(std::make_unique<T[]>(Size())) {
        std::fill_n(items.get(), Size(), value);
    }
    Array2(const Array2& o) : length0(o.length0), length1(o.length1), items(std::make_unique<T[]>(o.Size())) {
        std::copy_n(o.items.get(), Size(), items.get());
    }
    Array2(Array2&& o) noexcept { Swap(o); }
    Array2& operator=(Array2 o) noexcept {
        Swap(o);
        return *this;
    }

    int Length0() const { return length0; }
    int Length1() const { return length1; }
    T& operator()(int i, int j) { return items[i * length1 + j]; }
    const T& operator()(int i, int j) const { return items[i * length1 + j]; }
    bool operator==(const Array2& o) const {
        return length0 == o.length0 && length1 == o.length1 &&
            std::equal(items.get(), items.get() + Size(), o.items.get());
    }

private:
    std::size_t Size() const { return std::size_t(length0) * length1; }
    void Swap(Array2& o) noexcept {
        std::swap(length0, o.length0);
        std::swap(length1, o.length1);
        std::swap(items, o.items);
    }

    int length0 = 0, length1 = 0;
    std::unique_ptr<T[]> items;
};

}  // namespace Games
