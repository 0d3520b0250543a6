#pragma once
#include "core/MouseLocker.h"

namespace Games {

class LoadingIcon;

/// Keeps touches away while the player waits for something outside the game, such as a payment. When that takes longer
/// than a moment, a turning circle shows that something goes on.
class WaitingLocker {
public:
    static constexpr float ShowLoadingIconDelay = 1;

    explicit WaitingLocker(std::string_view name) : mouse(name) {}
    ~WaitingLocker() { mouse.Unlock(); }
    void Lock();
    void Unlock();

private:
    MouseLocker mouse;
    LoadingIcon* icon = nullptr;
};

}  // namespace Games
