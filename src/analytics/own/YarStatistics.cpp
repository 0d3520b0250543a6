/*
 * Turns what happens in the game into named events, queues them by priority, and sends them to the
 * statistics server in the background. The AddEvent and Track methods only queue; TrySend, called
 * after them or by the timer, starts a sending when one is due and has the queues saved. Send
 * builds its requests from the oldest events and removes them once the server has taken them. Init
 * has to come first, since without a Uid nothing is sent or written.
 */
#include "analytics/own/YarStatistics.h"
#include "analytics/Match3Statistics.h"
#include "analytics/StatEvents.h"
#include "analytics/StatisticsManager.h"
#include "analytics/own/StatisticsServerConnection.h"
#include "analytics/services/AnalyticsSettings.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "engine/Camera.h"
#include "engine/Log.h"
#include "foundation/utils/SipHash.h"
#include "foundation/utils/SmallJson.h"
#include "match3/rules/M3LocationData.h"
#include "match3/rules/Task.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"

namespace Games {

using Engine::Json;
using StatEvent = Events::YarEvent;

// ---- Life

YarStatistics::~YarStatistics() {
    // Sending goes first, because a running Send can arm the saver again.
    sending.Kill();
    StopSaver();
}

void YarStatistics::InitServerConnection() {
    ServerConnectionConfig config;
    config.ServerUrl = AnalyticsSettings::StatisticsUrl();
    if (!config.ServerUrl.empty()) StatisticsServerConnection::Init(config);
    // Done with or without an address, so nothing is sent until SetAvailable(true) is called.
    StatisticsServerConnection::Disable();
}

void YarStatistics::Init(const std::string& deviceId) {
    try {
        // The same device id and key give the same Uid in every run, so it needs no storing.
        Uid = std::to_string(SipHash(AnalyticsSettings::StatisticsHashKey()).Compute(deviceId));
    } catch (const std::invalid_argument&) {
        Engine::Log::Error("The statistics' hash key must have 16 characters: statistics stay in memory");
    }
    // An empty Uid means the key was refused. A hash of 0 counts as no Uid too. In both cases
    // TrySend and StopSend do nothing with the queues, though they are still read and the timer
    // still runs.
    Inited = !Uid.empty() && Uid != "0";
    Events.ReadFromFiles();
    CreateTimer();
}

void YarStatistics::ClearUser() {
    // A save that is still pending is dropped before the files are deleted.
    StopSaver();
    Events.ClearUser();
}

void YarStatistics::CreateTimer() {
    // Init and StartSend both come here, and a second call must not restart the running interval.
    // After StopSend the timer is gone, so StartSend makes a new one.
    if (timer) return;
    timer.Reset();
    timer->DoEvery(SendingEverySecs, {this, &YarStatistics::TrySend});
}

void YarStatistics::StopSend() {
    timer.Kill();
    if (Inited) SaveNow();
}

// ---- Writing and sending

void YarStatistics::TrySend() {
    if (!Inited) return;
    // EnabledToSend is true only when the previous sending is done, so this assignment never
    // replaces a running one.
    if (EnabledToSend()) sending = Send();
    SaveSoon();
}

/// Several reports of one moment are written together.
void YarStatistics::SaveSoon() {
    if (saver) return;
    saver.Reset();
    // The delay of 0 puts the save off until the tween runs, when the caller has finished filling
    // in its events. Their text is fixed by the first save, so it must not come earlier.
    saver->DoAfter({this, &YarStatistics::SaveNow}, 0);
}

void YarStatistics::SaveNow() {
    // StopSend comes here directly, so a save that was still pending is cancelled rather than done
    // twice.
    StopSaver();
    Events.Save();
}

void YarStatistics::StopSaver() { saver.Kill(); }

bool YarStatistics::EnabledToSend() const {
    if (!sending.IsDone() || Events.Count() == 0 || !StatisticsServerConnection::CanSend()) return false;
    // Ten waiting events go at once, fewer wait until 30 seconds after the last attempt began.
    // After a failure the number no longer matters and even full queues sit out the pause.
    // nextSendingTime starts at 0, so the first attempt of a run needn't wait.
    return (Events.Count() >= SendingEveryEventsCount && failures == 0) || Game::ServerTime->Now() >= nextSendingTime;
}

/// What the server has taken leaves the queues; the rest comes with a later attempt.
Engine::Async<> YarStatistics::Send() {
    nextSendingTime = Game::ServerTime->Now() + SendingEverySecs;
    struct Request {
        Json json;
        std::vector<std::uint64_t> ids;
    };
    std::vector<Request> requests;
    Request batch;
    // All requests are built before the first co_await. Peek returns pointers into the queues, and
    // events may be added or dropped while the server is answering; after that only the ids are
    // used.
    for (const StatEvent* event : Events.Peek(SendingEventsMaxCount)) {
        // Player parameters go to a different server method, so each such event becomes a request
        // of its own, while the others share one batch. One of these and four others make two
        // requests, the batch last.
        if (event->RPCMethod == StatEvent::UserMethod) {
            Json json =
                Json::Object().Set("method", event->RPCMethod).Set("params", Json::Array().Add(Uid).Add(event->Params));
            requests.push_back({std::move(json), {event->Id}});
        } else {
            Json params = event->Params;
            // The uid is added when sending, not when the event is made.
            batch.json.Add(Json::Object().Set("event", event->Name).Set("params", params.Set("uid", Uid)));
            batch.ids.push_back(event->Id);
        }
    }
    // There is no batch when only player parameters were waiting.
    if (!batch.ids.empty()) {
        batch.json = Json::Object()
                         .Set("method", StatEvent::BatchMethod)
                         .Set("params", Json::Array().Add(std::move(batch.json)));
        requests.push_back(std::move(batch));
    }
    for (Request& request : requests) {
        // The number is taken just before sending, so events that are tried again go out under a
        // new one.
        request.json.Set("id", std::int64_t(StatisticsServerConnection::GetId()));
        if (!co_await StatisticsServerConnection::Send(std::move(request.json))) {
            failures++;
            // The pause doubles with each failure in a row: 60 seconds after the first, then 120,
            // 240, 480, and 600 from the fifth on. The shift stops at 8 so that a long outage
            // can't overflow the int.
            nextSendingTime =
                Game::ServerTime->Now() + std::min(LongestPause, SendingEverySecs << std::min(failures, 8));
            // The remaining requests aren't tried. Their events are still queued and will be built
            // into new requests.
            co_return;
        }
        failures = 0;
        // Removed after each request, so a failure of the next one doesn't send these again. Ids
        // that a full queue has dropped meanwhile are simply not found.
        Events.Remove(request.ids);
        SaveSoon();
    }
}

// ---- The events. "Diamonds" are the coins, "Oks" real money.

static std::string Digits(int count) { return std::to_string(count); }  // the server wants these as text
static int SessionNum() { return Game::Player->SessionNum; }

StatEvent& YarStatistics::Timed(Text name, int priority) {
    // The event is already in its queue when this returns; the callers fill it in through the
    // reference.
    return Events.Enqueue(name, priority).Set("event_time", Game::ServerTime->Now());
}

int YarStatistics::GetBoosterCodeForStatistics(BoosterId id) {
    // The server's codes differ from the enum's order: value 2 is reported as 4 and 4 as 2, while
    // 0, 1 and 3 stay. Anything outside the table becomes 0.
    static constexpr int codes[] = {0, 1, 4, 3, 2};
    return int(id) >= 0 && int(id) < int(std::size(codes)) ? codes[int(id)] : 0;
}

/// Tells apart what happened in the same second.
int YarStatistics::GetOrderNum() {
    const std::int64_t now = Game::ServerTime->Now();
    // A new second starts the count again. Three calls within one second give 1, 2 and 3, and the
    // first call of the next gives 1. Boosters used and received share this count.
    if (std::exchange(orderNumTime, now) != now) orderNum = 0;
    return ++orderNum;
}

void YarStatistics::AddEventInstallGame() {
    // Doesn't use Timed, because the time goes under a key of its own.
    StatEvent& event = Events.Enqueue("InstallGame", 1).Set("install_time", Game::ServerTime->Now());
    for (Text key : {"refplace", "utm_campaign", "utm_content", "utm_medium", "utm_source", "utm_term"})
        event.Set(key, "");
    event.Set("country", "none").Set("store_key", "").Set("install_mode", "Unknown");
}

/// Phones tell more of themselves than we do here.
void YarStatistics::AddEventSaveUserParams(int priority) {
    const Engine::Vec2 size = Engine::Screen::GetSize();
    // The empty name has to go with UserMethod: the file keeps only the name, and Load recognizes
    // player parameters by its being empty.
    StatEvent& event = Events.Enqueue("", priority);
    event.RPCMethod = StatEvent::UserMethod;
    event.Set("device", "PC").Set("os", "Linux").Set("display", Engine::Format("{0}x{1}", int(size.x), int(size.y)));
    event.Set("country", "none");
    for (Text key : {"mem_total", "mem_avail", "disk_total", "disk_avail"}) event.Set(key, "0");
}

// The given name travels as a parameter; the event itself is called "SimpleEvent" whatever is
// reported.
void YarStatistics::AddSimpleEvent(Text name, int priority) { Timed("SimpleEvent", priority).Set("event_name", name); }

// The attempts are looked up by the level's number, while the event carries its name, so both must
// mean the same level.
void YarStatistics::AddEventSpendOks(
    Text category, Text subCategory, int itemId, float price, int level, Text levelName) {
    Timed("SpendOks", 2)
        .Set("type", category)
        .Set("subtype", subCategory)
        .Set("id", itemId)
        .Set("user_level", levelName)
        .Set("session_num", SessionNum())
        .Set("attempt", Game::Levels->GetAttempts(level))
        .Set("user_currency", 1)  // dollars
        .Set("user_amount", SmallJson::Write(Json(double(price))));
}

void YarStatistics::AddEventSpendCoins(Text source, int productId, int price, int attempts, Text levelName) {
    Timed("SpendDiamonds", 2)
        .Set("type", source)
        .Set("subtype", "")
        .Set("id", productId)
        .Set("count", price)
        .Set("balance", Digits(Game::Coins->Count()))
        .Set("user_level", levelName)
        .Set("session_num", SessionNum())
        .Set("attempt", attempts);
}

void YarStatistics::AddEventStartSession() {
    Timed("StartSession", 3)
        .Set("session_num", SessionNum())
        .Set("diamonds", Digits(Game::Coins->Count()))
        .Set("lives", Digits(Game::Lives->Count()))
        .Set("friends", 0);
}

// Counts are taken at the moment of the call. The keys use other words than the enum: "exchange"
// is the Glove, "light_x" the Rake and "light_v" the RakeV.
void YarStatistics::AddEventSaveSessionParams() {
    Timed("SaveSessionParams", 3)
        .Set("session_num", SessionNum())
        .Set("diamonds", Digits(Game::Coins->Count()))
        .Set("lives", Digits(Game::Lives->Count()))
        .Set("booster_shovel", Game::Boosters->GetCount(BoosterId::Shovel))
        .Set("booster_exchange", Game::Boosters->GetCount(BoosterId::Glove))
        .Set("booster_light_x", Game::Boosters->GetCount(BoosterId::Rake))
        .Set("booster_light_v", Game::Boosters->GetCount(BoosterId::RakeV))
        .Set("pbooster_2light", Game::PrestartBoosters->GetCount(PrestartBoosterId::Light))
        .Set("pbooster_basket", Game::PrestartBoosters->GetCount(PrestartBoosterId::Bomb))
        .Set("pbooster_sun", Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun));
}

void YarStatistics::AddEventFocus(Text name) { Timed(name, 3).Set("session_num", SessionNum()); }

// The numbers in the booster keys are fixed here and don't come from GetBoosterCodeForStatistics.
void YarStatistics::AddEventStartLevel(const M3LocationData& data, int attempts) {
    Timed("StartLevel", 3)
        .Set("level_name", data.LevelFileName)
        .Set("level_attempt", attempts)
        .Set("session_num", SessionNum())
        .Set("booster_1", Game::Boosters->GetCount(BoosterId::Shovel))
        .Set("booster_2", Game::Boosters->GetCount(BoosterId::Glove))
        .Set("booster_3", Game::Boosters->GetCount(BoosterId::Rake))
        .Set("booster_4", Game::Boosters->GetCount(BoosterId::RakeV))
        .Set("diamonds", Digits(Game::Coins->Count()));
}

// What a won and a lost level have in common. Boosters and bought moves come from the current
// match record, which must still be that of this level.
StatEvent& YarStatistics::LevelEnd(Text name, const M3LocationData& data) {
    const Match3Statistics& record = Game::Statistics->Match3;
    return Timed(name, 3)
        .Set("level_name", data.LevelFileName)
        .Set("level_attempt", Game::Levels->GetAttempts(data.LevelNumber))
        .Set("session_num", SessionNum())
        .Set("level_use_shovel", record.GetNumUsingBooster(BoosterId::Shovel))
        .Set("level_use_exchange", record.GetNumUsingBooster(BoosterId::Glove))
        .Set("level_use_x_lightning", record.GetNumUsingBooster(BoosterId::Rake))
        .Set("level_use_v_lightning", record.GetNumUsingBooster(BoosterId::RakeV))
        .Set("diamonds_buy_moves", record.NumBuyingMoves());
}

static void SetPreBoosters(StatEvent& event, const M3LocationData& data) {
    event.Set("pboosters", StatCurrencies::EncodePreBoosters(data.PreBoostersByUser))
        .Set("pboosters_amulets", StatCurrencies::EncodePreBoosters(data.PreBoostersByAmulets));
}

void YarStatistics::AddEventWinLevel(const M3LocationData& data) {
    SetPreBoosters(LevelEnd("WinLevel", data).Set("level_steps", Game::Statistics->Match3.MovesSpent()), data);
}

void YarStatistics::AddEventLoseLevel(const M3LocationData& data, const std::vector<Task*>& tasks) {
    int need = 0, progress = 0;
    for (const Task* task : tasks) {
        // Count is what is still left to do. With Asked 20, CountTotal 25 and Count 5, the need
        // grows by 25 and the progress by 20. Taking the larger total keeps a task that has grown
        // from counting as negative progress.
        const int asked = std::max(task->Asked, task->CountTotal);
        need += asked;
        progress += asked - task->Count;
    }
    SetPreBoosters(LevelEnd("LoseLevel", data).Set("task_need", need).Set("task_progress", progress), data);
}

void YarStatistics::AddEventUsingBooster(const M3LocationData& data, int attempts, BoosterId id) {
    Timed("UsingBooster", 3)
        .Set("level_name", data.LevelFileName)
        .Set("level_attempt", attempts)
        .Set("session_num", SessionNum())
        .Set("move", Game::Statistics->Match3.MovesSpent())
        .Set("booster_id", GetBoosterCodeForStatistics(id))
        .Set("order_num", GetOrderNum());
}

// The number is reported as the caller gives it, while the level's end encodes the boosters from
// its data.
void YarStatistics::AddEventUsingPreBoosters(const M3LocationData& data, int attempts, int used) {
    Timed("UsingPBooster", 3)
        .Set("level_name", data.LevelFileName)
        .Set("level_attempt", attempts)
        .Set("pboosters", used);
}

void YarStatistics::AddEventGetBoosters(Text source, BoosterId id, int count, Text levelName) {
    Timed("GetBoosters", 3)
        .Set("session_num", SessionNum())
        .Set("type", source)
        .Set("booster_type", GetBoosterCodeForStatistics(id))
        .Set("booster_count", count)
        .Set("level_name", levelName)
        .Set("order_num", GetOrderNum());
}

// Here the enum's own value is reported, without a table as for the other boosters, so reordering
// PrestartBoosterId would change what the server reads.
void YarStatistics::AddEventGetPBoosters(Text source, PrestartBoosterId id, int count, Text levelName) {
    Timed("GetPBoosters", 3)
        .Set("session_num", SessionNum())
        .Set("type", source)
        .Set("booster_type", int(id))
        .Set("booster_count", count)
        .Set("level_name", levelName)
        .Set("order_num", GetOrderNum());
}

// One body for several currencies: the caller must pass a name and a count key that belong
// together.
void YarStatistics::AddEventGet(Text name, Text countKey, Text source, int count, Text levelName) {
    Timed(name, 3)
        .Set("session_num", SessionNum())
        .Set("type", source)
        .Set(countKey, count)
        .Set("level_name", levelName);
}

void YarStatistics::AddEventAmuletAccept(Text source, Text name, int secs) {
    Events.Enqueue("AmuletAccept", 3).Set("amulet_name", name).Set("amulet_secs", secs).Set("source", source);
}

void YarStatistics::TryAddMatch3Actions(int level, bool win, const Match3Statistics& record) {
    // Levels played with cheats would distort the record of moves, so they leave no event.
    if (record.UsedCheats()) return;
    Events.Enqueue("Drops", 3)
        .Set("level_location", 1)
        .Set("level_number", level)
        .Set("event_time", Game::ServerTime->Now())
        .Set("win", int(win))
        .Set("version", Game::Version)
        .Set("actions", record.GetActions());
}

// Priority 2 puts this ahead of the level events when Peek picks what to send.
void YarStatistics::TrackServerPaymentValidation(Text product, bool result, bool isError) {
    Timed("ServerPaymentVerification", 2).Set("result", result).Set("error", isError).Set("product_name", product);
}

// Priority 1 is the first queue that Peek empties, so this leaves before sessions, levels and
// purchases.
void YarStatistics::TrackHash(Text summaryHash, Text version) {
    Timed("TrackVersion", 1).Set("version", version).Set("hash", summaryHash);
}

}  // namespace Games
