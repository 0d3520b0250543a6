/*
 * Lists the kinds of reward, with None first and so zero, the value of a zero-initialized
 * RewardType.
 */
#pragma once

namespace Games {

/// Named in settings.
enum class RewardType {
    None,
    Coins,
    Gems,
    Lives,
    LivesInfin,
    LivesRefill,
    PrestartBoosterInfin,
    Booster,
    PrestartBooster,
    YarEventsX2,
    YarEventPickingRubies,
    TimeStamp,
    Music,
    Sounds,
    Match3Steps,
    Match3Spinners,
    Match3CoinsMult,
    VideoAdvertiseStatus,
};

}  // namespace Games
