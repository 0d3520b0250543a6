#pragma once
#include "engine/SceneObject.h"
#include "interface/timers/YarTimer.h"
#include <string_view>

namespace Games {

/// A badge on a popup that says how long levels still pay events double. A tap tells what that means.
class YarEventsX2StampRoped {
public:
    static constexpr std::string_view Prefab = "YarEventsX2StampRoped";

    YarEventsX2StampRoped() = default;
    YarEventsX2StampRoped(const YarEventsX2StampRoped&) = delete;
    ~YarEventsX2StampRoped() { StopListenTime(); }
    /// Only while such a period runs. It goes by itself when that ends.
    void TryAppear(Engine::SceneObject* parent);
    void Hide();

private:
    void OnChangeServerTime();
    void StopListenTime();
    void OnClick();
    Engine::Ref<Engine::SceneObject> sceneObject;
    YarTimer timer;
};

}  // namespace Games
