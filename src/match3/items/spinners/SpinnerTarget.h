#pragma once
#include <cstdint>

namespace Games {

/// How items and goals offer themselves to spinners.
struct SpinnerTarget {
    unsigned ItemId = 0;               // 0: no target
    unsigned HeadId = 0;               // of the multi-cell item it belongs to; 0 for the head itself
    std::uint8_t SpinnersMax = 0;      // how many may aim at it at once
    std::uint8_t SpinnersMaxHead = 0;  // the same for the whole multi-cell item
    int Mass = 0;
    std::uint8_t Col = 0, Row = 0;

    unsigned GetHeadId() const { return HeadId ? HeadId : ItemId; }
    bool IsEmpty() const { return !ItemId; }
    /// Counts above what a byte holds mean "many", not "none".
    static std::uint8_t Limit(int count) { return std::uint8_t(count < 0 ? 0 : count > 255 ? 255 : count); }
};

}  // namespace Games
