#pragma once
#include <cstdint>

namespace Engine {

/// How often the program has asked for memory with `new`: a frame should do without. 0 in shipped builds and under
/// sanitizers.
std::int64_t CountAllocations();

}  // namespace Engine
