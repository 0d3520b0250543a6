#pragma once
#include "engine/Event.h"

namespace Games {

/// Tells whoever listens that the app was paused or resumed.
class AppPauseManager {
public:
    /// True = paused. Heard during the first load too.
    Engine::Event<bool> OnStatusChanged;

    /// False until play starts: nothing is saved or silenced before.
    bool IsListening() const { return listening; }
    void SetListening(bool on) { listening = on; }
    void SetStatus(bool paused) { OnStatusChanged(paused); }

private:
    bool listening = false;
};

}  // namespace Games
