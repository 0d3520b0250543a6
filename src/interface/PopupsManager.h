#pragma once
#include "engine/Event.h"

namespace Games {

/// The open popups.
class PopupsManager {
public:
    Engine::Event<> OnChangeListeners;
    int CountOpened() const { return 0; }
};

}  // namespace Games
