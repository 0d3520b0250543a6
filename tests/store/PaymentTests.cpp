/*
 * Checks that a cash purchase ends in the right coins, outcome and reports when the store answers
 * well, badly, late or not at all, and when the game dies on the way. A typical case has Buy() set
 * the local store's answer and press a slot, Crash() rebuild the game from its files, and
 * GrantLost() take in payments that still wait. Coins that weren't saved are gone after Crash(),
 * so the place of a save among the steps decides what a case proves.
 */
#include "analytics/StatisticsManager.h"
#include "analytics/Told.h"
#include "analytics/services/AppsFlyerStatistics.h"
#include "engine/Base64.h"
#include "engine/Crypto.h"
#include "interface/popups/PurchasePopup.h"
#include "locations/home/InterfaceDistributor.h"
#include "store/ShopFixture.h"
#include "store/ShopPopupController.h"
#include "wealth/Balance.h"
#include "wealth/rewards/RewardKinds.h"
#include <filesystem>

using namespace Games;
using Engine::Files;

/// Money: what is paid arrives, once, whatever the store or the phone does.
class PaymentTest : public ShopFixture {
protected:
    /// The store tells, unasked, that a product was paid, with a receipt for the small one.
    static void TellPaid(const std::string& product, std::string_view order, std::string_view app = "app") {
        // The receipt names s.small whatever product is passed, so any other product comes with a
        // receipt that doesn't match it. The signature is made over this very text with the
        // fixture's ValidationKey, so a refusal comes from what the text says and not from the
        // signature.
        const std::string text =
            Engine::Format(R"({"packageName": "{0}", "productId": "s.small", "orderId": "{1}"})", app, order);
        const std::string signature = Engine::Base64::Encode(Engine::Crypto::HmacSha256("key", text));
        // The text goes in as a JSON string, not as a nested object: written out anew, its spacing
        // or order could change and the signature would no longer fit.
        Store().Store.ProcessPurchase({.Id = product,
            .StoreId = "s." + product,
            .Receipt = Engine::Json::Object().Set("json", text).Set("signature", signature).Dump()});
    }
};

TEST_F(PaymentTest, ThePlayerGetsWhatTheStoreCallsPaid) {
    struct {
        Answer answer;
        bool bought;
        int arrivesLater;
    } cases[] = {{Answer::Paid, true, 0}, {Answer::Cancelled, false, 0}, {Answer::Late, false, 1},
        {Answer::BadReceipt, false, 0}};
    for (auto& c : cases) {
        SCOPED_TRACE(int(c.answer));
        int coins = Coins();
        outcomes.clear();
        Buy(small, c.answer, .3f);
        EXPECT_TRUE(Game::Mouse->Locked()) << "nothing can be pressed until the store answers";
        Pass(1);
        EXPECT_EQ(outcomes, std::vector{c.bought});
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_EQ(Coins(), coins + (c.bought ? 100 : 0));
        // By now 7.3 seconds have passed since the press, enough for the late payment. The player
        // was already told no, so its 100 coins come through GrantLost() and not as an outcome.
        Pass(6);
        EXPECT_EQ(GrantLost(), c.arrivesLater);
        EXPECT_EQ(Coins(), coins + (c.bought || c.arrivesLater ? 100 : 0));
        coins = Coins();
        Game::Saver->SaveSafely();
        Crash();
        EXPECT_EQ(GrantLost(), 0);
        EXPECT_EQ(Coins(), coins);
    }
    EXPECT_TRUE(errors.empty());
}

TEST_F(PaymentTest, WithoutAStoreEverythingIsPaidAtOnce) {
    setenv("GLINTMERE_STORE", "direct", 1);
    // The variable matters only while the game is created, so it is set around this one restart
    // and removed before it can reach another test.
    Crash();
    unsetenv("GLINTMERE_STORE");
    const int coins = Coins();
    for (int slot : {small, large}) Game::Shop->BuySlot(*Game::Shop->Settings.Get(slot));
    EXPECT_EQ(outcomes, (std::vector{true, true}));
    EXPECT_EQ(Coins(), coins + 5100);
    EXPECT_EQ(Game::Purchases->LastPurchaseLevel(), Game::Levels->GetCurrLevelNumber());
    EXPECT_FALSE(Game::Mouse->Locked());
    Pass(30);  // nobody's patience ends
    EXPECT_EQ(outcomes.size(), 2u);
}

TEST_F(PaymentTest, PricesOfEveryCountryCanBeRead) {
    // Without a text from the store, the 0.99 of the settings is shown. The store's text is kept
    // for RUB and, in small letters, for CLP. In the last three cases the label is made of the
    // number and the currency code: 49.9 gets two decimals, 1250 gets none.
    struct {
        float price;
        const char *currency, *text, *shown;
    } cases[] = {
        {0, "USD", "", "$0.99"},
        {1234.5f, "RUB", "1\u202F234,50\u00A0₽", "1\u202F234,50\u00A0₽"},
        {12990, "CLP", "CLP 12.990", "clp 12.990"},
        {49.99f, "AED", "\u200F٤٩٫٩٩ د.إ.", "49.99 AED"},
        {49.9f, "ILS", "49.90 ₪", "49.90 ILS"},
        {1250, "THB", "฿1,250.00", "1250 THB"},
    };
    for (auto& c : cases) {
        Billing().SetPrice(c.price, c.currency, c.text);
        EXPECT_EQ(Game::Purchases->GetPriceText("small"), c.shown);
    }
}

// Each block stops the game at another point between payment and save. Two files decide what comes
// back: the game's save, which remembers the payments already given, and the store's, which holds
// those it still has to tell of. The sum runs on through the blocks: 100, 200, 5200, 5300.
TEST_F(PaymentTest, WhatWasPaidArrivesOnceWhereverTheAppDies) {
    // Before it hears of the payment.
    Buy(small, Answer::NoAnswer);
    EXPECT_EQ(Coins(), 0);
    Crash();
    Crash();  // and again, before it has given what was paid
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 100);
    Game::Saver->SaveSafely();
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 100);

    // After it heard, with nothing on the disk yet: both files are as they were.
    Buy(small, Answer::NoAnswer);
    std::string save = *Files::Read("game_save.json"), store = *Files::Read(LocalBilling::FileName);
    Crash();
    EXPECT_EQ(GrantLost(), 1);
    Files::Write("game_save.json", save);
    Files::Write(LocalBilling::FileName, store);
    // Crash() finishes waiting writes first, so the new game reads the copies put back above. They
    // know nothing of the last grant, hence one more grant and 200 coins, not 300.
    Crash();
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 200);
    Game::Saver->SaveSafely();

    // Between the save and the store's learning of it: the store tells again.
    Files::Write(LocalBilling::FileName, store);
    // Only the store's file went back: it offers the payment again, but the save already counts it
    // as given.
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 200);

    // Right after an ordinary purchase, without any further save.
    Buy(large);
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 5200);
    EXPECT_EQ(Game::Purchases->LastPurchaseLevel(), Game::Levels->GetCurrLevelNumber());

    // The save can't be written: the store tells again, as it alone knows of the payment.
    const std::string inTheWay = Files::PersistentFolder() + "/game_save.json.new";
    // A directory under the name of the file that the save is first written to makes that write
    // fail. It is removed before Crash(), so that the next run can save again.
    std::filesystem::create_directory(inTheWay);
    Buy(small);
    std::filesystem::remove(inTheWay);
    EXPECT_EQ(Coins(), 5300);
    Crash();
    EXPECT_EQ(Coins(), 5200);
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 5300);
}

TEST_F(PaymentTest, ASilentStoreLetsThePlayerGoOn) {
    // The wait for the store ends between 19 and 21 seconds after the press: still locked at 19,
    // free with a failed outcome at 21.
    Buy(small, Answer::NoAnswer, 19);
    EXPECT_TRUE(Game::Mouse->Locked());
    Pass(2);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(outcomes, std::vector{false});
    // Bought once more: then the store tells of both.
    Buy(small);
    EXPECT_EQ(outcomes, (std::vector{false, true}));
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 200);
    Game::Saver->SaveSafely();
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 200);
    // This time no payment waits by itself. It comes only with TellPaid(), under an order not seen
    // before, and is given once.
    Buy(small, Answer::Silent, 22);
    TellPaid("small", "late");
    EXPECT_EQ(GrantLost(), 1) << "what it tells in the end counts";
    EXPECT_EQ(Coins(), 300);

    PurchasesManagerMobile closed;
    std::vector<bool> opened;
    closed.OnInitializedListeners.Add([&opened](bool success) { opened.push_back(success); });
    closed.Billing.SetAnswer(Answer::Silent);
    closed.Init();
    Pass(21);
    EXPECT_EQ(opened, std::vector{false});
}

TEST_F(PaymentTest, ALatePaymentDoesntPayForSomethingElse) {
    Buy(small, Answer::Late);
    Pass(4);
    outcomes.clear();
    // This press comes 5 seconds after the first, and the small payment lands within the next half
    // second, while the large purchase is still open. If it ended that purchase, 5000 coins would
    // be given for 0.99. It has to go to the waiting list instead, with no outcome told.
    Buy(large, Answer::Cancelled, .5f);  // meanwhile the small one arrives
    EXPECT_TRUE(outcomes.empty());
    EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 1u);
    Pass(1);
    EXPECT_EQ(outcomes, std::vector{false});
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 100);
}

TEST_F(PaymentTest, BoughtCoinsCountWhileTheirPicturesStillFlyAlsoWhenTheyArriveLate) {
    ShopPopupController::Instance().Open();
    Pass(2);
    // The visible count must be right at once and still be right 2.2 seconds later: coins counted
    // both when bought and when their pictures land would show too many.
    auto expectShown = [this](int coins) {
        EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseSuccessfulPopup");
        EXPECT_EQ(Game::Coins->CountVisible(), coins);
        PurchasePopupController::Close();
        Pass(2.2f);
        EXPECT_EQ(Game::Coins->CountVisible(), coins);
    };
    Buy(large);
    expectShown(5000);
    Buy(large, Answer::NoAnswer);
    Crash();
    ASSERT_TRUE(Game::Purchases->TryAcceptLostPurchases());
    Pass(1);
    expectShown(10000);
    EXPECT_TRUE(errors.empty());
}

TEST_F(PaymentTest, WhatWasWonIsShownBeforeWhatWasPaidLate) {
    Buy(small, Answer::NoAnswer);
    Crash();
    Reward won;
    won.AddRewardItem(std::make_unique<RewardCoins>(50));
    won.TakeLoot();
    InterfaceDistributor home;
    home.Start();
    Pass(InterfaceDistributor::DistributeDelay + .05f);
    EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 1u) << "what was won comes first";
    Pass(5);
    EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 0u);
}

TEST_F(PaymentTest, WhatWasPaidWaitsUntilItIsSoldAgain) {
    Buy(small, Answer::NoAnswer);
    Crash();
    Game::Purchases->ReadSettings(R"({"List": []})");
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 1u);
    Game::Purchases->ReadSettings(R"({"List": [{"Name": "small"}]})");
    EXPECT_EQ(GrantLost(), 1);
}

TEST_F(PaymentTest, OnlyWhatAddsUpWaitsMoreThanOnce) {
    // The list isn't emptied between the rounds. Without accumulation a and b leave one payment
    // waiting; with it both join that one, 1 + 2 = 3.
    for (bool accumulates : {false, true}) {
        Game::Purchases->ReadSettings(Engine::Format(
            R"({"List": [{"Name": "small", "StoreId": "s.small", "AccumulatesLoses": {0}}]})", accumulates));
        for (const char* id : {"a", "b"}) {
            Purchase purchase;
            purchase.Name = "small";
            purchase.TransactionId = id;
            Game::Purchases->TryAddLostPurchase(purchase);
        }
        EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), accumulates ? 3u : 1u);
    }
}

TEST_F(PaymentTest, WhatWasPaidOutlivesAChangeOfSaves) {
    const Engine::Json paid = Engine::Json::Parse(R"([{"name": "small", "transaction_id": "a"}, {"name": "large"}])");
    // Two payments are brought over: small under the id a, and large without an id. A save that
    // has taken a drops the small one, which leaves 1. A save where one of them already waits
    // doesn't get it twice, so the count is 2 and not 3.
    struct {
        const char* save;
        std::size_t kept;
    } cases[] = {{"{}", 2}, {R"({"taken": ["a", "b"]})", 1},
        {R"({"lost": [{"name": "small", "transaction_id": "a"}]})", 2}, {R"({"lost": [{"name": "large"}]})", 2}};
    for (auto [save, kept] : cases) {
        PurchasesManagerMobile chosen;
        chosen.ReadStates(Engine::Json::Parse(save));
        chosen.KeepLostPurchases(paid);
        EXPECT_EQ(chosen.GetLostPurchases().size(), kept) << save;
    }
}

TEST_F(PaymentTest, AReceiptPaysOnlyForItsOwnProduct) {
    struct {
        const char *what, *app, *order, *product;
        int given;
    } cases[] = {{"another product", "app", "a", "large", 0}, {"another app", "other", "b", "small", 0},
        {"no order", "app", "", "small", 0}, {"its own", "app", "a", "small", 1}};
    // The last case comes with order a again, the one refused in the first case: a refused receipt
    // must not use up its order.
    for (auto& c : cases) {
        TellPaid(c.product, c.order, c.app);
        EXPECT_EQ(GrantLost(), c.given) << c.what;
    }
}

TEST_F(PaymentTest, AnErrorWhileItIsHandedOverNeitherPaysItTwiceNorKeepsItBack) {
    auto expectOnce = [this](int coins) {
        EXPECT_EQ(Coins(), coins);
        EXPECT_FALSE(errors.empty());
        errors.clear();
        Crash();
        EXPECT_EQ(GrantLost(), 0);
        EXPECT_EQ(Coins(), coins);
    };
    Game::Shop->PurchasePublisher.Add([](const ShopSlotSettings&, bool) { throw std::runtime_error("no popup"); });
    Buy(small);
    expectOnce(100);

    // The callback gives 100 coins and then throws. The payment still counts as done and the coins
    // as saved; given again after the restart, it would make 300.
    Game::Purchases->Execute("small", [](bool) {
        Game::Coins->Add(100);
        throw std::runtime_error("the second half");
    });
    Pass(1);
    expectOnce(200);
}

TEST_F(PaymentTest, APanelThatFailsDoesntKeepWhatItsPriceBought) {
    Game::Coins->SetCount(60);
    Game::Coins->OnChangeListeners.Add([] { throw std::runtime_error("no panel"); });
    Buy(forCoins);
    // 60 - 50 + 1: the listener throws on each change, and still the price is taken and the coin
    // is given.
    EXPECT_EQ(Coins(), 11);
    EXPECT_EQ(outcomes, std::vector{true});
}

TEST_F(PaymentTest, EachPaymentIsReportedOnceAndNothingThatFailed) {
    Game::Statistics->OnGameStart();
    Game::Statistics->Init();
    Buy(small);
    Files::FinishWrites();
    EXPECT_NE(Files::Read("stat_events_2.json").value_or("").find("SpendOks"), std::string::npos)
        << "it is written at once: a phone may end the game";
    Buy(large, Answer::Late, 7);
    Buy(small, Answer::Cancelled);
    Buy(small, Answer::BadReceipt);
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Told::Services("DevToDev RealCurrencyPayment", {"productId", "price", "currencyCode"}),
        "small 0.99 USD, large 5.0 USD");
    EXPECT_TRUE(
        Told::Services("DevToDev SetCard", {"LastPay"}).ends_with(", " + std::to_string(Game::ServerTime->Now())));
    EXPECT_EQ(Told::Services("Firebase LogEvent purchase", {"item_name", "value"}), "small 99.0, large 500.0");
    EXPECT_EQ(Told::Services("AppsFlyer SendEvent af_purchase", {"af_revenue"}), "0.99, 5");
    EXPECT_EQ(Told::Server("SpendOks", {"user_amount", "user_currency"}), "0.99 1, 5.00 1");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent Custom_realPayment", {"Name", "Price"}), "small 0.99, large 5.0");
    EXPECT_EQ(Told::Services("DevToDev CurrencyAccrual", {"currency", "amount", "source", "type"}),
        "Coins 100 Shop Bought, Coins 5000 Shop Bought");
}

TEST_F(PaymentTest, WhatAPackHoldsIsReportedByItsWorth) {
    Game::Statistics->OnGameStart();
    Balance::ReadBoosters();
    // ReadSettings() adds to the slots that are there, so the fixture's own are cleared first.
    Game::Shop->Settings = {};
    Game::Shop->ReadSettings(R"({"List": [{"Id": 1, "Price": {"Type": "Free"}, "Reward": {"Items": [
        {"Type": "Coins", "Count": 100}, {"Type": "Gems", "Count": 9}, {"Type": "Booster", "Id": "Shovel", "Count": 3},
        {"Type": "LivesInfin", "Count": 600}, {"Type": "PrestartBoosterInfin", "Id": "Light", "Count": 300}]}}]})");
    Buy(1);
    // InCoins is the worth in coins: three shovels make 900, so 300 each. Gems and the timed
    // amulets have no such worth and count 0, and the Count of an amulet is its time in seconds.
    EXPECT_EQ(Told::Services("DevToDev CustomEvent CustomPurchase", {"Name", "Count", "InCoins"}),
        "Coins 100 100, Gems 9 0, BoosterShovel 3 900, AmuletLives 600 0, AmuletLights 300 0");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent AmuletAccept", {"Name", "Secs"}), "Lives 600, Lights 300");
    EXPECT_EQ(Told::Services("DevToDev CurrencyAccrual", {"currency", "amount", "type"}),
        "Coins 100 Bought, Gems 9 Bought, BoosterShovel 3 Bought, BoostersInCoins 900 Bought");
}
