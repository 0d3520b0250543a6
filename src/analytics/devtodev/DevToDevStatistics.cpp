/*
 * Turns game events into calls for the DevToDev kit. Custom events pass through TrackCustomEvent,
 * which drops them until Init has made the object active; Send then queues each call, and
 * TrySendQueue hands the queue over in order once the kit is ready. Card values skip that queue
 * and go straight to the kit, so they can reach it ahead of events tracked earlier. Level events
 * combine the caller's arguments with the shared Match3 record, its board and the wealth managers,
 * using small helpers whose parameter lists are joined with +.
 */
#include "analytics/devtodev/DevToDevStatistics.h"
#include "analytics/FTUEStatistics.h"
#include "analytics/StatisticsManager.h"
#include "analytics/services/AnalyticsSettings.h"
#include "analytics/services/LocalSdks.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "interface/PopupsManager.h"
#include "match3/board/Field.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/rules/ColorizingTypeChooser.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/M3LocationData.h"
#include "store/Purchase.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"

namespace Games {

using Engine::Json;
using Kind = DevToDevCall::Kind;

// The kit object exists from construction on, but it is started only in Init. Calls that go
// straight to Sdk, such as SaveUid, therefore have an object to talk to even earlier.
DevToDevStatistics::DevToDevStatistics() : Sdk(std::make_unique<LocalDevToDevSdk>()) {}

// The kit was given a callback that captures this and writes kitReady. Dropping the kit by hand,
// before the members are destroyed, keeps that independent of the order in which they are
// declared.
DevToDevStatistics::~DevToDevStatistics() {
    Sdk.reset();  // no word from the kit after this
}

// ---- The way to the kit

void DevToDevStatistics::Init() {
    // From here on events are accepted, though the kit may not have answered yet; they wait in the
    // queue until TryWake sees the answer.
    active = true;
    waiter.Reset();
    // The polling is set up before the kit is started. TryWake returns at once while kitReady is
    // false, so it has to be called again and again.
    waiter->DoInfin({this, &DevToDevStatistics::TryWake});
    Sdk->Init(AnalyticsSettings::DevToDevKey(), PlayerManager::Cheater(), [this] { kitReady = true; });
    // This takes its turn like other calls, so tutorial steps queued before Init go to the kit
    // ahead of it.
    Send({Kind::SendBufferedEvents, {}, {}});
}

/// The kit may say so on a thread of its own; the queue belongs to the main thread.
void DevToDevStatistics::TryWake() {
    if (!kitReady) return;
    // Raised before the drain, since the loop in TrySendQueue tests IsReady(). The waiter is no
    // longer needed after this, because each later Send drains the queue itself.
    ready = true;
    waiter.Kill();
    TrySendQueue();
}

// Does not test active. Callers that use it directly check that themselves, apart from the
// tutorial steps, which may be queued before Init. Once the kit is ready, the call goes out before
// this returns.
void DevToDevStatistics::Send(DevToDevCall call) {
    queue.push_back(std::move(call));
    TrySendQueue();
}

// Sends oldest first. Each call is moved out and removed before Do runs, so if Do led to another
// Send, the nested drain would not find the same call again. Readiness is tested anew for each
// call; whatever is left stays queued.
void DevToDevStatistics::TrySendQueue() {
    while (IsReady() && !queue.empty()) {
        DevToDevCall call = std::move(queue.front());
        queue.pop_front();
        Sdk->Do(call);
    }
}

// The name is copied into a string because the call may sit in the queue long after the caller's
// view has gone.
void DevToDevStatistics::TrackCustomEvent(Text name, StatParams params) {
    if (active) Send({Kind::CustomEvent, std::string(name), std::move(params)});
}

// Text that is empty or holds nothing but spaces, tabs and line breaks becomes "-"; other text is
// returned unchanged, outer spaces included. For example, " \t" gives "-", while " ok " stays " ok
// ".
std::string DevToDevStatistics::SafeStr(Text text) {
    return std::string(text.find_first_not_of(" \t\r\n") == text.npos ? "-" : text);
}

void DevToDevStatistics::SaveUid(Text uid, Text version) {
    Sdk->SetCard("Uid", Json(uid));
    Sdk->SetCard("Ver", Json(version));
}

// ---- What several events carry

static const Field* Board() { return Game::Statistics->Match3.Field; }
// Kept apart from Session() because PlayingOnLevel sends the number under the key "SessionNum",
// whereas Session() uses "sessionNum".
static int SessionNum() { return Game::Player->SessionNum; }
static StatParam Session() { return {"sessionNum", SessionNum()}; }
// The type of the id picks the manager, so parameter lists can ask for both kinds of booster in
// the same way.
static int Count(BoosterId id) { return Game::Boosters->GetCount(id); }
static int Count(PrestartBoosterId id) { return Game::PrestartBoosters->GetCount(id); }

// The returned views point at string literals, so they stay valid however long they are kept. A
// hardness other than Orange or Red is reported as Simple.
static std::string_view Complexity(const M3LocationData& data) {
    switch (Game::Levels->GetLevelHard(data.LevelNumber)) {
        case LevelHard::Orange:
            return "TotallyHard";
        case LevelHard::Red:
            return "Hard";
        default:
            return "Simple";
    }
}

// Shared by the start, win and lose events, so that they identify a level by the same keys.
// LevelVersion carries the level's file name.
static StatParams LevelKeys(const M3LocationData& data, int attempts) {
    return {{"LevelNumber", data.LevelNumber}, {"LevelName", data.LevelName}, {"LevelVersion", data.LevelFileName},
        {"Attempt", attempts}};
}

static StatParams BoosterMasks(const M3LocationData& data) {
    return {{"pBoosters", StatCurrencies::EncodePreBoosters(data.PreBoostersByUser)},
        {"pBoostersAmulets", StatCurrencies::EncodePreBoosters(data.PreBoostersByAmulets)}};
}

// The counts are read when the event is built, not when it is sent, so an event that waits in the
// queue still shows the balances of its own moment.
static StatParams Balances() {
    return {{"BalanceCoins", Game::Coins->Count()}, {"BalanceLights", Count(PrestartBoosterId::Light)},
        {"BalanceBomb", Count(PrestartBoosterId::Bomb)}, {"BalanceSun", Count(PrestartBoosterId::Sun)},
        {"BalanceShovel", Count(BoosterId::Shovel)}, {"BalanceRake", Count(BoosterId::Rake)},
        {"BalanceRakeV", Count(BoosterId::RakeV)}, {"BalanceGlove", Count(BoosterId::Glove)}};
}

static StatParams Level(const StatLevelContext& level) {
    return StatParams{{"Level_Type", level.Type}, {"Level_Attempts", level.Attempts}} + level.Progress;
}
// Separate from Level() because the payment, purchase and spend events carry it, while
// CustomLevelBalances does not.
static StatParams TasksLeft(const StatLevelContext& level) { return {{"TasksLeft", level.TasksLeft}}; }

// With no board, or after cheats were used on it, the list is empty: both keys are then missing
// from the event instead of being sent as 0.
static StatParams Keys(const M3LocationData& data) {
    if (!Board() || Board()->Statistics->UsedCheats) return {};
    return {{"KeysNumber", Board()->Keys->NumCollected()}, {"KeysMax", data.KeysMaxNumOnField}};
}

/// What the events of a won and a lost level begin with.
static StatParams LevelEnd(const M3LocationData& data, int attempts, int coinsSpentOnBoosters) {
    const Match3Statistics& record = Game::Statistics->Match3;
    // The + operators fix the order of the keys. MovesTotal falls back to 0 without a board, while
    // the spent and bought moves come from the Match3 record and need no such test here.
    return LevelKeys(data, attempts) +
        StatParams{{"Moves", record.MovesSpent()},
            {"MovesTotal", Board() ? Board()->Statistics->Current().MovesTotal : 0},
            {"MovesByCoins", record.NumBuyingMoves()}, {"coinsSpentOnBoosters", coinsSpentOnBoosters}} +
        BoosterMasks(data) + StatParams{Session(), {"Complexity", Complexity(data)}};
}

// Keeps only counts above zero. The result stays null when none passes, which FinishLevel uses to
// leave the parameter out. Amounts of 0 and 2 give an object with just the second; a lone 0 gives
// null.
static Json Positive(const Match3Statistics::Amounts& amounts) {
    Json all;
    for (const auto& [name, count] : amounts)
        if (count > 0) all.Set(name, count);
    return all;
}

// ---- Session

void DevToDevStatistics::TrackStartSession() {
    // TrackCustomEvent tests active as well, but only after its arguments have been evaluated.
    // Returning here avoids querying all the managers for an event that would be dropped.
    if (!active) return;
    auto infin = [](PrestartBoosterId id) { return Game::PrestartBoosters->CalcInfinLeftSecs(id); };
    TrackCustomEvent("StartSessionCustom",
        {Session(), {"Coins", Game::Coins->Count()}, {"Gems", Game::Gems->Count()}, {"Lives", Game::Lives->Count()},
            {"LivesInfin", Game::Lives->CalcInfinLeft()}, {"Shovel", Count(BoosterId::Shovel)},
            {"Glove", Count(BoosterId::Glove)}, {"Rake", Count(BoosterId::Rake)}, {"RakeV", Count(BoosterId::RakeV)},
            {"Sun", Count(PrestartBoosterId::Sun)}, {"Bomb", Count(PrestartBoosterId::Bomb)},
            {"Lights", Count(PrestartBoosterId::Light)}, {"SunInfin", infin(PrestartBoosterId::Sun)},
            {"BombInfin", infin(PrestartBoosterId::Bomb)}, {"LightsInfin", infin(PrestartBoosterId::Light)}});
}

void DevToDevStatistics::TrackFocus(Text event, LocationId location, int level) {
    if (!active) return;
    // Stays null when no popup is open, so the event still has its Popup key.
    Json popup;
    if (Game::Popups->CountOpened() > 0) popup = Json(Game::Popups->LastOpenedName());
    TrackCustomEvent("Focus",
        {{"event", event}, Session(), {"LevelNumber", level}, {"Coins", Game::Coins->Count()},
            {"Lives", Game::Lives->IsInfin() ? -1 : Game::Lives->Count()}, {"Shovel", Count(BoosterId::Shovel)},
            {"Glove", Count(BoosterId::Glove)}, {"Rake", Count(BoosterId::Rake)}, {"RakeV", Count(BoosterId::RakeV)},
            {"Location", Engine::EnumName(location)}, {"Popup", popup}});
}

void DevToDevStatistics::TrackResolveConflicts(
    Text reason, Text resolve, int coins, int coinsSuggested, int levels, int levelsSuggested) {
    TrackCustomEvent("ShowChoiseWindow",
        {Session(), {"AlternativeSaveFrom", reason}, {"Choice", resolve}, {"LevelNumber", levels},
            {"LevelNumberSuggested", levelsSuggested}, {"BalanceCoins", coins},
            {"BalanceCoinsSuggested", coinsSuggested}});
}

/// Each once in a run; also before the game starts.
void DevToDevStatistics::TrackTutorialStep(DevToDevTutorialSteps step) {
    // insert reports false for a step that is already in the set, so a repeat sends nothing. Using
    // Send directly bypasses the active test, which lets a step tracked before Init wait in the
    // queue.
    if (savedTutorialSteps.insert(step).second) Send({Kind::Tutorial, {}, {{"step", int(step)}}});
}

void DevToDevStatistics::TrackTutorialStartLevel(int level) {
    if (!active || level < 1 || level > 20) return;
    // Level 1 has a step of its own; levels 2 to 20 are shifted by 8, so level 2 becomes step 10
    // and level 20 becomes step 28. The enum values from 10 to 28 must keep matching this.
    TrackTutorialStep(level == 1 ? DevToDevTutorialSteps::Level1Start : DevToDevTutorialSteps(level + 8));
}

void DevToDevStatistics::TrackFTUE(const FTUEevent& event) {
    TrackCustomEvent("FTUE",
        {{"Event", event.Name}, {"TimeFromInstall", event.TimeFromInstall},
            {"TimeFromPreviousEvent", event.TimeFromPreviousEvent}, {"Counter", event.Counter},
            {"Params", event.Params}});
}

// ---- Levels

void DevToDevStatistics::TrackStartLevel(const M3LocationData& data, int attempts, int adsBeforeStart) {
    if (!active) return;
    TrackCustomEvent("StartLevel",
        LevelKeys(data, attempts) + BoosterMasks(data) +
            StatParams{Session(), {"Complexity", Complexity(data)}, {"AdsBeforeStart", adsBeforeStart}});
    // Opens the progression under the level's name. FinishLevel closes it under the same name, so
    // the two must stay in step.
    Send({Kind::StartProgressionEvent, data.LevelName, {}});
}

void DevToDevStatistics::TrackLevelBalance(Text event, const StatLevelContext& level) {
    TrackCustomEvent("CustomLevelBalances", StatParams{Session(), {"EventType", event}} + Level(level) + Balances());
}

void DevToDevStatistics::TrackLevelUpMainRoad(const M3LocationData& data) {
    if (!active) return;
    // Yields 1 if the booster is among those given by amulets and 0 if not, matching the int form
    // of AmuletLives.
    auto amulet = [&](PrestartBoosterId id) {
        return int(std::ranges::find(data.PreBoostersByAmulets, id) != data.PreBoostersByAmulets.end());
    };
    // All balances travel as one nested object in a single parameter. The Glove count goes out
    // under the name BoosterSwap here, unlike in the custom events, where it is called Glove or
    // BalanceGlove.
    Json balances = Json::Object()
                        .Set("Coins", Game::Coins->Count())
                        .Set("Gems", Game::Gems->Count())
                        .Set("BoosterShovel", Count(BoosterId::Shovel))
                        .Set("BoosterSwap", Count(BoosterId::Glove))
                        .Set("BoosterRake", Count(BoosterId::Rake))
                        .Set("BoosterRakeV", Count(BoosterId::RakeV))
                        .Set("PreBoosterLight", Count(PrestartBoosterId::Light))
                        .Set("PreBoosterBomb", Count(PrestartBoosterId::Bomb))
                        .Set("PreBoosterSun", Count(PrestartBoosterId::Sun))
                        .Set("BoostersInCoins", Game::Boosters->CalcAllCountsInCoins())
                        .Set("PreBoostersInCoins", Game::PrestartBoosters->CalcAllCountsInCoins())
                        .Set("AmuletLives", int(data.LivesIsInfin))
                        .Set("AmuletLights", amulet(PrestartBoosterId::Light))
                        .Set("AmuletBomb", amulet(PrestartBoosterId::Bomb))
                        .Set("AmuletSun", amulet(PrestartBoosterId::Sun));
    Send({Kind::LevelUp, {}, {{"level", data.LevelNumber}, {"balances", balances}}});
}

void DevToDevStatistics::TrackWinLevel(const M3LocationData& data, int attempts, int coinsSpentOnBoosters) {
    if (!active) return;
    TrackCustomEvent("WinLevel",
        LevelEnd(data, attempts, coinsSpentOnBoosters) +
            StatParams{{"MovesByAds", Game::Statistics->Match3.GetWatchVideoAds()}} + Keys(data));
    FinishLevel(data, true);
}

void DevToDevStatistics::TrackLoseLevel(const M3LocationData& data, int attempts, int coinsSpentOnBoosters) {
    if (!active) return;
    // One snapshot feeds the four obstacle and task values, so they agree with each other. Without
    // a board a default-constructed one is used and the event is still sent.
    const Match3StatisticsAction now = Board() ? Board()->Statistics->Current() : Match3StatisticsAction();
    TrackCustomEvent("LoseLevel",
        LevelEnd(data, attempts, coinsSpentOnBoosters) +
            StatParams{{"ObstaclesTotal", now.ObstaclesTotal}, {"ObstaclesLeft", now.ObstaclesLeft},
                {"TasksTotal", now.TasksTotal}, {"TasksLeft", now.TasksLeft},
                {"MovesByAds", Game::Statistics->Match3.GetWatchVideoAds()}} +
            Keys(data));
    FinishLevel(data, false);
}

// Called by the win and lose reports after their custom event. Spent and earned are attached only
// if they hold something positive; earned includes what TrackGetCurrency recorded as not paid for.
void DevToDevStatistics::FinishLevel(const M3LocationData& data, bool win) {
    const Match3Statistics& record = Game::Statistics->Match3;
    StatParams params{{"success", int(win)}, {"duration", record.Duration()}};
    if (Json spent = Positive(record.Spent); !spent.IsNull()) params.emplace_back("spent", spent);
    if (Json earned = Positive(record.Earned); !earned.IsNull()) params.emplace_back("earned", earned);
    Send({Kind::FinishProgressionEvent, data.LevelName, std::move(params)});
}

void DevToDevStatistics::TrackPlayingOnLevel(
    const M3LocationData& data, int attempts, int coinsSpentOnBoosters, Text winOrLose) {
    // Nearly every value below comes from the board, so without one the whole event is skipped,
    // unlike WinLevel and LoseLevel.
    if (!active || !Board()) return;
    const FieldStatistics& board = *Board()->Statistics;
    const Match3StatisticsAction now = board.Current();
    const LevelSettings* settings = Game::Levels->Settings().Find(data.LevelNumber);
    const auto& buyMoves = Game::Levels->Settings().BuyMoves;
    // Purchases of moves times the price in the current settings, or 0 if no price is set. With 3
    // purchases at 100 coins this is 300; another 50 spent on boosters makes Spending 350.
    const int coinsSpentOnMoves = board.NumBuyingMoves * (buyMoves.Price ? buyMoves.Price->Count : 0);
    // A nonzero total stored at the win marks the level as won, and the stored move counts are
    // then used in place of the live ones. The winOrLose text plays no part in this and is only
    // passed on.
    const bool won = board.MovesTotalOnWin != 0;
    const HelpType help = Board()->Settings.Help;
    TrackCustomEvent("PlayingOnLevel",
        {{"LevelNumber", data.LevelNumber}, {"LevelName", data.LevelName}, {"LevelVersion", data.LevelFileName},
            {"LevelType", settings && settings->Sand == 1 ? "Hard" : "Normal"},
            {"MovesTotal", won ? board.MovesTotalOnWin : now.MovesTotal},
            {"MovesSpent", won ? board.MovesSpentOnWin : board.MovesSpent()}, {"Attempt", attempts},
            {"SessionNum", SessionNum()}, {"WinOrLose", winOrLose},
            {"Spending", coinsSpentOnBoosters + coinsSpentOnMoves}, {"HelpType", Engine::EnumName(help)},
            {"HelpStrength", ColorizingTypeChooser::CalcTasksTo(help, now.TasksTotal)},
            {"ObstaclesTotal", now.ObstaclesTotal}, {"ObstaclesLeft", now.ObstaclesLeft},
            {"CountOfSuperPieces", board.NumBonusesCreatedTotal},
            {"CountOfOwnSuperPieces", board.NumBonusesCreatedByUser}, {"CountOfUnions", board.NumBonusesUnionCreated},
            {"CountOfColors", board.NumColors}});
}

void DevToDevStatistics::TrackShowLosePopup(
    const M3LocationData& data, int attempts, const StatParams& progress, Text reaction) {
    // The board is dereferenced right below, so this test has to come first.
    if (!active || !Board()) return;
    const FieldStatistics& board = *Board()->Statistics;
    TrackCustomEvent("ShowLosePopup",
        StatParams{Session(), {"LevelNumber", data.LevelNumber}, {"Complexity", Complexity(data)},
            {"Attempts", attempts}, {"TasksLeft", board.Current().TasksLeft},
            {"LayersLeft", board.Current().LayersLeft}, {"Reaction", reaction}, {"BalanceCoins", Game::Coins->Count()},
            {"UsedMoves", board.NumBuyingMoves}, {"UsedBoosters", board.NumBoostersUsed},
            {"UsedPreBoosters", int(data.PreBoostersByUser.size())},
            {"UsedAmulets", int(data.PreBoostersByAmulets.size())}} +
            progress);
}

void DevToDevStatistics::TrackHelpMode(
    int node, int hatProgress, bool isHardLevel, int level, int attempt, int result) {
    TrackCustomEvent("ChooseAlg",
        {{"Node", node}, {"RaccoonStage", hatProgress}, {"CoinsBalance", Game::Coins->Count()},
            {"LevelType", int(isHardLevel)}, {"LevelNumber", level}, {"Attempt", attempt}, {"Result", result}});
}

// ---- Purchases and the economy

void DevToDevStatistics::TrackRealPayment(const Purchase& purchase) {
    if (!active) return;
    Send({Kind::RealCurrencyPayment, {},
        {{"orderId", purchase.TransactionId}, {"price", purchase.Price}, {"productId", purchase.Name},
            {"currencyCode", purchase.Currency}}});
    // Written straight to the kit, so the card can change while the payment itself is still
    // waiting in the queue.
    Sdk->SetCard("LastPay", Json(Game::ServerTime->Now()));
}

void DevToDevStatistics::TrackCustomRealPayment(Text name, float price, const StatLevelContext& level) {
    TrackCustomEvent("Custom_realPayment",
        StatParams{Session(), {"Name", name}, {"Price", price}} + Level(level) + Balances() + TasksLeft(level));
}

void DevToDevStatistics::TrackCustomPurchase(
    Text name, int count, int inCoins, int inSeconds, Text sale, const StatLevelContext& level) {
    TrackCustomEvent("CustomPurchase",
        StatParams{
            Session(), {"Name", name}, {"Count", count}, {"InCoins", inCoins}, {"InSecs", inSeconds}, {"Sale", sale}} +
            Level(level) + TasksLeft(level));
}

void DevToDevStatistics::TrackCustomSpend(Text name, int count, int inCoins, Text sale, const StatLevelContext& level) {
    TrackCustomEvent("CustomSpend",
        StatParams{Session(), {"Name", name}, {"Count", count}, {"InCoins", inCoins}, {"Sale", sale}} + Level(level) +
            TasksLeft(level));
}

void DevToDevStatistics::TrackCustomPaymentValidationError(Text name) {
    TrackCustomEvent("PaymentServerVerifyError", {Session(), {"productId", name}});
}

void DevToDevStatistics::TrackCustomPaymentValidationComplete(Text name, bool result) {
    TrackCustomEvent("PaymentServerVerify", {Session(), {"isValid", int(result)}, {"productId", name}});
}

void DevToDevStatistics::TrackInAppPurchase(Text id, Text type, int amount, int price, Text currency) {
    if (!active) return;
    // Something obtained for a price of 0 sends no payment event.
    if (price > 0)
        Send({Kind::VirtualCurrencyPayment, {},
            {{"purchaseId", id}, {"purchaseType", type}, {"amount", amount}, {"price", price},
                {"currency", currency}}});
    // Only prices in coins are added to this running sum; a purchase in another currency leaves it
    // alone.
    if (currency == StatCurrencies::Coins) Sdk->IncrementCard("PaySumCoins", price);
}

void DevToDevStatistics::TrackGetCurrency(Text currency, int amount, bool paid, Text source) {
    if (!active) return;
    // Only currency that was not paid for enters the level record, which FinishLevel reports as
    // earned. The accrual event below goes out in both cases, with its type telling them apart.
    if (!paid) Game::Statistics->Match3.Earn(currency, amount);
    Send({Kind::CurrencyAccrual, {},
        {{"currency", currency}, {"amount", amount}, {"source", source}, {"type", paid ? "Bought" : "Earned"}}});
}

void DevToDevStatistics::TrackAmuletAccept(Text name, int seconds) {
    TrackCustomEvent("AmuletAccept", {{"Name", name}, {"Secs", seconds}, Session()});
}

void DevToDevStatistics::TrackReward(Text source, Text name, int count, int inCoins, int inSeconds) {
    TrackCustomEvent("Rewards",
        {{"Source", source}, {"Name", name}, {"Count", count}, {"InCoins", inCoins}, {"InSecs", inSeconds}, Session()});
}

void DevToDevStatistics::TrackSale(Text status, Text saleType, int saleId) {
    TrackCustomEvent("Sale", {{"SaleName", saleType}, {"SaleID", saleId}, {"Status", status}, Session()});
}

void DevToDevStatistics::TrackVideoAd(Text event, const Json& adInfo) {
    if (!active) return;
    StatParams params{Session()};
    // Every entry is sent as text: text as it is, null as an empty string that SafeStr turns into
    // "-", and other values as their dump. SafeStr returns a string of its own, so the temporary
    // from Dump need not outlive the statement.
    for (const auto& [key, value] : adInfo.Entries())
        params.emplace_back(key, SafeStr(value.IsText() ? value.Text() : value.IsNull() ? "" : value.Dump()));
    TrackCustomEvent(event, std::move(params));
}

}  // namespace Games
