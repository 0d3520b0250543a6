#pragma once
#include "core/state/SavedManager.h"
#include <span>

namespace Games {

/// All that is saved, in the order in which it stands in a save.
std::span<const SavedManager> SavedManagers();

}  // namespace Games
