#pragma once
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Games {

class RewardItem;

/// What an offer holds, as pictures with numbers in one or two rows: "Slots1" and "Slots2", each with its "Rewards".
class RewardRows {
public:
    static void Fill(Engine::SceneObject* rows, const std::vector<const RewardItem*>& items);
};

}  // namespace Games
