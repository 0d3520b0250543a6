#pragma once

namespace Games {

/// Tutorials and which the player has seen.
class TutorialsManager {
public:
    void Init() {}
    bool IsFading() const { return false; }
};

}  // namespace Games
