#include "analytics/StatisticsManager.h"
#include "core/GameTest.h"
#include "core/LocalizationNumbers.h"
#include "core/Mouse.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "core/state/GameStateSaver.h"
#include "engine/Assets.h"
#include "engine/Base64.h"
#include "engine/Camera.h"
#include "engine/Crypto.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/ScrollView.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/icons/RewardRows.h"
#include "interface/popups/PurchasePopup.h"
#include "locations/LocationsManager.h"
#include "locations/home/InterfaceDistributor.h"
#include "popups/BuyItemPopup.h"
#include "popups/BuyLivesPopup.h"
#include "store/CurrencyPanel.h"
#include "store/PurchasesManagerMobile.h"
#include "store/ShopManager.h"
#include "store/ShopPopupController.h"
#include "store/VideoAdvertiseManager.h"
#include "store/shop/ShopContentRow.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <filesystem>

using namespace Games;
using Engine::Files;
using Answer = LocalBilling::Answer;

namespace {

/// A shop over one folder: the game can end and start again.
class ShopTests : public GameTest {
protected:
    static constexpr int small = 1, large = 2, video = 3, forCoins = 4;
    std::string folder, shipped = Files::ShippedFolder();
    std::vector<bool> outcomes;

    void SetUp() override {
        folder = (std::filesystem::temp_directory_path() / ("glintmere_shop_" + std::to_string(getpid()))).string();
        std::filesystem::remove_all(folder);
        Files::SetFolders(shipped, folder);
        GameTest::SetUp();
        Begin();
    }
    void TearDown() override {
        Engine::App::SetNetwork(Engine::App::Network::Local);
        GameTest::TearDown();
        Files::SetFolders(shipped, "");
        std::filesystem::remove_all(folder);
    }
    void Begin() {
        for (const std::string& atlas : Files::ListShipped("atlases", ".json")) Engine::Sprites::LoadAtlas(atlas);
        Engine::SceneObject* entry = InitInterface();
        Game::Locations->Init(entry);
        Game::ServerTime->Start();
        Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 9}]})");
        Game::Levels->ChooseSettings();
        Game::Purchases->ReadSettings(R"({"AppId": "app", "ValidationKey": "key", "List": [
            {"Name": "small", "StoreId": "s.small", "Price": 0.99, "AccumulatesLoses": true},
            {"Name": "large", "StoreId": "s.large", "Price": 5, "AccumulatesLoses": true}]})");
        Game::Shop->ReadSettings(R"({"List": [
            {"Id": 1, "Reward": {"Items": [{"Type": "Coins", "Count": 100}]}, "Price": {"Type": "Cash", "Name": "small"}},
            {"Id": 2, "Reward": {"Items": [{"Type": "Coins", "Count": 5000}]}, "Price": {"Type": "Cash", "Name": "large"}},
            {"Id": 3, "Reward": {"Items": [{"Type": "Coins", "Count": 7}]}, "Price": {"Type": "Ads"}},
            {"Id": 4, "Reward": {"Items": [{"Type": "Coins", "Count": 1}]}, "Price": {"Type": "Coins", "Count": 50}}]})");
        Game::Saver->Init();
        Game::Saver->LocalState->ApplyToGameManagers();
        Game::Purchases->Init();
        Game::Shop->PurchasePublisher.Add(
            [this](const ShopSlotSettings&, bool success) { outcomes.push_back(success); });
        Pass(.5f);
    }
    /// The app ends without a word, and starts again.
    void Crash() {
        Files::FinishWrites();
        Game::Clear();
        Game::Create();
        Begin();
    }
    void Buy(int slot, Answer answer, float seconds = 1) {
        static_cast<PurchasesManagerMobile*>(Game::Purchases)->Billing.SetAnswer(answer);
        Game::Shop->BuySlot(*Game::Shop->Settings.Get(slot));
        Pass(seconds);
    }
    /// As the home screen does, again and again.
    static int GrantLost() {
        int granted = 0;
        while (Game::Purchases->TryAcceptLostPurchases()) granted++;
        return granted;
    }
    static int Coins() { return Game::Coins->Count(); }
};

TEST_F(ShopTests, WithoutAStoreEverythingIsPaidAtOnce) {
    setenv("GLINTMERE_STORE", "direct", 1);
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

TEST_F(ShopTests, EveryAnswerOfTheStore) {
    struct {
        Answer answer;
        bool bought;
        int lost, lostAfterRestart;
    } cases[] = {
        {Answer::Paid, true, 0, 0},
        {Answer::Cancelled, false, 0, 0},
        {Answer::Late, false, 1, 0},
        {Answer::BadReceipt, false, 0, 0},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(int(c.answer));
        int coins = Coins();
        outcomes.clear();
        Buy(small, c.answer, .3f);
        EXPECT_TRUE(Game::Mouse->Locked()) << "input waits for the store";
        Pass(1);
        EXPECT_EQ(outcomes, std::vector{c.bought});
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_TRUE(Game::Purchases->ReadyToExecute());
        EXPECT_EQ(Coins(), coins + (c.bought ? 100 : 0));
        Pass(6);
        EXPECT_EQ(GrantLost(), c.lost);
        EXPECT_EQ(Coins(), coins + (c.bought || c.lost ? 100 : 0));
        coins = Coins();
        Game::Saver->SaveSafely();
        Crash();
        EXPECT_EQ(GrantLost(), 0);
        EXPECT_EQ(Coins(), coins);
    }
    EXPECT_TRUE(errors.empty());
    const BillingProduct* product = static_cast<PurchasesManagerMobile*>(Game::Purchases)->Store.FindProduct("small");
    EXPECT_EQ(std::pair(product->Price, product->Currency), std::pair(.99f, std::string("USD")));

    Engine::App::SetNetwork(Engine::App::Network::None);
    outcomes.clear();
    Buy(small, Answer::Paid);
    EXPECT_EQ(outcomes, std::vector{false});
    EXPECT_THROW(Game::Purchases->Execute("small", {}), std::runtime_error);
}

TEST_F(ShopTests, PricesOfEveryCountryCanBeRead) {
    auto* store = static_cast<PurchasesManagerMobile*>(Game::Purchases);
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
        store->Billing.SetPrice(c.price, c.currency, c.text);
        EXPECT_EQ(store->GetPriceText("small"), c.shown);
    }
}

TEST_F(ShopTests, WhatWasPaidIsGrantedOnceWhereverTheAppDies) {
    // Before it hears of the payment.
    Buy(small, Answer::NoAnswer);
    EXPECT_EQ(Coins(), 0);
    Crash();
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
    Crash();
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 200);
    Game::Saver->SaveSafely();

    // Between the save and the store's learning of it: the store tells again.
    Files::Write(LocalBilling::FileName, store);
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 200);

    // Right after an ordinary purchase, without any further save.
    Buy(large, Answer::Paid);
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 5200);
    EXPECT_EQ(Game::Purchases->LastPurchaseLevel(), Game::Levels->GetCurrLevelNumber());
}

TEST_F(ShopTests, AReceiptPaysForItsOwnProduct) {
    const std::string order = R"({"packageName": "app", "productId": "s.small", "orderId": "a"})";
    const std::string signature = Engine::Base64::Encode(Engine::Crypto::HmacSha256("key", order));
    const std::string receipt = Engine::Json::Object().Set("json", order).Set("signature", signature).Dump();
    for (auto [product, storeId, given] : {std::tuple("large", "s.large", 0), {"small", "s.small", 1}}) {
        static_cast<PurchasesManagerMobile*>(Game::Purchases)
            ->Store.ProcessPurchase({.Id = product, .StoreId = storeId, .Receipt = receipt});
        EXPECT_EQ(GrantLost(), given) << product;
    }
}

TEST_F(ShopTests, EachPaymentIsReported) {
    Game::Statistics->OnGameStart();
    Buy(small, Answer::Paid);
    Buy(large, Answer::Late, 7);
    EXPECT_EQ(GrantLost(), 1);
    const std::string journal = Files::Read("services_journal.jsonl").value_or("");
    for (const char* part : {R"(["price",0.99])", R"(["price",5.0])", R"(["amount",100],["source","Shop"])",
             R"(["amount",5000],["source","Shop"])"})
        EXPECT_NE(journal.find(part), std::string::npos) << part;
}

TEST_F(ShopTests, AnOfferForLaterLevelsWaits) {
    Game::Shop->Settings = {};
    Game::Shop->ReadSettings(R"({"List": [{"Id": 5, "Access": {"Type": "LevelsCompleted", "Min": "3"},
        "Price": {"Type": "Free"}, "Reward": {"Items": [{"Type": "Coins", "Count": 9}]}}]})");
    EXPECT_EQ(Game::Shop->Settings.GetEnabled().size(), 0u);
    Game::Levels->SetNumCompleted(3);
    EXPECT_EQ(Game::Shop->Settings.GetEnabled().size(), 1u);
}

TEST_F(ShopTests, AnErrorOfWhoHearsOfItNeitherPaysTwiceNorClosesTheShop) {
    Game::Shop->PurchasePublisher.Add([](const ShopSlotSettings&, bool) { throw std::runtime_error("no popup"); });
    Buy(small, Answer::Paid);
    EXPECT_EQ(Coins(), 100);
    EXPECT_FALSE(errors.empty());
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 100);

    // One that can't even begin.
    Game::Purchases->ReadSettings(
        R"({"AppId": "app", "ValidationKey": "key", "List": [{"Name": "small", "StoreId": "s.small"}]})");
    EXPECT_THROW(Buy(large, Answer::Paid), std::runtime_error);
    Buy(small, Answer::Paid);
    EXPECT_EQ(Coins(), 200);
}

TEST_F(ShopTests, AGrantThatFailsHalfwayIsNotPaidOutAgain) {
    static_cast<PurchasesManagerMobile*>(Game::Purchases)->Billing.SetAnswer(Answer::Paid);
    Game::Purchases->Execute("small", [](bool) {
        Game::Coins->Add(100);
        throw std::runtime_error("the second half");
    });
    Pass(1);
    EXPECT_EQ(Coins(), 100);
    EXPECT_FALSE(errors.empty());
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 100);
}

TEST_F(ShopTests, AFailingPanelDoesntTakeThePriceAlone) {
    Game::Coins->SetCount(60);
    Game::Coins->OnChangeListeners.Add([] { throw std::runtime_error("no panel"); });
    Buy(forCoins, Answer::Paid);
    EXPECT_EQ(Coins(), 11);
    EXPECT_EQ(outcomes, std::vector{true});
}

TEST_F(ShopTests, BoughtCoinsShowAtOnceWhileTheirPicturesStillFly) {
    const ShopSlotSettings& slot = *Game::Shop->Settings.Get(large);
    slot.Reward->Take();
    PurchasePopupController::Open(true, {}, slot.Reward, true);
    Pass(1);
    EXPECT_EQ(Game::Coins->CountVisible(), 5000);
    PurchasePopupController::Close();
    Pass(2.2f);
    EXPECT_EQ(Game::Coins->CountVisible(), 5000);
    EXPECT_TRUE(errors.empty());
}

TEST_F(ShopTests, WhatArrivesLaterIsShownLikeAnyPurchase) {
    Buy(large, Answer::NoAnswer);
    Crash();
    ASSERT_TRUE(Game::Purchases->TryAcceptLostPurchases());
    Pass(1);
    EXPECT_EQ(Game::Coins->CountVisible(), 5000);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseSuccessfulPopup");
}

TEST_F(ShopTests, ALatePaymentDoesntPayForSomethingElse) {
    Buy(small, Answer::Late);
    Pass(4.3f);
    outcomes.clear();
    Buy(large, Answer::Cancelled, .5f);  // meanwhile the small one arrives
    EXPECT_TRUE(outcomes.empty());
    Pass(1);
    EXPECT_EQ(outcomes, std::vector{false});
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 100);
}

TEST_F(ShopTests, ASilentStoreLetsThePlayerGoOn) {
    Buy(small, Answer::NoAnswer, 19);
    EXPECT_TRUE(Game::Mouse->Locked());
    Pass(2);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(outcomes, std::vector{false});
    // Bought once more: then the store tells of both.
    Buy(small, Answer::Paid);
    EXPECT_EQ(outcomes, (std::vector{false, true}));
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(GrantLost(), 1);
    EXPECT_EQ(Coins(), 200);
    Game::Saver->SaveSafely();
    Crash();
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Coins(), 200);

    PurchasesManagerMobile closed;
    std::vector<bool> opened;
    closed.OnInitializedListeners.Add([&opened](bool success) { opened.push_back(success); });
    closed.Billing.SetAnswer(Answer::Silent);
    closed.Init();
    Pass(21);
    EXPECT_EQ(opened, std::vector{false});
}

TEST_F(ShopTests, OneOfferAtATimeIsPaidFor) {
    Game::VideoAdvertise->Init();
    Pass(.3f);
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    Game::Coins->SetCount(60);
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(video));
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(forCoins));
    EXPECT_EQ(Coins(), 60);
    Pass(.3f);
    EXPECT_EQ(Coins(), 67);
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(forCoins));
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(forCoins));
    EXPECT_EQ(Coins(), 18);
    EXPECT_EQ(outcomes, (std::vector{true, true, false}));
}

TEST_F(ShopTests, ThePlayerLearnsWhyNothingWasBought) {
    Game::Texts->Read(Files::ReadShipped("texts/purchase_cancelled_popup_texts.json").value());
    ShopPopupController::Instance().Open();
    Pass(2);
    auto expect = [&](int slot, Answer answer, const char* why) {
        Buy(slot, answer, 22);
        const Engine::SceneObject* popup = Engine::Scene::Find("PurchaseCancelledPopup");
        ASSERT_TRUE(popup) << why;
        EXPECT_EQ(popup->FindDeep("Desc")->Need<Engine::Text>()->GetText(),
            Game::Texts->Get(std::string("PurchaseCancelledPopup") + why));
        PurchasePopupController::Close();
        Pass(1);
    };
    expect(forCoins, Answer::Paid, "_NoCoins");
    expect(small, Answer::Cancelled, "_Desc");
    expect(small, Answer::Silent, "_Unanswered");
    Engine::App::SetNetwork(Engine::App::Network::None);
    expect(small, Answer::Paid, "_Offline");  // this time the store isn't even asked
}

static void SellToolsFor(std::string_view purchase) {
    const auto shipped = Engine::Json::Parse(*Files::ReadShipped("settings/boosters_settings.json"));
    auto tools = Engine::Json::Array();
    for (Engine::Json tool : shipped["List"].Items()) {
        tool.Find("Buying")->Set("Price", Engine::Json::Object().Set("Type", "Cash").Set("Name", purchase));
        tools.Add(std::move(tool));
    }
    Game::Boosters->Settings.Read(Engine::Json::Object().Set("List", std::move(tools)).Dump());
}

TEST_F(ShopTests, NothingDisturbsAPlayerWhoPays) {
    SellToolsFor("small");
    BuyBoosterPopup::Open(BoosterId::Glove);
    Pass(1);
    auto* button = Engine::Scene::Find("BtnBuy")->Get<YarButton>();
    button->Click();
    button->Click();
    Pass(3);
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Glove), 3);

    Game::Lives->ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 900, "Buying": {
        "Price": {"Type": "Cash", "Name": "small"}, "Reward": {"Items": [{"Type": "Lives", "Count": 5}]}}})");
    BuyLivesPopup::Open();
    Pass(1);
    Engine::Scene::Find("BuyLivesPopup/BtnBuy")->Get<YarButton>()->Click();
    Game::Lives->SetCount(5);  // the last one is back
    Pass(.2f);
    EXPECT_EQ(Game::Popups->CountOpened(), 1) << "the payment ends first";
    Pass(3);
    EXPECT_EQ(Game::Lives->Count(), 10);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);

    Game::Lives->SetCount(4);
    BuyLivesPopup::Open();
    Pass(1);
    EXPECT_EQ(Engine::Scene::Find("BuyLivesPopup")->FindDeep("LivesCount")->Get<Engine::Text>()->GetText(), "4");
    Engine::Scene::Find("CoinsPanel_TopLeft")->Get<InteractiveObject>()->Click();
    Pass(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "ShopPopup");
    Game::Lives->SetCount(5);
    EXPECT_FALSE(Game::Mouse->Locked()) << "it goes unseen, while somebody looks through the shop";
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(ShopTests, ToolsFromABasketAreNotAskedForAgain) {
    Game::Shop->ReadSettings(R"({"List": [
        {"Id": 5, "Price": {"Type": "Free"}, "Reward": {"Items": [{"Type": "Booster", "Id": "Rake", "Count": 3}]}},
        {"Id": 6, "Price": {"Type": "Free"}, "Reward": {"Items": [
            {"Type": "Coins", "Count": 9}, {"Type": "Booster", "Id": "Glove", "Count": 3}]}}]})");
    SellToolsFor("large");
    BuyBoosterPopup::Open(BoosterId::Glove);
    Pass(1);
    for (auto [slot, asks] : {std::pair(small, 1), {5, 1}, {6, 0}}) {
        Buy(slot, Answer::Paid);
        EXPECT_EQ(Game::Popups->CountOpened(), asks) << slot;
    }
}

TEST_F(ShopTests, APaymentThatCannotBeginLetsThePopupClose) {
    SellToolsFor("nobody sells it");
    BuyBoosterPopup::Open(BoosterId::Glove);
    Pass(1);
    EXPECT_ANY_THROW(Engine::Scene::Find("BtnBuy")->Get<YarButton>()->Click());
    Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(ShopTests, WhatWasPaidOutlivesAChangeOfSaves) {
    const Engine::Json paid = Engine::Json::Parse(R"([{"name": "small", "transaction_id": "a"}, {"name": "large"}])");
    struct {
        const char* save;
        std::size_t kept;
    } cases[] = {{"{}", 2}, {R"({"taken": ["a"]})", 1}, {R"({"lost": [{"name": "small", "transaction_id": "a"}]})", 2},
        {R"({"lost": [{"name": "large"}]})", 2}};
    for (auto [save, kept] : cases) {
        PurchasesManagerMobile chosen;
        chosen.ReadStates(Engine::Json::Parse(save));
        chosen.KeepLostPurchases(paid);
        EXPECT_EQ(chosen.GetLostPurchases().size(), kept) << save;
    }
}

TEST_F(ShopTests, TheHomeScreenShowsOneThingAtATime) {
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

TEST_F(ShopTests, AnOfferThatIsPaidOnceWaitsOnce) {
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

TEST_F(ShopTests, WhatIsNoLongerSoldWaits) {
    Buy(small, Answer::NoAnswer);
    Crash();
    Game::Purchases->ReadSettings(R"({"List": []})");
    EXPECT_EQ(GrantLost(), 0);
    EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 1u);
    Game::Purchases->ReadSettings(R"({"List": [{"Name": "small"}]})");
    EXPECT_EQ(GrantLost(), 1);
}

TEST_F(ShopTests, ThePopupOpensOnlyWithAConnection) {
    auto open = [] { return Game::Popups->CountOpened() == 1 ? Game::Popups->LastOpenedName() : ""; };
    int closed = 0;
    auto& shop = ShopPopupController::Instance();
    shop.Open([&closed] { closed++; });
    Pass(1);
    EXPECT_EQ(open(), "ShopPopup");
    Buy(small, Answer::Paid);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseSuccessfulPopup");
    Pass(1);
    PurchasePopupController::Close();
    Pass(1);
    shop.OnBtnMoreClick();
    Pass(1);
    shop.Close();
    Pass(1);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);

    Engine::App::SetNetwork(Engine::App::Network::None);
    shop.Open([&closed] { closed++; });
    Pass(1);
    EXPECT_EQ(open(), "LostConnectionPopup");
    EXPECT_FALSE(Game::Mouse->Locked());
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);

    // A store that didn't open is asked again each time.
    Engine::App::SetNetwork(Engine::App::Network::Local);
    auto* store = static_cast<PurchasesManagerMobile*>(Game::Purchases);
    store->Billing.SetAnswer(Answer::Closed);
    store->Init();
    Pass(1);
    shop.Open();
    Pass(2);
    EXPECT_EQ(open(), "LostConnectionPopup");
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    store->Billing.SetAnswer(Answer::Paid);
    shop.Open();
    Pass(2);
    EXPECT_EQ(open(), "ShopPopup");
}

TEST_F(ShopTests, CoinsThatOnlyShowKeepATapFromTheDarkBelow) {
    CoinsPanel panel("CoinsPanel_TopLeft", false);
    panel.SetParent(Game::Interfaces->Panels());
    panel.Show(0);
    Frame();
    const Engine::Vec2 at = panel.SceneObject()->GetTransform().GetPosition().XY();
    EXPECT_EQ(Engine::PointerTarget::At(Engine::Camera::WorldToScreen(at)), panel.SceneObject());
}

/// The shop as it ships, open on the screen.
class OpenShopTests : public ShopTests {
protected:
    Engine::ScrollView* view = nullptr;

    void SetUp() override {
        ShopTests::SetUp();
        auto read = [](const char* file) {
            return Files::ReadShipped(std::string("settings/") + file + ".json").value();
        };
        Game::Purchases->ReadSettings(read("purchases_settings"));
        Game::Shop->Settings = {};
        Game::Shop->ReadSettings(read("shop_settings"));
        Game::Shop->ReadUISettings(read("shop_ui_settings"));
        Game::Texts->Read(Files::ReadShipped("texts/shop_popup_texts.json").value());
        Game::Purchases->Init();
        Game::Coins->SetCount(100000);
        Pass(1);
        ShopPopupController::Instance().Open();
        Pass(2);
        view = Engine::Scene::Find("ShopPopup")->FindDeep("Scroller")->Get<Engine::ScrollView>();
    }
    void Touch(Engine::TouchPhase phase, Engine::Vec2 place) {
        Engine::Input::Push({0, phase, place});
        Frame();
    }
    static Engine::Vec2 At(const char* path) {
        Engine::SceneObject* object = Engine::Scene::Find(path);
        EXPECT_TRUE(object) << path;
        return object ? Engine::Camera::WorldToScreen(object->GetTransform().GetPosition().XY()) : Engine::Vec2();
    }
    void Tap(const char* path) {
        const Engine::Vec2 at = At(path);
        Touch(Engine::TouchPhase::Began, at);
        Touch(Engine::TouchPhase::Ended, at);
        Pass(2);
    }
    static std::string Text(const char* path) {
        const Engine::SceneObject* object = Engine::Scene::Find(path);
        return object ? object->Need<Engine::Text>()->GetText() : "nothing";
    }
};

TEST_F(OpenShopTests, OffersSayWhatTheyHoldAndCost) {
    EXPECT_EQ(Text("ShopSlotPack1/Header"), Game::Texts->Get("ShopPopup_Starter"));
    EXPECT_EQ(Text("ShopSlotPack1/Label/Text"), Game::Texts->Get("ShopPopup_Hit"));
    const ShopSlotSettings& pack = *Game::Shop->Settings.Get(1);
    auto number = [](int count) { return LocalizationNumbers::ToStringLocalized(count); };
    EXPECT_EQ(Text("ShopSlotPack1/Coins/Text"), number(pack.Reward->FindFirst<RewardCoins>()->Count));
    const Engine::SceneObject* tool = Engine::Scene::Find("ShopSlotPack1/Slots/Slots1/Rewards")->GetChild(1);
    EXPECT_EQ(tool->Need<Engine::Text>("Text")->GetText(), pack.Reward->FindFirst<RewardBooster>()->GetIconText());
    EXPECT_EQ(Text("ShopSlotPack1/BtnBuy/Image/Text"), pack.Price->GetBtnText());
    EXPECT_EQ(Text("CoinsPanel_TopLeft/Image/TmpCount"), number(100000));
    EXPECT_FALSE(Engine::Scene::Find("ShopSlotPack3")) << "the first page holds a choice";

    view->SetOffset({0, 5000});
    Pass(2);
    Tap("ShopSlotLineLives/BtnBuy");
    EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseSuccessfulPopup");
    EXPECT_LT(Coins(), 100000);
    EXPECT_EQ(Text("CoinsPanel_TopLeft/Image/TmpCount"), number(Coins()));
    EXPECT_EQ(Engine::PointerTarget::At(At("CoinsPanel_TopLeft")), Engine::Scene::Find("CoinsPanel_TopLeft"))
        << "what is left shows beside what was bought";
    PurchasePopupController::Close();
    Pass(2);

    Tap("ShopSlotLineMore/BtnMore");
    EXPECT_TRUE(Engine::Scene::Find("ShopSlotPack3"));
    Tap("ShopPopup/BtnClose");
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(OpenShopTests, ADragOnABuyButtonScrolls) {
    const Engine::Vec2 at = At("ShopSlotPack1/BtnBuy");
    Touch(Engine::TouchPhase::Began, at);
    for (float y = 20; y <= 200; y += 20) Touch(Engine::TouchPhase::Moved, at + Engine::Vec2(0, y));
    EXPECT_GT(view->GetOffset().y, 100);
    for (float y = 200; y >= 0; y -= 20) Touch(Engine::TouchPhase::Moved, at + Engine::Vec2(0, y));
    Touch(Engine::TouchPhase::Ended, at);
    Pass(2);
    EXPECT_TRUE(outcomes.empty()) << "nothing was bought";
    Tap("ShopSlotPack1/BtnBuy");
    EXPECT_EQ(outcomes, std::vector{true});
}

TEST_F(ShopTests, AnOfferMakesRoomForItsRewards) {
    Engine::SceneObject* slots = Engine::Templates::Instantiate("ShopSlotPack1")->Need("Slots");
    Engine::SceneObject* row = slots->Need("Slots1/Rewards");
    while (row->GetChildCount() > 2) row->GetChild(2)->Destroy();
    const RewardGems gems;
    EXPECT_EQ(RewardRows::Fill(slots, {5, &gems}).size(), 5u);
    EXPECT_EQ(row->GetChildCount(), 4) << "the fifth stands in the second row";
}

TEST_F(ShopTests, AllThatWasBoughtFitsItsPopup) {
    Reward reward;
    for (int i = 0; i < 9; i++) reward.Items.push_back(std::make_unique<RewardGems>());
    PurchasePopupController::Open(true, {}, &reward);
    Pass(2);
    Engine::SceneObject* slots = Engine::Scene::Find("Slots");
    int shown = 0;
    for (const char* row : {"Slots1/Rewards", "Slots2/Rewards"})
        for (Engine::SceneObject* item : slots->Need(row)->GetChildren()) {
            if (!item->IsActive()) continue;
            shown++;
            for (float side : {-.5f, .5f}) {
                const Engine::Vec2 edge = item->GetTransform().TransformPoint({side * item->GetRect()->GetWidth(), 0});
                EXPECT_LE(
                    std::abs(slots->GetTransform().InverseTransformPoint(edge).x), slots->GetRect()->GetWidth() / 2);
            }
        }
    EXPECT_EQ(shown, 9);
}

TEST(ShopContentRow, OffersFillTheFirstRowWithRoom) {
    using enum ShopSlotUIType;
    auto arrange = [](const std::vector<ShopSlotUIType>& types) {
        std::vector<std::vector<int>> rows;
        for (const ShopContentRow& row : ShopContentRow::Arrange(types)) rows.push_back(row.Slots);
        return rows;
    };
    using Rows = std::vector<std::vector<int>>;
    EXPECT_EQ(arrange({Line, Cube, Line, Line}), (Rows{{0, 2}, {1}, {3}}));
    EXPECT_EQ(arrange({Cube, Pack}), (Rows{{0, 1}}));
    EXPECT_EQ(arrange({Pack, Cube, Cube, Cube, More}), (Rows{{0}, {1, 2}, {3}, {4}}));
}

/// What ships: every offer can be bought, and is shown with texts and pictures that exist.
TEST_F(ShopTests, ShippedOffers) {
    auto read = [](const char* file) { return Files::ReadShipped(std::string("settings/") + file + ".json").value(); };
    Game::Purchases->ReadSettings(read("purchases_settings"));
    ShopSettings shop;
    shop.ReadSlots(read("shop_settings"));
    shop.ReadUI(read("shop_ui_settings"));
    for (const PurchaseSettings& purchase : Game::Purchases->Settings.GetAll())
        if (purchase.Category != "Sales") EXPECT_TRUE(shop.FindSlotByPurchaseName(purchase.Name)) << purchase.Name;
    TextsManager languages[2];
    languages[0].Read(Files::ReadShipped("texts/shop_popup_texts.json").value());
    languages[1].Read(Files::ReadShipped("localizations_en_texts/shop_popup_texts.json").value());
    for (const ShopSlotSettings* slot : shop.GetEnabled()) {
        const ShopSlotUISettings* ui = shop.FindUI(slot->Id, ShopSlotUIPage::Simple);
        ASSERT_TRUE(ui) << slot->Name;
        EXPECT_TRUE(Engine::Templates::Find(ui->Prefab)) << ui->Prefab;
        for (const std::string& text : {ui->Header, ui->Label})
            for (const TextsManager& texts : languages) EXPECT_TRUE(text.empty() || texts.Has(text)) << text;
    }
    EXPECT_TRUE(errors.empty());
}

}  // namespace
