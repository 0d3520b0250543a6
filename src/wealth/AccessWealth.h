#pragma once
#include "core/access/AccessShapes.h"
#include "wealth/BoosterId.h"
#include "wealth/TimestampId.h"

namespace Games {

using AccessBoosterBalance = AccessNumberOf<AccessType::BoosterBalance, BoosterId>;
using AccessBoosterNumUsed = AccessNumberOf<AccessType::BoosterNumUsed, BoosterId>;
using AccessCoinsBalance = AccessNumber<AccessType::CoinsBalance>;
using AccessGemsBalance = AccessNumber<AccessType::GemsBalance>;
using AccessLevelsLeft = AccessNumber<AccessType::LevelsLeft>;
using AccessLevelsCompleted = AccessNumber<AccessType::LevelsCompleted>;
using AccessLivesBalance = AccessNumber<AccessType::LivesBalance>;
using AccessLivesInfinActive = AccessFlag<AccessType::LivesInfinActive>;
using AccessLivesInfinNotActive = AccessNegated<AccessLivesInfinActive>;
using AccessPreBoosterBalance = AccessNumberOf<AccessType::PreBoosterBalance, PrestartBoosterId>;
using AccessPreBoosterInfinActive = AccessFlagOf<AccessType::PreBoosterInfinActive, PrestartBoosterId>;
using AccessPreBoosterInfinNotActive = AccessNegated<AccessPreBoosterInfinActive>;
using AccessHasTimestamp = AccessFlagOf<AccessType::HasTimestamp, TimestampId>;
using AccessNotHasTimestamp = AccessNegated<AccessHasTimestamp>;

class AccessPreBoosterInfinSecsLeft : public AccessMinMaxLong, public AccessId<PrestartBoosterId> {
public:
    bool TryInit(const Engine::Json& json) override;
    std::int64_t GetCurrentValue() const override;
};

}  // namespace Games
