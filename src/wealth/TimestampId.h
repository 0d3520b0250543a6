#pragma once

namespace Games {

/// Stored in saves by number: never renumber.
enum class TimestampId {
    IntroCartoon = 2,
    PrestartBoosterLight = 3,
    PrestartBoosterBomb = 4,
    PrestartBoosterSun = 5,
    BoosterShovel = 6,
    BoosterRakeV = 7,
    BoosterGlove = 8,
    IntroCartoonShow = 9,
    BoosterFind = 10,
    IntroTutorial = 11,
    DisplayRatingPopup = 12,
    RateFromRatingPopup = 13,
    BoosterShovelReward = 16,
    BoosterRakeReward = 17,
    BoosterGloveReward = 18,
    OtherGamesPopupOpened = 19,
    BoosterRake = 23,
    BoosterRakeVReward = 24,
    UserBoughtPack1 = 25,
};

}  // namespace Games
