#pragma once
#include <cstddef>
#include <new>
#include <vector>

namespace Games {

/// Memory for what a pool hands out. It is never given back, so a late pointer to a returned thing stays readable,
/// also while the scene of an ended game still lets go of what it held.
template <class T, int Amount = 32> class Slab {
public:
    T* New() {
        if (used == Amount) {
            newest = new Block{newest, {}};
            used = 0;
        }
        return new (newest->places + sizeof(T) * used++) T();
    }
    /// The one that was given back last, as it was left; else a new one.
    T* Take() {
        if (free.empty()) return New();
        T* taken = free.back();
        free.pop_back();
        return taken;
    }
    void Give(T* back) { free.push_back(back); }

private:
    struct Block {
        Block* older;
        alignas(T) std::byte places[sizeof(T) * Amount];
    };
    Block* newest = nullptr;
    int used = Amount;
    std::vector<T*> free;
};

}  // namespace Games
