#pragma once
#include <string_view>

namespace Games {

/// Chatter of the ads and statistics that nobody wants in the log.
class DebugUtils {
public:
    static void DebugLog(std::string_view) {}
    static void DebugError(std::string_view) {}
    static void DebugWarning(std::string_view) {}
};

}  // namespace Games
