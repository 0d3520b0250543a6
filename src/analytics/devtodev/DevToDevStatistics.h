#pragma once
#include "analytics/StatEvents.h"
#include "analytics/services/AnalyticsSdks.h"
#include "core/LocationId.h"
#include "foundation/tweens/OwnTween.h"
#include "wealth/levels/LevelHard.h"
#include <atomic>
#include <cstdint>
#include <deque>
#include <memory>
#include <set>

namespace Games {

class M3LocationData;
class Purchase;
struct FTUEevent;

/// What a level was like when something was bought or spent.
struct StatLevelContext {
    std::string_view Type;  // "Normal", "Hard", "VeryHard"
    int Attempts = 0;
    StatParams Progress;  // of the collecting event
    int TasksLeft = -1;   // while a level is played
};

/// Puts the hub's reports into that service's words. Reports wait until its kit is ready, with the values of their
/// moment.
class DevToDevStatistics {
public:
    using Text = std::string_view;

    std::unique_ptr<DevToDevSdk> Sdk;
    DevToDevVideoAdsPlaces LastClickedPlace{};

    DevToDevStatistics();
    ~DevToDevStatistics();
    /// The game starts. Until then all is dropped but tutorial steps and the player's card.
    void Init();
    bool IsReady() const { return active && ready; }

    void SaveUid(Text uid, Text version);
    void SaveDeviceId(Text id) { Sdk->SetCard("DeviceId", Engine::Json(id)); }

    void TrackStartSession();
    void TrackFocus(Text event, LocationId location, int level);
    void TrackResolveConflicts(
        Text reason, Text resolve, int coins, int coinsSuggested, int levels, int levelsSuggested);
    void TrackTutorialStep(DevToDevTutorialSteps step);
    void TrackTutorialStartLevel(int level);
    void TrackFTUE(const FTUEevent& event);

    void TrackStartLevel(const M3LocationData& data, int attempts, int adsBeforeStart);
    void TrackLevelBalance(Text event, const StatLevelContext& level);
    void TrackLevelUpMainRoad(const M3LocationData& data);
    void TrackWinLevel(const M3LocationData& data, int attempts, int coinsSpentOnBoosters);
    void TrackLoseLevel(const M3LocationData& data, int attempts, int coinsSpentOnBoosters);
    void TrackPlayingOnLevel(const M3LocationData& data, int attempts, int coinsSpentOnBoosters, Text winOrLose);
    void TrackShowLosePopup(const M3LocationData& data, int attempts, const StatParams& progress, Text reaction);
    void TrackHelpMode(int node, int hatProgress, bool isHardLevel, int level, int attempt, int result);

    void TrackRealPayment(const Purchase& purchase);
    void TrackCustomRealPayment(Text name, float price, const StatLevelContext& level);
    void TrackCustomPurchase(
        Text name, int count, int inCoins, int inSeconds, Text sale, const StatLevelContext& level);
    void TrackCustomSpend(Text name, int count, int inCoins, Text sale, const StatLevelContext& level);
    void TrackCustomPaymentValidationError(Text name);
    void TrackCustomPaymentValidationComplete(Text name, bool result);
    void TrackInAppPurchase(Text id, Text type, int amount, int price, Text currency);
    void TrackGetCurrency(Text currency, int amount, bool paid, Text source);
    void TrackAmuletAccept(Text name, int seconds);
    void TrackReward(Text source, Text name, int count, int inCoins, int inSeconds);
    void TrackSale(Text status, Text saleType, int saleId);

    /// An event that needs nothing but what the hub knows.
    void TrackCustomEvent(Text name, StatParams params);
    void TrackVideoAd(Text event, const Engine::Json& adInfo);

    static std::string SafeStr(Text text);

private:
    void Send(DevToDevCall call);
    void TrySendQueue();
    void TryWake();
    void FinishLevel(const M3LocationData& data, bool win);

    bool active = false, ready = false;
    std::atomic<bool> kitReady = false;
    std::deque<DevToDevCall> queue;
    OwnTween waiter;  // looks whether the kit is ready
    std::set<DevToDevTutorialSteps> savedTutorialSteps;
};

}  // namespace Games
