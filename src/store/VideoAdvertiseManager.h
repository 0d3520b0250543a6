#pragma once

namespace Games {

/// Videos that pay a reward.
class VideoAdvertiseManager {
public:
    void Init() {}
};

}  // namespace Games
