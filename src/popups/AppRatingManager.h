#pragma once
#include <cstdint>

namespace Games {

/// Asks players who have come far and have just won for a rating: once in five days, and never again after one.
class AppRatingManager {
public:
    static constexpr std::int64_t DisplayBetweenDelay = 5 * 24 * 3600;
    static constexpr int FromLevel = 50;

    /// On the home screen; false when it isn't the moment.
    bool TryOpenPopup();
    /// Leads to the store.
    void Rate();
};

}  // namespace Games
