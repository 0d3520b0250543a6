#pragma once
#include "engine/Component.h"

namespace Games {

/// Stands beside the home screen's background: there it is as late as in the next level.
class HomeTimeOfDay : public Engine::Component {
protected:
    void Enabled() override;
};

}  // namespace Games
