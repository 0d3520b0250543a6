#pragma once
#include "wealth/BoosterId.h"
#include <span>
#include <string_view>

namespace Games {

// Reported by name.
enum class StatEventInterfaces { Open, Accept, Close, Tap };
enum class StatEventMiniEvents { Start, Progress, ProgressKeep, Reset, Win, Lose, Close, TakeReward };
/// The first steps of a player; Level2Start … Level20Start go on from 10.
enum class DevToDevTutorialSteps {
    Install = 1,
    LoadScreen,
    PolicyAcceptBtnClick,
    Level1SplashScreenShow,
    Level1Start,
    Level1WinPopup,
    Level1WinPopupNext,
    AfterLevel1Loading,
    HomeScreen,
    Level2Start,
};
enum class StatSaleStatus { Start, Open, Payment, AutoOpen };
enum class DevToDevVideoAdsPlaces {
    AdsFreeSlotBank,
    AdsIconHomescreen,
    AdsPreStartLevel,
    AdsQuests,
    AdsLoseWindow,
    AdsWinWndow,
    AdsGamePause,
    AdsOnLevel,
    AdsRainOfGifts,
};

struct StatSource {
    static constexpr std::string_view WinLevel = "WinLevel", BuyLivesPopup = "BuyLivesPopup",
                                      BuyBoosterPopup = "BuyBoosterPopup",
                                      BuyPrestartBoosterPopup = "BuyPrestartBoosterPopup", BuyMoves = "BuyMoves",
                                      Cheats = "Cheats";
};

/// The names that amounts are reported under.
struct StatCurrencies {
    static constexpr std::string_view Coins = "Coins", Gems = "Gems", Lives = "Lives", Moves5 = "Moves5",
                                      UsingOnLevel = "UsingOnLevel", Booster = "Match3Booster",
                                      BoostersInCoins = "BoostersInCoins", PrestartBooster = "PrestartBooster",
                                      PreBoostersInCoins = "PreBoostersInCoins", AmuletLives = "AmuletLives";

    // Empty for those that are never reported.
    static std::string_view GetBoosterCurrency(BoosterId id);
    static std::string_view GetPreBoosterCurrency(PrestartBoosterId id);
    /// Of a time in which it costs nothing.
    static std::string_view GetPreBoosterAmulet(PrestartBoosterId id);
    static std::string_view GetAmuletName(PrestartBoosterId id);
    /// 1 Light, 2 Bomb, 4 Sun.
    static int EncodePreBoosters(std::span<const PrestartBoosterId> ids);
};

}  // namespace Games
