#pragma once
#include "wealth/CountManager.h"

namespace Games {

/// The player's coins.
class CoinsManager : public CountManager {};

}  // namespace Games
