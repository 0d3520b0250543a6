#pragma once
#include <compare>
#include <cstdint>
#include <string_view>

namespace Games {

enum class YarEventType { None, RainbowPass, PickingRubies };

/// One event: its type and its number of that type.
struct YarEventSharedId {
    std::int64_t Value = 0;

    static bool CanParse(std::string_view text) { return text.size() > 2 && text.find('.') != std::string_view::npos; }
    /// "PickingRubies.3"; 0 and a line in the log when it is none.
    static YarEventSharedId Parse(std::string_view text);
    YarEventType Type() const { return static_cast<YarEventType>(Value & 0xFFFFFFFF); }
    int EventId() const { return static_cast<int>(Value >> 32); }
    auto operator<=>(const YarEventSharedId&) const = default;
};

}  // namespace Games
