#include "wealth/rewards/RewardItemFactory.h"
#include "engine/Log.h"
#include "wealth/rewards/RewardKinds.h"
#include <stdexcept>

namespace Games {

template <class T> static std::unique_ptr<RewardItem> Make() { return std::make_unique<T>(); }

std::unique_ptr<RewardItem> RewardItemFactory::Create(RewardType type) {
    static constexpr std::unique_ptr<RewardItem> (*makers[])() = {
        Make<RewardCoins>,
        Make<RewardGems>,
        Make<RewardLives>,
        Make<RewardLivesInfin>,
        Make<RewardLivesRefill>,
        Make<RewardPrestartBoosterInfin>,
        Make<RewardBooster>,
        Make<RewardPrestartBooster>,
        Make<RewardYarEventsX2>,
        Make<RewardYarEventPickingRubies>,
        Make<RewardTimestamp>,
        Make<RewardMusic>,
        Make<RewardSounds>,
        Make<RewardMatch3Steps>,
        Make<RewardMatch3Spinners>,
        Make<RewardMatch3CoinsMult>,
        Make<RewardVideoAdvertiseStatus>,
    };
    static_assert(std::size(makers) == static_cast<int>(RewardType::VideoAdvertiseStatus));
    int number = static_cast<int>(type);
    if (number < 1 || number > static_cast<int>(std::size(makers)))
        throw std::invalid_argument(Engine::Format("Unknown RewardType {0}", type));
    return makers[number - 1]();
}

}  // namespace Games
