#pragma once

namespace Games {

/// Tooltips of items and offers.
class TooltipManager {
public:
    int CountOpened() const { return 0; }
    void Hide() {}
};

}  // namespace Games
