/*
 * Replaces the global new and delete with malloc and free to count requests; in other builds the
 * count stays 0.
 */
#include "engine/Allocations.h"
#include <atomic>
#include <cstdlib>
#include <new>

#if GLINTMERE_DRIVE && !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)

namespace {
// Ready before any constructor runs, as other statics may allocate.
constinit std::atomic<std::int64_t> allocations = 0;
}

void* operator new(std::size_t size) {
    allocations.fetch_add(1, std::memory_order_relaxed);
    // malloc(0) may return null, which would throw here.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

std::int64_t Engine::CountAllocations() { return allocations; }

#else

std::int64_t Engine::CountAllocations() { return 0; }

#endif
