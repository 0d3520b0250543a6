#pragma once
#include "engine/Component.h"

namespace Games {

/// Stands on the root of what fills the screen and isn't a popup. As its picture keeps touches from what lies below,
/// this keeps the back key from it, for as long as it shows.
class KeysShield : public Engine::Component {
public:
    static bool IsUp();

protected:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace Games
