#pragma once
#include "engine/Component.h"

namespace Games {

/// Stands beside the background of the home screen and of the first one: there it is as late as in the next level.
class HomeTimeOfDay : public Engine::Component {
protected:
    void Enabled() override;
};

}  // namespace Games
