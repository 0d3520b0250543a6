#pragma once
#include "engine/Component.h"
#include "engine/Event.h"

namespace Games {

/// Stands on the root of what fills the screen and isn't a popup: loot on its way, a video. It keeps the back key from
/// what lies below for as long as it shows. Only the one that came last hears the key.
class KeysShield : public Engine::Component {
public:
    Engine::Event<> OnBackListeners;
    /// The last that came, or none.
    static KeysShield* Top();

protected:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace Games
