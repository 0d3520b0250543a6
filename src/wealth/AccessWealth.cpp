#include "wealth/AccessWealth.h"
#include "core/Game.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"

namespace Games {

using Engine::Json;
using T = AccessType;

template <> bool AccessLivesInfinActive::IsEnabled() const { return Game::Lives->IsInfin(); }
template <> int AccessCoinsBalance::GetCurrentValue() const { return Game::Coins->Count(); }
template <> int AccessGemsBalance::GetCurrentValue() const { return Game::Gems->Count(); }
template <> int AccessLivesBalance::GetCurrentValue() const { return Game::Lives->Count(); }
template <> int AccessLevelsCompleted::GetCurrentValue() const { return Game::Levels->NumCompleted(); }
template <> int AccessLevelsLeft::GetCurrentValue() const {
    return std::max(0, std::max(Game::Levels->NumTotal(), Game::Levels->NumExtended()) - Game::Levels->NumCompleted());
}
template <> int AccessBoosterBalance::GetCurrentValue() const { return Game::Boosters->GetCount(Id); }
template <> int AccessBoosterNumUsed::GetCurrentValue() const { return Game::Boosters->GetNumUsed(Id); }
template <> int AccessPreBoosterBalance::GetCurrentValue() const { return Game::PrestartBoosters->GetCount(Id); }
template <> bool AccessPreBoosterInfinActive::IsEnabled() const { return Game::PrestartBoosters->IsInfin(Id); }
template <> bool AccessHasTimestamp::IsEnabled() const { return Game::Timestamps->Has(Id); }

bool AccessPreBoosterInfinSecsLeft::TryInit(const Json& json) {
    return AccessMinMaxLong::TryInit(json) && ReadId(Read(json, "Id"), "PreBoosterInfinSecsLeft");
}

std::int64_t AccessPreBoosterInfinSecsLeft::GetCurrentValue() const {
    return Game::PrestartBoosters->CalcInfinLeftSecs(Id);
}

static const AccessKinds kinds{
    {T::BoosterBalance, New<AccessBoosterBalance>},
    {T::BoosterNumUsed, New<AccessBoosterNumUsed>},
    {T::CoinsBalance, New<AccessCoinsBalance>},
    {T::GemsBalance, New<AccessGemsBalance>},
    {T::LevelsLeft, New<AccessLevelsLeft>},
    {T::LevelsCompleted, New<AccessLevelsCompleted>},
    {T::LivesBalance, New<AccessLivesBalance>},
    {T::LivesInfinActive, New<AccessLivesInfinActive>},
    {T::LivesInfinNotActive, New<AccessLivesInfinNotActive>},
    {T::PreBoosterBalance, New<AccessPreBoosterBalance>},
    {T::PreBoosterInfinActive, New<AccessPreBoosterInfinActive>},
    {T::PreBoosterInfinNotActive, New<AccessPreBoosterInfinNotActive>},
    {T::PreBoosterInfinSecsLeft, New<AccessPreBoosterInfinSecsLeft>},
    {T::HasTimestamp, New<AccessHasTimestamp>},
    {T::NotHasTimestamp, New<AccessNotHasTimestamp>},
};

}  // namespace Games
