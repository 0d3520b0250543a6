/*
 * Gives items their default way to credit first and hide afterwards, and logs kinds without an
 * icon.
 */
#include "wealth/rewards/RewardItem.h"
#include "engine/Log.h"

namespace Games {

void RewardItem::TakeAndHide() {
    Take();
    HideValue();
}

std::string RewardItem::GetIconTexture() const {
    Engine::Log::Error("Cant find icon texture for reward type: {0}", Type);
    return {};
}

}  // namespace Games
