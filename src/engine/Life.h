#pragma once
#include <cstdint>

namespace Engine {

/// Base of what returns to a pool while others may still point to it. Its owner calls EndUse() in Kill.
class Lived {
public:
    std::uint32_t Use() const { return use; }

protected:
    void EndUse() { use++; }

private:
    std::uint32_t use = 1;
};

/// A pointer to one use of a pooled thing: reads as none once that use has ended, also when the thing serves someone
/// else. The thing's memory must outlast the pointer, as that of all pools does until the game is emptied.
template <class T> class Life {
public:
    Life() = default;
    Life(T* thing) : thing(thing), use(thing ? thing->Use() : 0) {}

    T* Get() const { return thing && thing->Use() == use ? thing : nullptr; }
    T* operator->() const { return Get(); }
    explicit operator bool() const { return Get(); }
    bool operator==(const Life& o) const { return Get() == o.Get(); }

private:
    T* thing = nullptr;
    std::uint32_t use = 0;
};

}  // namespace Engine
