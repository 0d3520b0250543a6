#pragma once
#include "engine/Component.h"

namespace Games {

/// Stands beside the background of a level, and of the way there. Every ten levels the day goes on: noon, evening,
/// night.
class TimeOfDay : public Engine::Component {
public:
    static const char* GetPicture(int level);

protected:
    void Enabled() override;
};

}  // namespace Games
