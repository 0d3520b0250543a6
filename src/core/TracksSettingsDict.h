#pragma once
#include <map>
#include <string>
#include <string_view>

namespace Games {

struct TrackSettings {
    std::string Name;
    float Volume = 0;             // 1 is full
    float FadeMusicDuration = 0;  // above 0: ducks the music for that long
};

/// How loud each sound and track is played.
class TracksSettingsDict {
public:
    /// Throws for a faulty file or a repeated name.
    void Read(std::string_view json);
    /// None when it has no settings.
    const TrackSettings* Find(std::string_view name) const;

private:
    std::map<std::string, TrackSettings, std::less<>> tracks;
};

}  // namespace Games
