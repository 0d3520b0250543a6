#pragma once
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Games {

class Reward;
class RewardItem;

/// What an offer holds, as pictures with numbers in one or two rows: "Slots1" and "Slots2", each with its "Rewards".
class RewardRows {
public:
    /// What of a reward offers show.
    static std::vector<const RewardItem*> Choose(const Reward& reward);
    /// Gives the pictures, one for each item that has found room. The first row is filled before the second begins.
    static std::vector<Engine::SceneObject*> Fill(
        Engine::SceneObject* rows, const std::vector<const RewardItem*>& items, std::size_t inRow = 4);
};

}  // namespace Games
