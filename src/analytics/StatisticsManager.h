/*
 * Gives game code one object to report to and keeps the per-service recorders behind it. The
 * service objects are held through pointers to types that are only declared here, so including
 * this header does not pull in the service headers. The Match3 record is shared state:
 * DevToDevStatistics reads it back through Game::Statistics when it builds level events, and adds
 * earned currency to it. Text parameters are string views, so their characters have to stay alive
 * at least until the call returns.
 */
#pragma once
#include "analytics/Match3Statistics.h"
#include "analytics/StatEvents.h"
#include "wealth/BoosterId.h"
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
// Json is taken only by const reference below, so this declaration is enough here; code that
// builds or reads one needs the full header.
class Json;
}

namespace Games {

class AppsFlyerStatistics;
class BoosterSettings;
class DevToDevStatistics;
class FTUEStatistics;
class Field;
class FirebaseStatistics;
class M3LocationData;
class PrestartBoosterSettings;
class Purchase;
class PurchaseSettings;
class Reward;
class RewardItem;
class ShopSlotSettings;
class Task;
class YarStatistics;

/// The hub that every part of the game reports to. It looks up what a report needs and hands it to each service and to
/// our own server's client. Nothing that goes wrong there reaches the caller.
class StatisticsManager {
public:
    using Text = std::string_view;

    // Held by value and declared before the service pointers, so it is built before them and
    // destroyed after them. DevToDevStatistics reads its Field pointer and tests it for null,
    // because level reports may be made without a board.
    Match3Statistics Match3;
    // Members are destroyed in reverse order of declaration: FTUE goes first, this one last of the
    // five services, and Match3 after it. Keep that in mind before reordering them.
    std::unique_ptr<DevToDevStatistics> DevToDev;
    std::unique_ptr<YarStatistics> Yar;
    std::unique_ptr<AppsFlyerStatistics> AppsFlyer;
    std::unique_ptr<FirebaseStatistics> Firebase;
    std::unique_ptr<FTUEStatistics> FTUE;

    StatisticsManager();
    // Must be defined where the five service types are complete. A destructor defaulted in this
    // header would make unique_ptr delete incomplete types, which does not compile.
    ~StatisticsManager();

    // Set-up and session
    void Init();
    void OnGameStart();
    void StopTrack();
    void StartTrack();
    void ClearUser();
    void SetField(Field* field);
    void TrackStartSession();
    void TrackFocusReturn();
    void TrackFocusLost();
    void TrackOnLoadGameStates(bool isNewUser);
    void TrackOutOfSyncTime();
    void TrackOutOfSyncSavings();
    // Four ints in a row: the current value comes before the suggested one, and coins come before
    // levels. Swapped arguments still compile.
    void TrackResolveConflicts(Text reasonType, Text resolveType, int coinsCurrent, int coinsSuggested,
        int levelsCurrent, int levelsSuggested);
    void OnLowMemoryWarning();
    void SimulateLowMemory();
    void TrackStartIntroCartoon();
    void TrackIntroSkip();
    void TrackIntroComplete();
    void TrackIntroNextFrame(int frame) {}
    void TrackSeasonShow() {}
    void TrackTutorialShow(int tutorialId) {}
    void TrackDialogueShow(int dialogueId) {}
    void LogUserStates() {}

    // Levels
    void TrackStartLevel(const M3LocationData& data, int adsBeforeStart);
    void TrackWinLevel(const M3LocationData& data, bool levelUp);
    void TrackLoseLevel(const M3LocationData& data, const std::vector<Task*>& remainingTasks, bool lose);
    void TrackShowLosePopup(Text reaction);
    void TrackBuyMoves();
    void DfAccumulatorProcess() {}
    // The bool sits among ints and converts silently, so a shifted argument list is accepted by
    // the compiler. DevToDevStatistics::TrackHelpMode takes the same order.
    void TrackHelpMode(int node, int hatProgress, bool isHardLevel, int levelNumber, int attempt, int result);

    // Purchases and the economy
    void TrackRealPayment(const Purchase& purchase, const PurchaseSettings& settings);
    void TrackCustomRealPayment(const Purchase& purchase, const PurchaseSettings& settings);
    void TrackCustomPurchase(int levelNumber, Text name, int count, int inCoins, int inSeconds, Text sale);
    void TrackCustomSpend(int levelNumber, Text name, int count, int inCoins);
    void TrackBuyLives(int count);
    void TrackBuyPrestartBooster(const PrestartBoosterSettings& settings);
    void TrackBuyBooster(const BoosterSettings& settings);
    void TrackUsingBooster(BoosterId id);
    void TrackUsingPreBooster(PrestartBoosterId id);
    void TrackShopBuying(const ShopSlotSettings& slot);
    void TrackPaymentServerValidationError(Text productName);
    void TrackPaymentServerValidationComplete(Text productName, bool result);

    // Rewards, sales, timed events and interfaces
    void TrackRewardBeforeTake(Text source, const Reward& reward);
    void TrackRewardLivesInfin(Text source, const RewardItem& item);
    void TrackRewardPreBoosterInfin(Text source, const RewardItem& item);
    void TrackStartSale(Text saleType, int saleId);
    void TrackPaymentSale(Text saleType, const Reward& reward);
    void MiniEvent(StatEventMiniEvents step, std::int64_t sharedId, std::int64_t time, bool takeReward);
    // The second argument picks the overload: a StatEventInterfaces value lands here, a string or
    // literal in the text version below.
    void TrackInterfacesEvent(Text interfaceName, StatEventInterfaces event);
    void TrackInterfacesEvent(Text interfaceName, Text event);

    // Funnels
    void FTUEEvent(Text name, int param = 0);
    void TrackInstallForTutorial();
    void TrackLoadScreenShow();
    void TrackPolicyAccept();
    void TrackGuideScreenShow();
    void TrackLevel1WinPopup();
    void TrackLevel1WinPopupNext();
    void TrackLevel1Unloading();
    void TrackHomeScreenAfterLevel1();
    // The four numbers share one type and are told apart only by position.
    void TrackFTUE(
        Text name, std::int64_t fromInstall, std::int64_t fromPrevious, std::int64_t counter, std::int64_t parameter);
    std::vector<std::string> GetFTUEeventsList();

    // Technical reports
    void TrackPerformanceTime(Text category);
    void DisablePerformanceTrack();
    void TrackPreloadContent(Text eventType, Text placement, Text cause);
    void TrackPreloadError(std::int64_t resId, Text errorType, Text errorName, int attempt);
    void TrackResLoadError(std::int64_t resId, Text errorType, Text errorName, int attempt);
    void TrackUnityGameServiceError(Text errorType, int errorCode);
    void TrackFirstLoader(Text eventType, Text cause);
    void TrackInAppUpdateSettingsAvailable(int version);
    void TrackInAppUpdateApiAvailable(int version, int attempt);
    void TrackInAppUpdateShowPopup(int version, int attempt);
    void TrackInAppUpdateCancel(int version, int status, int errorCode, int attempt);
    void TrackInAppUpdateError(int version, int errorCode);
    void TrackBuild(Text summaryHash);
    void TrackYarSimpleEvent(Text value);
    void EnableAFPurchaseValidation();

    // Rewarded video
    void TrackVideoAdLoaded(const Engine::Json& adInfo);
    void TrackVideoAdLoadFailed(const Engine::Json& adInfo);
    void TrackVideoAdDisplayError(const Engine::Json& adInfo);
    void TrackVideoAdDisplayed(const Engine::Json& adInfo);
    void TrackVideoAdClicked(const Engine::Json& adInfo);
    void TrackVideoAdDismiss(const Engine::Json& adInfo);
    void TrackVideoAdRevenue(const Engine::Json& adInfo);
    void TrackVideoAdRevenuePaid(const Engine::Json& adInfo);
    void SetCurrentAdsPlace(DevToDevVideoAdsPlaces place);

private:
    /// What a shop or a sale has sold; `sale` names it, "NULL" for the shop.
    void TrackBought(Text source, Text sale, const Reward& reward);
    /// A pack for coins, as all buy popups report it.
    template <class Id> void TrackBoughtForCoins(Id id, Text kind, Text source, int amount, int price);

    // Starts as true; DisablePerformanceTrack has no matching enable call in the public part.
    bool performanceEnabled = true;
};

}  // namespace Games
