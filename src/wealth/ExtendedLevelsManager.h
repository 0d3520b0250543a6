#pragma once

namespace Games {

/// Levels beyond those that were shipped.
class ExtendedLevelsManager {
public:
    void UpdateCache() {}
};

}  // namespace Games
