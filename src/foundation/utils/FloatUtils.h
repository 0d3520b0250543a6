#pragma once
#include <cmath>

namespace Games {

class FloatUtils {
public:
    static constexpr float FloatTolerance = .0001f;
    static bool IsNull(float value) { return std::abs(value) <= FloatTolerance; }
};

}  // namespace Games
