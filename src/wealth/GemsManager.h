#pragma once
#include "wealth/CountManager.h"

namespace Games {

/// The player's gems.
class GemsManager : public CountManager {};

}  // namespace Games
