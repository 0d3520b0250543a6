#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace Games {

/// Stored in saves by number: never renumber.
enum class YarEventType { None, RainbowPass, PickingRubies };

/// One event: its type and its number of that type.
struct YarEventSharedId {
    std::int64_t Value = 0;

    YarEventSharedId() = default;
    YarEventSharedId(YarEventType type, int eventId) : Value(std::int64_t(eventId) << 32 | std::uint32_t(type)) {}

    static bool CanParse(std::string_view text) { return text.size() > 2 && text.find('.') != std::string_view::npos; }
    /// "PickingRubies.3", as settings write it; the empty id and a line in the log when it is none.
    static YarEventSharedId Parse(std::string_view text);
    std::string ToString() const;
    /// "2.3", as saves write it.
    std::string To2IntString() const;

    YarEventType Type() const { return static_cast<YarEventType>(Value & 0xFFFFFFFF); }
    int EventId() const { return int(Value >> 32); }
    auto operator<=>(const YarEventSharedId&) const = default;
};

}  // namespace Games
