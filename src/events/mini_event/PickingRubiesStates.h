#pragma once
#include "events/YarEventStates.h"
#include <vector>

namespace Games {

class PickingRubiesStates final : public YarEventStates {
public:
    PickingRubiesStates(YarEventSharedId sid, const Engine::Json& record);
    int StartedLevel = 0;  // how many were completed when it began
    int NumberOfCollected = 0;
    std::int64_t PopupDisplayTime = 0;  // 0 until the player has been told of it
    std::vector<int> AcceptedRewardIds;

    void ClearForStart() override;
    Engine::Json GetStates() const override;
};

}  // namespace Games
