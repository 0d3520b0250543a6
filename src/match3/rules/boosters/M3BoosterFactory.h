#pragma once
#include "wealth/BoosterId.h"
#include <memory>

namespace Games {

class M3Booster;

class M3BoosterFactory {
public:
    /// Throws for None.
    static std::unique_ptr<M3Booster> Create(BoosterId id);
};

}  // namespace Games
