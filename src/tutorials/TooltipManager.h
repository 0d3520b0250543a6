#pragma once

namespace Games {

/// Tooltips of items and offers.
class TooltipManager {
public:

};

}  // namespace Games
