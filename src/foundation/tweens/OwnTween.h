#pragma once
#include "foundation/tweens/YarTween.h"

namespace Games {

/// The tween group of whoever holds it: there from the first Reset to a Kill, at the latest its owner's end.
///
///     OwnTween timer{YarTweenGroup::Match3};
///     timer.Reset({this, &Stone::OnBroken});
///     timer->Wait(.3f);
class OwnTween {
public:
    explicit OwnTween(YarTweenGroup group = YarTweenGroup::Default) : group(group) {}
    OwnTween(const OwnTween&) = delete;
    ~OwnTween() {
        if (tween) tween->CompleteTask.reset();  // who awaits it would go on in an owner that is gone
        Kill();
    }

    void Reset(Engine::Call<void()> onComplete = {}) {
        if (!tween) tween = YarTween::Create(group);
        tween->Reset(std::move(onComplete));
    }
    /// With a dot: `timer->Kill()` would leave a dead group here.
    void Kill() {
        if (YarTween* done = std::exchange(tween, nullptr)) done->Kill();
    }
    YarTween* operator->() const { return tween; }
    operator YarTween*() const { return tween; }

private:
    YarTween* tween = nullptr;
    YarTweenGroup group;
};

}  // namespace Games
