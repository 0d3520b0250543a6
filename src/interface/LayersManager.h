#pragma once

namespace Games {

/// Sorting layers by name.
class LayersManager {
public:
    void Init() {}
};

}  // namespace Games
