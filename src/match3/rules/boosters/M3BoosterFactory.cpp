/*
 * Makes the booster object for an id and stamps the id on it.
 */
#include "match3/rules/boosters/M3BoosterFactory.h"
#include "engine/Log.h"
#include "match3/rules/boosters/M3BoosterGlove.h"
#include "match3/rules/boosters/M3BoosterRake.h"
#include "match3/rules/boosters/M3BoosterShovel.h"
#include <stdexcept>

namespace Games {

static std::unique_ptr<M3Booster> CreateNew(BoosterId id) {
    switch (id) {
        case BoosterId::Shovel:
            return std::make_unique<M3BoosterShovel>();
        case BoosterId::RakeV:
            return std::make_unique<M3BoosterRakeV>();
        case BoosterId::Rake:
            return std::make_unique<M3BoosterRake>();
        case BoosterId::Glove:
            return std::make_unique<M3BoosterGlove>();
        // None ends here as well, so callers must check for a chosen booster first.
        default:
            throw std::invalid_argument(Engine::Format("Unknown BoosterId: {0}", int(id)));
    }
}

std::unique_ptr<M3Booster> M3BoosterFactory::Create(BoosterId id) {
    auto booster = CreateNew(id);
    // The constructors take no id, and without this Execute would charge the stock and the
    // statistics for None.
    booster->SetBoosterId(id);
    return booster;
}

}  // namespace Games
