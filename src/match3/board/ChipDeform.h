#pragma once

namespace Games {

/// The squash of a chip that lands, and its push away from a blast.
class ChipDeform {
public:
    bool Active() const { return false; }
    void Stop() {}
    void StopIfActive() {}
    void CompleteIfActive() {}
    void ReturnScaleIfActive() {}
};

}  // namespace Games
