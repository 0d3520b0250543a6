/*
 * Gives each kind of condition a plain enum value whose number follows from its place in the list.
 */
#pragma once

namespace Games {

/// Kinds of conditions. Settings name them, or give the number.
enum class AccessType {
    // None is 0 and each name after it is one more, so And is 3 and UnityEditor is 6. Settings
    // that give the number rely on this order, so a new kind belongs at the end.
    None, True, False, And, Or, Not, UnityEditor, ABCampaignActive, ABCampaignNotActive, ABCampaignGroup, Android,
    AndroidApiLevel, AppVersionCode, BoosterBalance, BoosterNumUsed, CoinsBalance, CurrentLocation, DaysSinceInstall, DayOfWeek,
    NowInTimeInterval, GemsBalance, LevelsLeft, LevelsCompleted, LivesBalance, LivesInfinActive, LivesInfinNotActive,
    YarEventActive, YarEventNotActive, YarEventDelayBetweenStart, YarEventDelayBetweenEnd, NewUser, PreBoosterBalance,
    PreBoosterInfinActive, PreBoosterInfinNotActive, PreBoosterInfinSecsLeft, ResPreloadGroup, SessionLevelPlayed, SessionNum,
    HasTimestamp, NotHasTimestamp, TutorialShowed, TutorialNotShowed, Random, VideoAdvertiseLevelUse, VideoAdvertiseStatus,
    VideoAdvertiseNotStatus,
};

}  // namespace Games
