/*
 * Makes an empty item for a type, which Init then fills, and throws when RewardKinds has none.
 */
#include "wealth/rewards/RewardItemFactory.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

std::unique_ptr<RewardItem> RewardItemFactory::Create(RewardType type) {
    auto item = RewardKinds::Create(type);
    if (!item) throw std::invalid_argument(Engine::Format("Unknown RewardType {0}", type));
    return item;
}

}  // namespace Games
