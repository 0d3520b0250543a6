#pragma once
#include <string_view>

namespace Games {

// Reported by name.
enum class StatEventInterfaces { Open, Accept, Close, Tap };
enum class StatEventMiniEvents { Start, Progress, ProgressKeep, Reset, Win, Lose, Close, TakeReward };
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
    static constexpr std::string_view WinLevel = "WinLevel", BuyLivesPopup = "BuyLivesPopup", BuyBoosterPopup = "BuyBoosterPopup",
                                      BuyPrestartBoosterPopup = "BuyPrestartBoosterPopup", BuyMoves = "BuyMoves", Cheats = "Cheats";
};

}  // namespace Games
