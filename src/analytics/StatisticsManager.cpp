#include "analytics/StatisticsManager.h"
#include "analytics/FTUEStatistics.h"
#include "analytics/devtodev/DevToDevStatistics.h"
#include "analytics/own/YarStatistics.h"
#include "analytics/services/AppsFlyerStatistics.h"
#include "analytics/services/FirebaseStatistics.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/state/GameStateSaver.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubiesStates.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldStatistics.h"
#include "store/Purchase.h"
#include "store/PurchaseSettings.h"
#include "store/PurchasesManager.h"
#include "store/shop/ShopSettings.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <cmath>

namespace Games {

using Currencies = StatCurrencies;

// ---- What several reports need

/// Each of them happens, whatever becomes of those before it.
template <class... F> static void Report(const F&... reports) {
    auto guard = [](const auto& report) {
        try {
            report();
        } catch (const std::exception& e) {
            Engine::Log::Exception(e);
        }
    };
    (guard(reports), ...);
}

/// Of the match-3 screen, once there is one.
static const M3LocationData* LevelData() {
    return Game::Locations->Created(LocationId::M3) ? &Game::Locations->M3().Data : nullptr;
}

static bool IsPlaying() { return Game::Locations->CurrentId() == LocationId::M3; }

static int GetCurrLevelNumber() { return IsPlaying() ? LevelData()->LevelNumber : Game::Levels->GetCurrLevelNumber(); }

static std::string GetCurrLevelName(int level = 0) {
    return Game::Levels->GetLevelName(level > 0 ? level : GetCurrLevelNumber());
}

static std::string_view GetHardName(LevelHard hard) {
    return hard == LevelHard::Red ? "VeryHard" : hard == LevelHard::Orange ? "Hard" : "Normal";
}

/// -1 while no collecting event runs.
static StatParams GetMiniEventsProgress() {
    return {{"PickUniversalProgress", Game::YarEvents->Statistics.GetEventProgress(YarEventType::PickingRubies)}};
}

/// Since the collecting event has begun; 0 for other events.
static int LevelsCompletedIn(YarEventSharedId id) {
    const auto* states = dynamic_cast<const PickingRubiesStates*>(Game::YarEvents->States.FindStates(id));
    return states ? Game::Levels->NumCompleted() - states->StartedLevel : 0;
}

static StatLevelContext LevelContext(int level) {
    return {GetHardName(Game::Levels->GetLevelHard(level)), Game::Levels->GetAttempts(level), GetMiniEventsProgress(),
        IsPlaying() ? Game::Statistics->Match3.TasksLeft() : -1};
}

static int PriceOf(const std::unique_ptr<Price>& price) { return price ? price->Count : 0; }

static int UnitPrice(BoosterId id) {
    const BoosterSettings* settings = Game::Boosters->Settings.Find(id);
    return settings ? settings->Buying.UnitPriceInCoins : 0;
}
static int UnitPrice(PrestartBoosterId id) {
    const PrestartBoosterSettings* settings = Game::PrestartBoosters->Settings.Find(id);
    return settings && settings->Buying ? settings->Buying->UnitPriceInCoins : 0;
}

static std::string_view CurrencyOf(BoosterId id) { return Currencies::GetBoosterCurrency(id); }
static std::string_view CurrencyOf(PrestartBoosterId id) { return Currencies::GetPreBoosterCurrency(id); }
/// What all boosters of the kind are counted in together, by their price.
static std::string_view InCoins(BoosterId) { return Currencies::BoostersInCoins; }
static std::string_view InCoins(PrestartBoosterId) { return Currencies::PreBoostersInCoins; }

/// Since the app's start, in hundredths of a second.
static StatParam RealTime(std::string_view key) {
    return {key, std::int64_t(std::llround(Engine::Time::Real() * 100))};
}
static StatParam SessionCount() { return {"sessionNum", Game::Player->SessionNum}; }

template <class Item> static int CountOf(const Reward* reward) {
    const Item* item = reward ? reward->FindFirst<Item>() : nullptr;
    return item ? item->Count : 0;
}

// ---- Set-up and session

StatisticsManager::StatisticsManager()
    : DevToDev(std::make_unique<DevToDevStatistics>()),
      Yar(std::make_unique<YarStatistics>()),
      AppsFlyer(std::make_unique<AppsFlyerStatistics>()),
      Firebase(std::make_unique<FirebaseStatistics>()),
      FTUE(std::make_unique<FTUEStatistics>(*DevToDev)) {}

StatisticsManager::~StatisticsManager() {
    Engine::App::OnLowMemory().Remove(this, &StatisticsManager::OnLowMemoryWarning);
}

void StatisticsManager::Init() {
    const std::string deviceId = GameStateSaver::DeviceId();
    Report([&] { FTUE->Init(Game::Saver->IsNewUser); }, [&] { Yar->Init(deviceId); },
        [&] { AppsFlyer->Init(deviceId); }, [&] { Firebase->Init(); },
        [&] {
            DevToDev->SaveUid(Yar->Uid, Game::BundleVersion);
            DevToDev->SaveDeviceId(deviceId);
        },
        [&] {
            Firebase->SetUserId(deviceId);
            Firebase->SetCrashUid(Yar->Uid);
        });
    Engine::App::OnLowMemory().Add(this, &StatisticsManager::OnLowMemoryWarning);
}

void StatisticsManager::OnGameStart() {
    Report([&] { DevToDev->Init(); });
}

void StatisticsManager::StopTrack() {
    Report([&] { Yar->StopSend(); }, [&] { FTUE->StopTimer(); });
}

void StatisticsManager::StartTrack() {
    Report([&] { Yar->StartSend(); }, [&] { FTUE->CreateTimer(); });
}

void StatisticsManager::ClearUser() {
    Report([&] { Yar->ClearUser(); }, [&] { FTUE->ClearUser(); });
}

void StatisticsManager::SetField(Field* field) {
    Match3.Field = field;
    FieldStatistics& board = *field->Statistics;
    board.OnActionListeners.Add(
        [this](const Match3StatisticsAction& action) { Match3.AddAction(action, action.TaskEthalon); });
    board.OnUseBoosterListeners.Add(this, &StatisticsManager::TrackUsingBooster);
    board.OnSpawnPreBoosterListeners.Add(this, &StatisticsManager::TrackUsingPreBooster);
}

void StatisticsManager::TrackStartSession() {
    Report([&] { DevToDev->TrackStartSession(); },
        [&] {
            Yar->AddEventStartSession();
            Yar->AddEventSaveSessionParams();
            Yar->TrySend();
        },
        [&] { Firebase->TrackStartSession(); });
}

void StatisticsManager::TrackFocusReturn() {
    Report([&] { DevToDev->TrackFocus("FocusReturn", Game::Locations->CurrentId(), GetCurrLevelNumber()); },
        [&] {
            Yar->AddEventFocus("FocusReturn");
            Yar->TrySend();
        });
}

void StatisticsManager::TrackFocusLost() {
    Report([&] { DevToDev->TrackFocus("FocusLost", Game::Locations->CurrentId(), GetCurrLevelNumber()); },
        [&] {
            Yar->AddEventFocus("FocusLost");
            Yar->TrySend();
        },
        [&] { Firebase->TrackAppOpen(); });
}

void StatisticsManager::TrackOnLoadGameStates(bool isNewUser) {
    if (isNewUser) FTUEEvent("Install");
    Report([&] {
        if (isNewUser) Yar->AddEventInstallGame();
        Yar->AddEventSaveUserParams(isNewUser ? 1 : 3);
        Yar->TrySend();
    });
}

void StatisticsManager::TrackOutOfSyncTime() {
    Report([&] { Yar->AddSimpleEvent("OutOfSyncTime", 3); });
}
void StatisticsManager::TrackOutOfSyncSavings() {
    Report([&] { Yar->AddSimpleEvent("OutOfSyncSavings", 3); });
}

void StatisticsManager::TrackResolveConflicts(
    Text reason, Text resolve, int coins, int coinsSuggested, int levels, int levelsSuggested) {
    Report([&] { DevToDev->TrackResolveConflicts(reason, resolve, coins, coinsSuggested, levels, levelsSuggested); });
}

void StatisticsManager::OnLowMemoryWarning() {
    Report([&] { DevToDev->TrackCustomEvent("LowMemoryWarning", {RealTime("time"), SessionCount()}); });
}
void StatisticsManager::SimulateLowMemory() { OnLowMemoryWarning(); }

static void TrackIntro(YarStatistics& yar, std::string_view event) {
    Report([&] {
        yar.AddSimpleEvent(event, 1);
        yar.TrySend();
    });
}
void StatisticsManager::TrackStartIntroCartoon() { TrackIntro(*Yar, "ShowIntro"); }
void StatisticsManager::TrackIntroSkip() { TrackIntro(*Yar, "SkipIntro"); }
void StatisticsManager::TrackIntroComplete() { TrackIntro(*Yar, "CloseIntro"); }

// ---- Levels

void StatisticsManager::TrackStartLevel(const M3LocationData& data, int adsBeforeStart) {
    const int attempts = Game::Levels->GetAttempts(data.LevelNumber), current = GetCurrLevelNumber();
    Report(
        [&] {
            DevToDev->TrackStartLevel(data, attempts, adsBeforeStart);
            DevToDev->TrackLevelBalance("StartLevel", LevelContext(current));
            DevToDev->TrackTutorialStartLevel(current);
        },
        [&] {
            Yar->AddEventStartLevel(data, attempts);
            Yar->TrySend();
        },
        [&] { Firebase->TrackStartLevel(data.LevelNumber); });
}

void StatisticsManager::TrackWinLevel(const M3LocationData& data, bool levelUp) {
    const int coins = Match3.CalcCoinsSpentOnBoosters(), attempts = Game::Levels->GetAttempts(data.LevelNumber);
    Match3.EndLevel(coins);
    if (levelUp) Report([&] { DevToDev->TrackLevelUpMainRoad(data); }, [&] { AppsFlyer->LevelWin(data.LevelNumber); });
    Report(
        [&] {
            DevToDev->TrackWinLevel(data, attempts, coins);
            DevToDev->TrackPlayingOnLevel(data, attempts, coins, "Win");
            DevToDev->TrackLevelBalance("WinLevel", LevelContext(GetCurrLevelNumber()));
        },
        [&] {
            Yar->AddEventWinLevel(data);
            Yar->TryAddMatch3Actions(data.LevelNumber, true, Match3);
            Yar->TrySend();
        },
        [&] {
            Firebase->TrackWinLevel(data.LevelNumber);
            Firebase->TrackLevelUp(data.LevelNumber);
        });
}

void StatisticsManager::TrackLoseLevel(
    const M3LocationData& data, const std::vector<Task*>& remainingTasks, bool lose) {
    const int coins = Match3.CalcCoinsSpentOnBoosters(), attempts = Game::Levels->GetAttempts(data.LevelNumber);
    Match3.EndLevel(coins);
    Report(
        [&] {
            DevToDev->TrackLoseLevel(data, attempts, coins);
            if (lose) DevToDev->TrackPlayingOnLevel(data, attempts, coins, "Lose");
            DevToDev->TrackLevelBalance("LoseLevel", LevelContext(GetCurrLevelNumber()));
        },
        [&] {
            Yar->AddEventLoseLevel(data, remainingTasks);
            Yar->TryAddMatch3Actions(data.LevelNumber, false, Match3);
            Yar->TrySend();
        },
        [&] { Firebase->TrackLoseLevel(data.LevelNumber); });
}

void StatisticsManager::TrackShowLosePopup(Text reaction) {
    const M3LocationData* data = LevelData();
    if (!data) return;
    Report([&] {
        DevToDev->TrackShowLosePopup(
            *data, Game::Levels->GetAttempts(data->LevelNumber), GetMiniEventsProgress(), reaction);
    });
}

void StatisticsManager::TrackHelpMode(int node, int hatProgress, bool isHardLevel, int level, int attempt, int result) {
    Report([&] { DevToDev->TrackHelpMode(node, hatProgress, isHardLevel, level, attempt, result); });
}

// ---- Purchases and the economy

void StatisticsManager::TrackRealPayment(const Purchase& purchase, const PurchaseSettings& settings) {
    bool valid = false;
    Report([&] { valid = Game::Purchases->IsValidPayment(purchase.Receipt); });
    if (!valid) return;
    Report([&] { DevToDev->TrackRealPayment(purchase); });
    TrackCustomRealPayment(purchase, settings);
    Report(
        [&] {
            const int level = GetCurrLevelNumber();
            Yar->AddEventSpendOks(settings.Category, settings.SubCategory, settings.ItemId, settings.Price, level,
                GetCurrLevelName(level));
            Yar->TrySend();
        },
        [&] { AppsFlyer->TrackRealPayment(purchase.Name, purchase.Price, purchase.Currency, purchase.TransactionId); },
        [&] { Firebase->TrackPurchase(purchase.Name, purchase.Price, purchase.TransactionId); });
}

void StatisticsManager::TrackCustomRealPayment(const Purchase& purchase, const PurchaseSettings& settings) {
    Report(
        [&] { DevToDev->TrackCustomRealPayment(purchase.Name, settings.Price, LevelContext(GetCurrLevelNumber())); });
}

void StatisticsManager::TrackCustomPurchase(int level, Text name, int count, int inCoins, int inSeconds, Text sale) {
    Report([&] { DevToDev->TrackCustomPurchase(name, count, inCoins, inSeconds, sale, LevelContext(level)); });
}

void StatisticsManager::TrackCustomSpend(int level, Text name, int count, int inCoins) {
    Report([&] { DevToDev->TrackCustomSpend(name, count, inCoins, "NULL", LevelContext(level)); },
        [&] { Firebase->TrackSpendInAppCurrency(Currencies::Coins, name, inCoins); });
}

void StatisticsManager::TrackBuyMoves() {
    const int level = GetCurrLevelNumber();
    const auto& offer = Game::Levels->Settings().BuyMoves;
    const int price = PriceOf(offer.Price);
    Match3.BuyMoves(price);
    TrackCustomPurchase(level, Currencies::Moves5, offer.Count, price, 0, "NULL");
    TrackCustomSpend(level, Currencies::Coins, price, price);
    Report(
        [&] {
            DevToDev->TrackInAppPurchase(Currencies::Moves5, Currencies::Moves5, offer.Count, price, Currencies::Coins);
            DevToDev->TrackGetCurrency(Currencies::Moves5, 1, true, "LoseLevelPopup");
            DevToDev->TrackInAppPurchase(Currencies::UsingOnLevel, Currencies::UsingOnLevel, 1, 1, Currencies::Moves5);
        },
        [&] {
            Yar->AddEventSpendCoins(
                StatSource::BuyMoves, offer.Count, price, Game::Levels->GetAttempts(level), GetCurrLevelName(level));
            Yar->TrySend();
        },
        [&] { Firebase->TrackSpendInAppCurrency(Currencies::Coins, Currencies::Moves5, price); });
}

void StatisticsManager::TrackBuyLives(int count) {
    const int level = GetCurrLevelNumber(), price = PriceOf(Game::Lives->Settings.Buying.Price);
    const std::string name = GetCurrLevelName(level);
    TrackCustomPurchase(level, Currencies::Lives, count, price, 0, "NULL");
    TrackCustomSpend(level, Currencies::Coins, price, price);
    Report(
        [&] {
            DevToDev->TrackGetCurrency(Currencies::Lives, count, true, "BuyLivesPopup");
            DevToDev->TrackInAppPurchase(Currencies::Lives, Currencies::Lives, count, price, Currencies::Coins);
        },
        [&] {
            Yar->AddEventGet("GetLives", "lives_count", StatSource::BuyLivesPopup, count, name);
            Yar->AddEventSpendCoins(StatSource::BuyLivesPopup, count, price, Game::Levels->GetAttempts(level), name);
            Yar->TrySend();
        },
        [&] { Firebase->TrackSpendInAppCurrency(Currencies::Coins, Currencies::Lives, price); });
}

template <class Id> void StatisticsManager::TrackBoughtForCoins(Id id, Text kind, Text source, int amount, int price) {
    const int level = GetCurrLevelNumber();
    const Text currency = CurrencyOf(id);
    TrackCustomPurchase(level, currency, amount, price, 0, "NULL");
    TrackCustomSpend(level, Currencies::Coins, price, price);
    Report([&] {
        DevToDev->TrackInAppPurchase(currency, kind, amount, price, Currencies::Coins);
        DevToDev->TrackGetCurrency(currency, amount, true, source);
        DevToDev->TrackGetCurrency(InCoins(id), price, true, source);
    });
}

void StatisticsManager::TrackBuyPrestartBooster(const PrestartBoosterSettings& settings) {
    if (!settings.Buying) return;
    const int amount = CountOf<RewardPrestartBooster>(settings.Buying->Reward), price = PriceOf(settings.Buying->Price);
    TrackBoughtForCoins(settings.Id, Currencies::PrestartBooster, "BuyPreBoosterPopup", amount, price);
    Report(
        [&] {
            const int level = GetCurrLevelNumber();
            const std::string name = GetCurrLevelName(level);
            Yar->AddEventGetPBoosters(StatSource::BuyPrestartBoosterPopup, settings.Id, amount, name);
            Yar->AddEventSpendCoins(
                StatSource::BuyPrestartBoosterPopup, int(settings.Id), price, Game::Levels->GetAttempts(level), name);
            Yar->TrySend();
        },
        [&] { Firebase->TrackSpendInAppCurrency(Currencies::Coins, Currencies::PrestartBooster, price); });
}

void StatisticsManager::TrackBuyBooster(const BoosterSettings& settings) {
    const int amount = CountOf<RewardBooster>(settings.Buying.Reward), price = PriceOf(settings.Buying.Price);
    TrackBoughtForCoins(settings.Id, Currencies::Booster, "BuyBoosterPopup", amount, price);
    Report(
        [&] {
            const int level = GetCurrLevelNumber();
            const std::string name = GetCurrLevelName(level);
            Yar->AddEventGetBoosters(StatSource::BuyBoosterPopup, settings.Id, amount, name);
            Yar->AddEventSpendCoins(StatSource::BuyBoosterPopup,
                YarStatistics::GetBoosterCodeForStatistics(settings.Id), price, Game::Levels->GetAttempts(level), name);
            Yar->TrySend();
        },
        [&] { Firebase->TrackSpendInAppCurrency(Currencies::Coins, Currencies::Booster, price); });
}

template <class Id> static void TrackUsed(DevToDevStatistics& to, Id id) {
    constexpr std::string_view use = Currencies::UsingOnLevel;
    to.TrackInAppPurchase(use, use, 1, 1, CurrencyOf(id));
    to.TrackInAppPurchase(use, use, 1, UnitPrice(id), InCoins(id));
}

void StatisticsManager::TrackUsingBooster(BoosterId id) {
    TrackCustomSpend(GetCurrLevelNumber(), CurrencyOf(id), 1, UnitPrice(id));
    Report([&] { TrackUsed(*DevToDev, id); },
        [&] {
            if (const M3LocationData* data = LevelData())
                Yar->AddEventUsingBooster(*data, Game::Levels->GetAttempts(data->LevelNumber), id);
            Yar->TrySend();
        });
}

void StatisticsManager::TrackUsingPreBooster(PrestartBoosterId id) {
    const M3LocationData* data = LevelData();
    if (!data) return;
    TrackCustomSpend(data->LevelNumber, CurrencyOf(id), 1, UnitPrice(id));
    Report([&] { TrackUsed(*DevToDev, id); },
        [&] {
            Yar->AddEventUsingPreBoosters(
                *data, Game::Levels->GetAttempts(data->LevelNumber), Currencies::EncodePreBoosters({&id, 1}));
            Yar->TrySend();
        });
}

void StatisticsManager::TrackShopBuying(const ShopSlotSettings& slot) {
    if (slot.Reward) TrackBought("Shop", "NULL", *slot.Reward);
}

void StatisticsManager::TrackBought(Text source, Text sale, const Reward& reward) {
    const int level = GetCurrLevelNumber();
    auto bought = [&](Text name, int count, int inCoins) { TrackCustomPurchase(level, name, count, inCoins, 0, sale); };
    auto boosters = [&](auto id, int count) {
        DevToDev->TrackGetCurrency(CurrencyOf(id), count, true, source);
        DevToDev->TrackGetCurrency(InCoins(id), UnitPrice(id) * count, true, source);
        bought(CurrencyOf(id), count, UnitPrice(id) * count);
    };
    auto report = [&](const RewardItem& item) {
        const auto* counted = dynamic_cast<const RewardCount*>(&item);
        const int count = counted ? counted->Count : 0;
        switch (item.Type) {
            case RewardType::Coins:
                DevToDev->TrackGetCurrency(Currencies::Coins, count, true, source);
                return bought(Currencies::Coins, count, count);
            case RewardType::Gems:
                DevToDev->TrackGetCurrency(Currencies::Gems, count, true, source);
                return bought(Currencies::Gems, count, 0);
            case RewardType::LivesInfin:
                DevToDev->TrackAmuletAccept("Lives", count);
                return bought(Currencies::AmuletLives, count, 0);
            case RewardType::Match3Steps:  // counted so since the first sale
                if (source == "Sale") bought(Currencies::AmuletLives, count, 0);
                return;
            case RewardType::PrestartBoosterInfin: {
                const PrestartBoosterId id = static_cast<const RewardPrestartBoosterInfin&>(item).GetId();
                DevToDev->TrackAmuletAccept(Currencies::GetAmuletName(id), count);
                return bought(Currencies::GetPreBoosterAmulet(id), count, 0);
            }
            case RewardType::Booster:
                return boosters(static_cast<const RewardBooster&>(item).GetId(), count);
            case RewardType::PrestartBooster:
                return boosters(static_cast<const RewardPrestartBooster&>(item).GetId(), count);
            default:
                return;
        }
    };
    for (const auto& item : reward.Items) Report([&] { report(*item); });
}

void StatisticsManager::TrackPaymentServerValidationError(Text product) {
    Report([&] { DevToDev->TrackCustomPaymentValidationError(product); },
        [&] { Yar->TrackServerPaymentValidation(product, false, true); });
}

void StatisticsManager::TrackPaymentServerValidationComplete(Text product, bool result) {
    Report([&] { DevToDev->TrackCustomPaymentValidationComplete(product, result); },
        [&] { Yar->TrackServerPaymentValidation(product, result, false); });
}

// ---- Rewards, sales, timed events and interfaces

void StatisticsManager::TrackRewardBeforeTake(Text source, const Reward& reward) {
    const std::string level = GetCurrLevelName();
    auto boosters = [&](auto id, int count) {
        DevToDev->TrackReward(source, Engine::EnumName(id), count, UnitPrice(id) * count, 0);
        DevToDev->TrackGetCurrency(CurrencyOf(id), count, false, source);
        DevToDev->TrackGetCurrency(InCoins(id), UnitPrice(id) * count, false, source);
    };
    auto report = [&](const RewardItem& item) {
        const auto* counted = dynamic_cast<const RewardCount*>(&item);
        const int count = counted ? counted->Count : 0;
        switch (item.Type) {
            case RewardType::Coins:
                DevToDev->TrackReward(source, Currencies::Coins, count, count, 0);
                DevToDev->TrackGetCurrency(Currencies::Coins, count, false, source);
                Yar->AddEventGet("GetDiamonds", "diamonds_count", source, count, level);
                return Firebase->TrackEarnInAppCurrency(Currencies::Coins, count);
            case RewardType::Gems:
                DevToDev->TrackGetCurrency(Currencies::Gems, count, false, source);
                Yar->AddEventGet("GetGems", "gems_count", source, count, level);
                return Firebase->TrackEarnInAppCurrency(Currencies::Gems, count);
            case RewardType::Lives:
                return Yar->AddEventGet("GetLives", "lives_count", source, count, level);
            case RewardType::LivesInfin:
                return TrackRewardLivesInfin(source, item);
            case RewardType::PrestartBoosterInfin:
                return TrackRewardPreBoosterInfin(source, item);
            case RewardType::Booster: {
                const BoosterId id = static_cast<const RewardBooster&>(item).GetId();
                boosters(id, count);
                return Yar->AddEventGetBoosters(source, id, count, level);
            }
            case RewardType::PrestartBooster: {
                const PrestartBoosterId id = static_cast<const RewardPrestartBooster&>(item).GetId();
                boosters(id, count);
                return Yar->AddEventGetPBoosters(source, id, count, level);
            }
            default:
                return;
        }
    };
    for (const auto& item : reward.Items) Report([&] { report(*item); });
    Report([&] { Yar->TrySend(); });
}

static void TrackAmulet(
    StatisticsManager& hub, std::string_view source, std::string_view amulet, const std::string& reward, int secs) {
    Report(
        [&] {
            hub.DevToDev->TrackAmuletAccept(amulet, secs);
            hub.DevToDev->TrackReward(source, reward, 1, 0, secs);
        },
        [&] { hub.Yar->AddEventAmuletAccept(source, amulet, secs); });
}

void StatisticsManager::TrackRewardLivesInfin(Text source, const RewardItem& item) {
    TrackAmulet(*this, source, "Lives", "LivesInfin", static_cast<const RewardLivesInfin&>(item).Count);
}

void StatisticsManager::TrackRewardPreBoosterInfin(Text source, const RewardItem& item) {
    const auto& amulet = static_cast<const RewardPrestartBoosterInfin&>(item);
    const Text name = Currencies::GetAmuletName(amulet.GetId());
    TrackAmulet(*this, source, name, std::string(name) + "Infin", amulet.Count);
}

void StatisticsManager::TrackStartSale(Text saleType, int saleId) {
    Report([&] { DevToDev->TrackSale(Engine::EnumName(StatSaleStatus::Start), saleType, saleId); });
}

void StatisticsManager::TrackPaymentSale(Text saleType, const Reward& reward) {
    TrackRewardBeforeTake("Sale", reward);
    TrackBought("Sale", saleType, reward);
}

void StatisticsManager::MiniEvent(StatEventMiniEvents step, std::int64_t sharedId, std::int64_t time, bool takeReward) {
    YarEventSharedId id;
    id.Value = sharedId;
    Report([&] {
        const YarEvent* event =
            Game::YarEvents->Storage.Find(id);  // an event that ends has left already: then these are 0
        const std::int64_t duration = event ? event->EndTime() - event->StartTime() : 0;
        DevToDev->TrackCustomEvent("MiniEvent",
            {{"Event", Engine::EnumName(step)}, {"Time", time}, {"Id", id.EventId()},
                {"Type", Engine::EnumName(id.Type())}, {"Duration", duration},
                {"LevelsCompleted", LevelsCompletedIn(id)}, {"TakeReward", int(takeReward)}, SessionCount(),
                {"Progress", Game::YarEvents->Statistics.GetEventProgress(id)}, {"GameCoins", Game::Coins->Count()},
                {"GameLevelsCompleted", Game::Levels->NumCompleted()},
                {"GameBoostersInCoins", Game::Boosters->CalcAllCountsInCoins()},
                {"GamePreBoostersInCoins", Game::PrestartBoosters->CalcAllCountsInCoins()}});
    });
}

void StatisticsManager::TrackInterfacesEvent(Text interfaceName, StatEventInterfaces event) {
    TrackInterfacesEvent(interfaceName, Engine::EnumName(event));
}

void StatisticsManager::TrackInterfacesEvent(Text interfaceName, Text event) {
    Report([&] {
        DevToDev->TrackCustomEvent("Interfaces", {{"Interface", interfaceName}, {"Event", event}, SessionCount()});
    });
}

// ---- Funnels

void StatisticsManager::FTUEEvent(Text name, int param) {
    Report([&] { FTUE->AddEvent(name, param); });
}

/// They are the steps of new players.
static void TrackStep(DevToDevTutorialSteps step) {
    if (const M3LocationData* data = LevelData(); data && data->LevelNumber > 21) return;
    Report([&] { Game::Statistics->DevToDev->TrackTutorialStep(step); });
}
void StatisticsManager::TrackInstallForTutorial() { TrackStep(DevToDevTutorialSteps::Install); }
void StatisticsManager::TrackLoadScreenShow() { TrackStep(DevToDevTutorialSteps::LoadScreen); }
void StatisticsManager::TrackPolicyAccept() { TrackStep(DevToDevTutorialSteps::PolicyAcceptBtnClick); }
void StatisticsManager::TrackGuideScreenShow() {
    const M3LocationData* data = LevelData();
    if (!data || data->LevelNumber <= 1) TrackStep(DevToDevTutorialSteps::Level1SplashScreenShow);
}
void StatisticsManager::TrackLevel1WinPopup() { TrackStep(DevToDevTutorialSteps::Level1WinPopup); }
void StatisticsManager::TrackLevel1WinPopupNext() { TrackStep(DevToDevTutorialSteps::Level1WinPopupNext); }
void StatisticsManager::TrackLevel1Unloading() { TrackStep(DevToDevTutorialSteps::AfterLevel1Loading); }
void StatisticsManager::TrackHomeScreenAfterLevel1() { TrackStep(DevToDevTutorialSteps::HomeScreen); }

void StatisticsManager::TrackFTUE(
    Text name, std::int64_t fromInstall, std::int64_t fromPrevious, std::int64_t counter, std::int64_t parameter) {
    Report([&] { DevToDev->TrackFTUE({std::string(name), fromInstall, fromPrevious, counter, parameter}); });
}
std::vector<std::string> StatisticsManager::GetFTUEeventsList() { return FTUE->GetDebugTexts(); }

// ---- Technical reports

static void TrackTechnical(std::string_view name, StatParams params, std::string_view timeKey = "time") {
    params.push_back(RealTime(timeKey));
    params.push_back(SessionCount());
    Report([&] { Game::Statistics->DevToDev->TrackCustomEvent(name, std::move(params)); });
}

void StatisticsManager::TrackPerformanceTime(Text category) {
    if (performanceEnabled) TrackTechnical("PerformanceTimeCustom", {{"Event", category}}, "Time");
}
void StatisticsManager::DisablePerformanceTrack() { performanceEnabled = false; }

void StatisticsManager::TrackPreloadContent(Text eventType, Text placement, Text cause) {
    TrackTechnical("customDownload", {{"eventType", eventType}, {"placement", placement}, {"cause", cause}}, "Time");
}
void StatisticsManager::TrackPreloadError(std::int64_t resId, Text errorType, Text errorName, int attempt) {
    TrackTechnical("customDownloadError",
        {{"resId", resId}, {"errorType", errorType}, {"errorName", errorName}, {"attempt", attempt}});
}
void StatisticsManager::TrackResLoadError(std::int64_t resId, Text errorType, Text errorName, int attempt) {
    TrackTechnical("customResLoadError",
        {{"resId", resId}, {"errorType", errorType}, {"errorName", errorName}, {"attempt", attempt}});
}
void StatisticsManager::TrackUnityGameServiceError(Text errorType, int errorCode) {
    TrackTechnical("customUnityGameServiceError", {{"errorType", errorType}, {"errorCode", errorCode}});
}
void StatisticsManager::TrackFirstLoader(Text eventType, Text cause) {
    TrackTechnical("customFirstLoader", {{"eventType", eventType}, {"cause", cause}}, "Time");
}

void StatisticsManager::TrackInAppUpdateSettingsAvailable(int version) {
    TrackTechnical("AppUpdateManager", {{"status", "InfoAvailable"}, {"newVersion", version}});
}
void StatisticsManager::TrackInAppUpdateApiAvailable(int version, int attempt) {
    TrackTechnical(
        "AppUpdateManager", {{"status", "GooglePlayAvailable"}, {"newVersion", version}, {"attempt", attempt}});
}
void StatisticsManager::TrackInAppUpdateShowPopup(int version, int attempt) {
    TrackTechnical("AppUpdateManager", {{"status", "UpdatePopupShow"}, {"newVersion", version}, {"attempt", attempt}});
}
void StatisticsManager::TrackInAppUpdateCancel(int version, int status, int errorCode, int attempt) {
    TrackTechnical("AppUpdateManager",
        {{"status", "UpdateCanceled"}, {"newVersion", version}, {"status", status}, {"errorCode", errorCode},
            {"attempt", attempt}});
}
void StatisticsManager::TrackInAppUpdateError(int version, int errorCode) {
    TrackTechnical("AppUpdateManager", {{"status", "UpdateError"}, {"newVersion", version}, {"errorCode", errorCode}});
}

void StatisticsManager::TrackBuild(Text summaryHash) {
    Report([&] { Yar->TrackHash(summaryHash, Game::BundleVersion); });
}
void StatisticsManager::TrackYarSimpleEvent(Text value) {
    Report([&] { Yar->AddSimpleEvent(value, 3); });
}
void StatisticsManager::EnableAFPurchaseValidation() { AppsFlyer->EnablePaymentVerification(); }

// ---- Rewarded video

static void TrackVideoAd(std::string_view event, const Engine::Json& adInfo) {
    Report([&] { Game::Statistics->DevToDev->TrackVideoAd(event, adInfo); });
}
void StatisticsManager::TrackVideoAdLoaded(const Engine::Json& adInfo) { TrackVideoAd("videoAdLoaded", adInfo); }
void StatisticsManager::TrackVideoAdLoadFailed(const Engine::Json& adInfo) { TrackVideoAd("videoAdFailed", adInfo); }
void StatisticsManager::TrackVideoAdDisplayError(const Engine::Json& adInfo) {
    TrackVideoAd("videoAdDisplayError", adInfo);
}
void StatisticsManager::TrackVideoAdDisplayed(const Engine::Json& adInfo) { TrackVideoAd("videoAdDisplayed", adInfo); }
void StatisticsManager::TrackVideoAdClicked(const Engine::Json& adInfo) { TrackVideoAd("videoAdClicked", adInfo); }
void StatisticsManager::TrackVideoAdDismiss(const Engine::Json& adInfo) { TrackVideoAd("videoAdDismiss", adInfo); }
void StatisticsManager::TrackVideoAdRevenue(const Engine::Json& adInfo) { TrackVideoAd("videoAdRevenue", adInfo); }
void StatisticsManager::TrackVideoAdRevenuePaid(const Engine::Json& adInfo) {
    TrackVideoAd("videoAdRevenuePaid", adInfo);
}
void StatisticsManager::SetCurrentAdsPlace(DevToDevVideoAdsPlaces place) { DevToDev->LastClickedPlace = place; }

}  // namespace Games
