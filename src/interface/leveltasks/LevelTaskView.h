#pragma once
#include "engine/Component.h"
#include <string_view>

namespace Games {

/// One goal on a panel: icon, number, tick.
class LevelTaskView : public Engine::Component {
public:
    void SetTexture(std::string_view sprite) {}
    void SetCount(int count, bool withEffect) {}
    void SetCompleted(bool completed) {}
    void SetMarkAndCountVisible(bool visible) {}
};

}  // namespace Games
