#pragma once
#include "engine/Component.h"

namespace Games {

/// Stands on the root of what fills the screen and isn't a popup: loot on its way, a video. For as long as it shows the
/// back key does nothing.
class KeysShield : public Engine::Component {
public:
    static bool IsAnyShown();

protected:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace Games
