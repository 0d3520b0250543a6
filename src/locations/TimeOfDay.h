#pragma once
#include "engine/Component.h"
#include "engine/Math.h"

namespace Games {

/// Stands beside the background of a level, and of the way there. Every ten levels the day goes on: noon, evening,
/// night.
class TimeOfDay : public Engine::Component {
public:
    struct Hour {
        const char *LevelPicture, *HomePicture;
        Engine::Color Clouds, Lamplight;  // Lamplight: on what hangs and stands about the stall
    };
    static const Hour& Of(int level);

protected:
    void Enabled() override;
};

}  // namespace Games
