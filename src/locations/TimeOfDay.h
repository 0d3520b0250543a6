#pragma once
#include "engine/Component.h"

namespace Games {

/// Stands beside a level's background. Every ten levels the day goes on: noon, evening, night.
class TimeOfDay : public Engine::Component {
public:
    static bool IsNoon(int level);

protected:
    void Enabled() override;
    void Disabled() override;

private:
    const char* atlas = nullptr;  // noon's picture is always there
};

}  // namespace Games
