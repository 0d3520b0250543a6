#pragma once
#include "match3/board/Item.h"

namespace Games {

/// Feeds its column with new chips.
class Emitter : public Item {};

}  // namespace Games
