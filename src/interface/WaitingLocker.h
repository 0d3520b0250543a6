#pragma once
#include "core/MouseLocker.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class BlackBottom;
class LoadingIcon;

/// Keeps touches away while the player waits for something outside the game, such as a payment. When that takes longer
/// than a moment, the game gets dark and a turning circle shows that something goes on.
class WaitingLocker {
public:
    static constexpr float ShowLoadingIconDelay = 1, Darkness = .6f;

    explicit WaitingLocker(std::string_view name) : mouse(name) {}
    ~WaitingLocker() { mouse.Unlock(); }
    void Lock();
    void Unlock();

private:
    void ShowLoadingIcon();
    MouseLocker mouse;
    OwnTween tween;
    BlackBottom* dark = nullptr;  // and the icon on it: bright pictures would hide that
    LoadingIcon* icon = nullptr;
};

}  // namespace Games
