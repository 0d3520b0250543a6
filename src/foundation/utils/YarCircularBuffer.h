/*
 * Keeps a queue in a vector of fixed size used as a ring. The element at index i lies in slot
 * (start + i) % MaxCount(), so pushing and popping at either end move only start and count, never
 * the other elements.
 */
#pragma once
#include "engine/Log.h"
#include <stdexcept>
#include <vector>

namespace Games {

/// A queue open at both ends that never grows: pushing onto a full one drops the element at the other end.
template <class T> class YarCircularBuffer {
public:
    explicit YarCircularBuffer(int maxCount) {
        if (maxCount <= 0)
            throw std::invalid_argument("Circular buffer cannot have negative or zero capacity. (maxCount)");
        // All slots are filled with default elements at once, so T needs a default constructor.
        buffer.resize(maxCount);
    }

    int Count() const { return count; }
    int MaxCount() const { return int(buffer.size()); }
    bool Empty() const { return count == 0; }
    bool Full() const { return count == MaxCount(); }

    /// 0 is the front.
    T& operator[](int index) { return buffer[Slot(index)]; }
    const T& operator[](int index) const { return buffer[Slot(index)]; }

    void PushBack(T item) {
        // In a full buffer this slot is the front's own. With three slots, start 0 and count 3,
        // the item lands in slot 0 and start becomes 1.
        buffer[(start + count) % MaxCount()] = std::move(item);
        if (Full()) start = (start + 1) % MaxCount();
        else count++;
    }
    void PushFront(T item) {
        // Adding MaxCount() - 1 steps back by one without going negative. In a full buffer that
        // slot holds the back element, which is overwritten.
        start = (start + MaxCount() - 1) % MaxCount();
        buffer[start] = std::move(item);
        if (!Full()) count++;
    }
    T PopBack() {
        ThrowIfEmpty();
        // Leaves a default element in the slot, so that it no longer holds on to what the popped
        // one owned.
        return std::exchange(buffer[(start + --count) % MaxCount()], T());
    }
    T PopFront() {
        ThrowIfEmpty();
        count--;
        return std::exchange(buffer[std::exchange(start, (start + 1) % MaxCount())], T());
    }
    // The old elements stay in their slots until they are overwritten or the buffer goes.
    void Clear() { start = count = 0; }

    struct Walk {
        const YarCircularBuffer* buffer;
        int index;
        const T& operator*() const { return (*buffer)[index]; }
        Walk& operator++() { return index++, *this; }
        bool operator!=(std::nullptr_t) const { return index < buffer->count; }
    };
    /// For range loops, front to back.
    Walk begin() const { return {this, 0}; }
    std::nullptr_t end() const { return nullptr; }

private:
    int Slot(int index) const {
        if (Empty()) throw std::out_of_range(Engine::Format("Cannot access index {0}. Buffer is empty", index));
        if (index < 0 || index >= count)
            throw std::out_of_range(Engine::Format("Cannot access index {0}. Buffer size is {1}", index, count));
        return (start + index) % MaxCount();
    }
    void ThrowIfEmpty() const {
        if (Empty()) throw std::logic_error("Cannot take elements from an empty buffer.");
    }

    std::vector<T> buffer;
    int start = 0, count = 0;
};

}  // namespace Games
