#pragma once
#include "analytics/own/YarEventsQueue.h"
#include "foundation/tweens/OwnTween.h"
#include "wealth/BoosterId.h"
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class M3LocationData;
class Match3Statistics;
class Task;

/// Reports for our own server. They wait in files until it has taken them; without a server the newest are kept.
class YarStatistics {
public:
    using Text = std::string_view;
    static constexpr int SendingEveryEventsCount = 10, SendingEverySecs = 30, SendingEventsMaxCount = 30;
    static constexpr int LongestPause = 600;  // seconds between attempts to reach a dead server

    YarEventsQueues Events;
    std::string Uid;
    bool Inited = false;

    ~YarStatistics();
    /// Connects to the server that the build names, and leaves sending switched off.
    static void InitServerConnection();
    void Init(const std::string& deviceId);
    void ClearUser();
    void StartSend() { CreateTimer(); }
    /// The app pauses: what waits is written.
    void StopSend();
    /// After something was added. Writing and sending go on in the background.
    void TrySend();

    void AddEventInstallGame();
    void AddEventSaveUserParams(int priority);
    void AddSimpleEvent(Text name, int priority);
    void AddEventSpendOks(Text category, Text subCategory, int itemId, float price, int level, Text levelName);
    void AddEventSpendCoins(Text source, int productId, int price, int attempts, Text levelName);
    void AddEventStartSession();
    void AddEventSaveSessionParams();
    void AddEventFocus(Text name);
    void AddEventStartLevel(const M3LocationData& data, int attempts);
    void AddEventWinLevel(const M3LocationData& data);
    void AddEventLoseLevel(const M3LocationData& data, const std::vector<Task*>& tasks);
    void AddEventUsingBooster(const M3LocationData& data, int attempts, BoosterId id);
    void AddEventUsingPreBoosters(const M3LocationData& data, int attempts, int used);
    void AddEventGetBoosters(Text source, BoosterId id, int count, Text levelName);
    void AddEventGetPBoosters(Text source, PrestartBoosterId id, int count, Text levelName);
    /// "GetDiamonds", "GetGems" or "GetLives", and what the count is called.
    void AddEventGet(Text name, Text countKey, Text source, int count, Text levelName);
    void AddEventAmuletAccept(Text source, Text name, int secs);
    /// Nothing when the level was played with debug aids.
    void TryAddMatch3Actions(int level, bool win, const Match3Statistics& record);
    void TrackServerPaymentValidation(Text product, bool result, bool isError);
    void TrackHash(Text summaryHash, Text version);

    static int GetBoosterCodeForStatistics(BoosterId id);

private:
    Games::Events::YarEvent& Timed(Text name, int priority);
    Games::Events::YarEvent& LevelEnd(Text name, const M3LocationData& data);
    int GetOrderNum();
    void CreateTimer();
    void SaveSoon();
    void SaveNow();
    void StopSaver();
    bool EnabledToSend() const;
    Engine::Async<> Send();

    int orderNum = 0, failures = 0;
    std::int64_t orderNumTime = 0, nextSendingTime = 0;
    OwnTween timer, saver;
    Engine::Async<> sending;
};

}  // namespace Games
