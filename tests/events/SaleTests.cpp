/*
 * Drives a sale of offers that open one after another, from the purchase itself to the popup, the
 * icon and the reports. Some tests buy straight through the event, others press the buttons in the
 * popup, and both ways end in the same purse and states. Offers are addressed by their number from
 * 1, also after earlier ones have gone. The sale lasts ten seconds unless something holds it, so
 * the sum of all waiting in a test matters. The pointer to the sale has to be found again after
 * each restart or new start.
 */
#include "analytics/Told.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Camera.h"
#include "engine/Input.h"
#include "engine/ScrollList.h"
#include "engine/Text.h"
#include "events/EventsFixture.h"
#include "events/sale/SaleRainbowPass.h"
#include "events/sale/SaleRainbowPassPopup.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/icons/IconsPanel.h"
#include "interface/popups/PurchasePopup.h"
#include "store/PurchasesManagerMobile.h"
#include "store/ShopPopupController.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"

using namespace Games;

/// A sale of three offers: 5 gems for nothing, 10 for 40 coins, twice if you like, and 100 for money.
class SaleTest : public EventsFixture {
protected:
    // Owned by the storage of events. It is no longer valid when the sale has ended, until Find or
    // Start has set it anew.
    SaleRainbowPass* sale = nullptr;

    void SetUp() override {
        EventsFixture::SetUp();
        // Comes before the sale starts, as the report of that start is expected by
        // OffersArePaidAndCounted.
        Game::Statistics->OnGameStart();
        // Enough for the second offer twice: 100 - 2 x 40 = 20, which is too little for a third
        // time.
        Game::Coins->SetCount(100);
        ReadSettings(R"({"EventType":"RainbowPass","EventId":1,"Slots":[
            {"SlotId":1,"CountForPurchase":1,"Price":{"Type":"Free"},"Reward":{"Items":[{"Type":"Gems","Count":5}]}},
            {"SlotId":2,"CountForPurchase":2,"Price":{"Type":"Coins","Count":40},"Reward":{"Items":[{"Type":"Gems","Count":10}]}},
            {"SlotId":3,"CountForPurchase":1,"Price":{"Type":"Cash","Name":"pass"},"Reward":{"Items":[{"Type":"Gems","Count":100}]}}]})");
        ReadStarter("RainbowPass.1", 10);
        Start();
    }
    // The network is a setting of the whole app, not of the game. A test that switches it off
    // would leave it off for the ones that follow.
    void TearDown() override {
        Engine::App::SetNetwork(Engine::App::Network::Local);
        EventsFixture::TearDown();
    }
    void Find() {
        sale = events->Storage.FindFirst<SaleRainbowPass>();
        // A failed ASSERT leaves only this function, so the caller goes on with a null pointer.
        ASSERT_TRUE(sale);
    }
    void Start() {
        events->Starters.StartByStartGame();
        Find();
    }
    // Goes past the popup and its buttons. The purchase is a task that nobody waits for, so
    // whatever it does later needs frames to run.
    void Buy(int slot) { sale->BuySlot(sale->Settings.Slots[std::size_t(slot - 1)]).Forget(); }
    static int Gems() { return Game::Gems->Count(); }
    /// In the open popup; none when it was taken.
    static Engine::SceneObject* Offer(int number) {
        // Gives null both when the popup isn't open and when the offer has left it. Cells count
        // from 0 and keep their number when an earlier one goes, so Offer(2) stays the second
        // offer.
        const Engine::SceneObject* popup = Engine::Scene::Find("SaleRainbowPassPopup");
        return popup ? popup->GetBelow<Engine::ScrollList>()->FindCell(number - 1) : nullptr;
    }
    /// The buttons of one that can be pressed: never two, and none where it waits for another.
    static int Buttons(int number) {
        // Tells an offer that isn't there from one that is there but can't be pressed, which gives
        // 0.
        if (!Offer(number)) return -1;
        int open = 0;
        for (const char* name : {"BtnBuy", "BtnAds"}) {
            auto* button = Offer(number)->Need<YarButton>(name);
            // Adds 1 for a button that is both visible and enabled.
            open += button->GetObject().IsActive() && button->IsEnabled();
        }
        return open;
    }
    /// The popup as who has bought those sees it.
    void OpenAfter(std::initializer_list<int> bought) {
        for (int number : bought) Buy(number);
        sale->OpenPopup();
        Pass(2);
    }
    // Waits long enough for the effects of a purchase to end, then checks that touches are free
    // again. Tests that look at the middle of the effect click the button themselves.
    void Press(int number, const char* button = "BtnBuy") {
        ASSERT_TRUE(Offer(number)) << number;
        Offer(number)->Need<YarButton>(button)->Click();
        Pass(4);
        EXPECT_FALSE(Game::Mouse->Locked());
    }
};

// Buys without any interface and compares purse, reports and progress. The reports keep each
// purchase apart, even two of the same offer.
TEST_F(SaleTest, OffersArePaidAndCounted) {
    Frame();
    EXPECT_EQ(Told::Services("DevToDev CustomEvent Sale", {"SaleName", "Status"}), "RainbowPass Start");
    Buy(1);
    Buy(2);
    Buy(2);
    EXPECT_EQ(Told::Services("DevToDev CustomEvent CustomPurchase", {"Name", "Count", "Sale"}),
        "Gems 5 RainbowPass, Gems 10 RainbowPass, Gems 10 RainbowPass");
    EXPECT_EQ(Told::Server("GetGems", {"type", "gems_count"}), "Sale 5, Sale 10, Sale 10");
    EXPECT_EQ(Gems(), 25);
    EXPECT_EQ(Game::Coins->Count(), 20);
    Buy(2);  // too dear
    EXPECT_EQ(Gems(), 25);
    EXPECT_EQ(sale->States.Status, YarEventStatus::None);
    // Counts single purchases, not offers: 1 + 2 of 1 + 2 + 1 are made, so 3 / 4.
    EXPECT_FLOAT_EQ(sale->GetProgress(), .75f);

    Restart();
    Find();
    EXPECT_EQ(sale->States.GetPurchasedCount(2), 2);
}

// Money may arrive when the sale is already over. The reward must still be given, and the next run
// must not start with that purchase counted.
TEST_F(SaleTest, WhatWasPaidArrivesAlsoAfterTheEnd) {
    InitInterface();
    // Set to something other than 0, so that the check in the next run can see it being reset.
    sale->States.PopupDisplayTime = Game::ServerTime->Now();
    {
        // As long as this lives, the sale can't end, though 12 seconds outlast its ten. The braces
        // end the hold, and the sale goes a moment later.
        const SaleRainbowPass::Hold payment(*sale);
        Pass(12);
        EXPECT_TRUE(events->Access.IsActive(YarEventType::RainbowPass)) << "somebody pays";
    }
    Pass(.1f);
    EXPECT_FALSE(events->Access.IsActive(YarEventType::RainbowPass));
    Game::Purchases->ReadSettings(R"({"List": [{"Name": "coins"}, {"Name": "pass"}]})");
    for (const char* paid : {"coins", "pass"}) Game::Purchases->TryAddLostPurchase({.Name = paid});
    // True because the pass finds its offer. The coins belong to no offer and stay, so a second
    // try finds nothing to accept.
    EXPECT_TRUE(Game::Purchases->TryAcceptLostPurchases());
    EXPECT_FALSE(Game::Purchases->TryAcceptLostPurchases()) << "nobody sells the coins";
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(events->States.GetStates()["events"]["1.1"]["status"].Int(), 2);

    Start();
    EXPECT_EQ(sale->States.PopupDisplayTime, 0) << "the next one is announced, too";
    // The purchase that came late counts for the total over all runs but not for the new one,
    // where the pass can be bought again.
    EXPECT_EQ(sale->States.GetPurchasedCount(3), 0);
    EXPECT_EQ(sale->States.Slots[3].PurchasedTotalCount, 1);
}

// Three purchases leave one open, so the sale goes on. The last comes as a lost purchase, which
// has to count like any other.
TEST_F(SaleTest, ItEndsWhenAllIsBought) {
    Buy(1);
    Buy(2);
    Buy(2);
    Pass(.1f);
    EXPECT_FALSE(events->Storage.Empty());
    PurchaseSettings pass;
    pass.Name = "pass";
    // Given directly to the events, so no store is needed for the offer that costs money.
    events->Logic.TryAcceptLostPurchase(pass);
    Pass(.1f);
    EXPECT_TRUE(events->Storage.Empty());
    std::int64_t ago = -1;
    // The end is counted from the moment all was bought, not from when the sale's time would have
    // run out.
    EXPECT_TRUE(events->Access.GetDelayBetweenEnd({YarEventType::RainbowPass, 1}, ago));
    EXPECT_LE(ago, 1) << "the wait for the next one begins now";
}

// Only the first offer can be pressed at the beginning. Taking it removes the padlock from the
// second and frees its button.
TEST_F(SaleTest, EachOfferOpensTheNext) {
    InitInterface();
    Game::Texts->Read(R"({"List": [{"Id": "SaleRainbowPassPopup_Title", "Text": "Rain of gifts"},
        {"Id": "SaleRainbowPassPopup_Desc", "Text": "Each opens the next"}]})");
    EXPECT_TRUE(events->Popups.TryOpenPopup());
    EXPECT_FALSE(events->Popups.TryOpenPopup()) << "by itself it comes once";
    Pass(2);
    const Engine::SceneObject* popup = Engine::Scene::Find("SaleRainbowPassPopup");
    EXPECT_EQ(popup->FindDeep("Title")->Need<Engine::Text>()->GetText(), "Rain of gifts");
    EXPECT_EQ(popup->FindDeep("Desc")->Need<Engine::Text>()->GetText(), "Each opens the next");
    EXPECT_EQ(Offer(1)->Need("Rewards")->GetChild(0)->Need<Engine::Text>("Text")->GetText(), "×5");
    EXPECT_FALSE(Offer(1)->Need("Padlock")->IsActive());
    EXPECT_TRUE(Offer(2)->Need("Padlock")->IsActive());
    EXPECT_EQ(Buttons(1), 1);
    EXPECT_EQ(Buttons(2), 0);
    // A click on an offer that still waits must give nothing.
    Offer(2)->Need<YarButton>("BtnBuy")->Click();
    EXPECT_EQ(Gems(), 0);
    // Switched off to show that a free offer doesn't ask for it.
    // WhoCantPayForAnOfferLosesNothingAndMayStillBuyIt has the opposite case, where an offer for
    // coins does.
    Engine::App::SetNetwork(Engine::App::Network::None);
    Press(1);
    EXPECT_EQ(Gems(), 5) << "a gift needs no network";
    EXPECT_FALSE(Offer(2)->Need("Padlock")->IsActive());
    EXPECT_EQ(Buttons(2), 1);
}

// The popup is closed and opened again through the icon, so it is built from the saved purchases
// and not from what it showed before.
TEST_F(SaleTest, ItsIconShowsTheOffersThatAreLeft) {
    InitInterface();
    sale->OpenPopup();
    Pass(2);
    Press(1);
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    IconsPanel icons("IconsTopRightPanel", IconLocation::Right);
    icons.Show(0);
    Pass(.3f);
    icons.SceneObject()->GetChild(0)->Get<YarButton>()->Click();
    Pass(1);
    EXPECT_FALSE(Offer(1)) << "it was taken";
    int offers = 0;
    // Looks well beyond the three offers, so a cell too many would be noticed as well.
    for (int number = 1; number < 10; number++) offers += Offer(number) != nullptr;
    EXPECT_EQ(offers, 2);
    EXPECT_EQ(Buttons(2), 1);
}

// Two ways to fail, without network and without enough coins. Neither may take coins or leave the
// offer locked.
TEST_F(SaleTest, WhoCantPayForAnOfferLosesNothingAndMayStillBuyIt) {
    InitInterface();
    // The waiting below adds up to 13 seconds, more than the sale lasts.
    const SaleRainbowPass::Hold holds(*sale);  // it would end meanwhile
    OpenAfter({1});
    Engine::App::SetNetwork(Engine::App::Network::None);
    Press(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "LostConnectionPopup");
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    Engine::App::SetNetwork(Engine::App::Network::Local);
    EXPECT_EQ(Game::Coins->Count(), 100);
    // One coin short of the price of 40.
    Game::Coins->SetCount(39);
    Press(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "ShopPopup") << "here are more coins";
    ShopPopupController::Instance().Close();
    Pass(2);
    EXPECT_EQ(Gems(), 5);
    EXPECT_EQ(Buttons(2), 1);
}

// Clicks twice with no frame between, so the second click comes while the first purchase is under
// way. Only one may be paid: 100 - 40 = 60 coins, and 5 + 10 gems.
TEST_F(SaleTest, AHastyThumbPaysOnce) {
    InitInterface();
    OpenAfter({1});
    Offer(2)->Need<YarButton>("BtnBuy")->Click();
    Press(2);
    EXPECT_EQ(Game::Coins->Count(), 60);
    EXPECT_EQ(Gems(), 15);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseSuccessfulPopup");
    // The offer is still in the list behind the window that thanks for the purchase. It goes once
    // that window is closed, after a single purchase, although it could be bought twice.
    EXPECT_EQ(Buttons(2), 1) << "it leaves when the player can see it";
    PurchasePopupController::Close();
    Pass(4);
    EXPECT_FALSE(Offer(2));
}

// Buys the third offer through a local store that answers as it is told: first the payment is
// cancelled, then it is made.
TEST_F(SaleTest, WhoCancelsAPaymentMayStillPay) {
    InitInterface();
    Game::Purchases->ReadSettings(R"({"AppId": "app", "ValidationKey": "key", "List": [{"Name": "pass"}]})");
    Game::Purchases->Init();
    OpenAfter({1, 2});
    // The cast holds because the purchases in these tests are of the mobile kind, whose billing is
    // the local one.
    LocalBilling& store = static_cast<PurchasesManagerMobile*>(Game::Purchases)->Billing;
    store.SetAnswer(LocalBilling::Answer::Cancelled);
    Press(3);
    // Still the 5 + 10 of the first two offers. The paid try adds 100 and makes 115.
    EXPECT_EQ(Gems(), 15);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseCancelledPopup");
    PurchasePopupController::Close();
    Pass(4);
    EXPECT_EQ(Buttons(3), 1);
    store.SetAnswer(LocalBilling::Answer::Paid);
    Press(3);
    EXPECT_EQ(Gems(), 115);
    EXPECT_EQ(Buttons(3), 1) << "it leaves when the player can see it";
    PurchasePopupController::Close();
    Pass(4);
    EXPECT_FALSE(Game::Mouse->Locked());
}

// Measures the popup before and after an offer goes, and looks at the effects in between.
TEST_F(SaleTest, ABoughtOfferShowsWhatItGaveAndMakesRoom) {
    InitInterface();
    Game::Sounds->SetEnabled(true);
    sale->OpenPopup();
    Pass(2);
    // A reference into the open popup, so it follows the change of size but needs the popup to
    // stay open.
    const Engine::RectTransform& frame = *Engine::Scene::Find("SaleRainbowPassPopup")->FindDeep("Bg")->GetRect();
    // The lower edge in world units, so that rectangles with different parents can be compared.
    auto bottom = [](const Engine::RectTransform& rect) { return rect.TransformPoint({0, rect.GetRect().y}).y; };
    EXPECT_LT(bottom(*Offer(3)->GetRect()) - bottom(frame), 1) << "it ends below the last one";
    EXPECT_LT(std::abs(frame.TransformPoint(frame.GetRect().Center()).y), 1) << "in the screen's middle";
    // Taken before the purchase, to compare with when the offer has gone.
    const float all = frame.GetHeight(), second = Offer(2)->GetTransform().GetPosition().y;
    Offer(1)->Need<YarButton>("BtnBuy")->Click();
    // Runs until the reward appears, at most 120 frames or two seconds. Stopping on that very
    // frame matters, as after a fixed wait the effects might be over.
    for (int i = 0; i < 120 && !Engine::Scene::Find("RewardTileIcon"); i++) Frame();
    ASSERT_TRUE(Engine::Scene::Find("RewardTileIcon")) << "its gems pop out";
    EXPECT_TRUE(Engine::Scene::Find("confetti"));
    EXPECT_TRUE(Heard("pick_loot_sound"));
    EXPECT_FALSE(Offer(1)->Need("Rewards")->IsActive()) << "they aren't there twice";
    EXPECT_EQ(Buttons(1), 0);
    Pass(4);
    EXPECT_FALSE(Offer(1));
    EXPECT_TRUE(Heard(SaleRainbowPassSlot::UnlockSound));
    EXPECT_LT(frame.GetHeight(), all) << "no empty place is left";
    EXPECT_NE(Offer(2)->GetTransform().GetPosition().y, second);
}

// The restart comes before the popup had time to open. It must not appear afterwards, and having
// been announced is remembered in the save.
TEST_F(SaleTest, ItIsAnnouncedOnceAndThenCountsDownAtTheScreensEdge) {
    InitInterface();
    EXPECT_TRUE(events->Popups.TryOpenPopup());
    Restart();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "a popup that still comes goes with its event";
    EXPECT_FALSE(events->Popups.TryOpenPopup());
    IconsPanel icons("IconsTopRightPanel", IconLocation::Right);
    icons.Show(0);
    Pass(1);
    const Engine::SceneObject* timer = icons.SceneObject()->FindDeep("Timer");
    ASSERT_TRUE(timer);
    // Two seconds have passed in all, so 8 of the 10 are left. The restart didn't give the sale
    // its time back.
    EXPECT_NEAR(std::stoi(timer->Need<Engine::Text>("Text")->GetText()), 8, 1);
    // After its time the icon isn't just hidden but slides out: it has to stand beyond the right
    // edge of the view.
    Pass(10);
    EXPECT_GT(icons.SceneObject()->GetChild(0)->GetTransform().GetPosition().x, Engine::Camera::GetView().Right())
        << "its time is over";
}

// Runs a second sale whose two offers cost a video. Their button is disabled until one is loaded,
// and again when it is taken back.
TEST_F(SaleTest, AnOfferForAVideoWaitsUntilThereIsOne) {
    InitInterface();
    ReadSettings(R"({"EventType":"RainbowPass","EventId":2,"Slots":[
        {"SlotId":1,"CountForPurchase":1,"Price":{"Type":"Ads"},"Reward":{"Items":[{"Type":"Gems","Count":5}]}},
        {"SlotId":2,"CountForPurchase":1,"Price":{"Type":"Ads"},"Reward":{"Items":[{"Type":"Gems","Count":7}]}}]})");
    ReadStarter("RainbowPass.2", 100);
    events->Starters.StartByStartGame();
    // Searched by type and id, because FindFirst could give the sale from SetUp.
    static_cast<SaleRainbowPass*>(events->Storage.Find({YarEventType::RainbowPass, 2}))->OpenPopup();
    Pass(2);
    auto waits = [](int offer) { return Offer(offer)->Need<YarButton>("BtnAds")->IsDisabled(); };
    EXPECT_TRUE(waits(1));
    Game::VideoAdvertise->Init();
    Pass(1);
    EXPECT_FALSE(waits(1));
    // No frame runs before the next check, so the button has to follow at once.
    Game::VideoAdvertise->AdLayer.SetFilled(false);
    EXPECT_TRUE(waits(1)) << "it was taken back";
    Game::VideoAdvertise->AdLayer.SetFilled(true);
    Game::VideoAdvertise->AdLayer.LoadAd({});
    Pass(1);
    EXPECT_FALSE(waits(1));
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    Press(1, "BtnAds");
    EXPECT_EQ(Gems(), 5);

    // From here neither a video nor the network is there, and the second offer must still be
    // given: 5 + 7 = 12 gems.
    Game::VideoAdvertise->SetStatus(VideoAdvertiseStatus::Purchased);
    Engine::App::SetNetwork(Engine::App::Network::None);
    Game::VideoAdvertise->AdLayer.SetFilled(false);
    EXPECT_FALSE(waits(2)) << "who has bought them off needs none";
    Press(2, "BtnAds");
    EXPECT_EQ(Gems(), 12);
}

// The finger goes down, the news about videos arrives, and the finger goes up. If the news rebuilt
// or reset the button, the tap would be lost and no gems would come.
TEST_F(SaleTest, AVideoThatLoadsTakesNoFingerFromAnOffer) {
    InitInterface();
    sale->OpenPopup();
    Pass(2);
    const Engine::Ref<Engine::SceneObject> buy = Offer(1)->Need("BtnBuy");
    // Touches are given in screen points, so the button's place has to be converted from world
    // units.
    const Engine::Vec2 place = Engine::Camera::WorldToScreen(buy->GetTransform().GetPosition().XY());
    Engine::Input::Push({0, Engine::TouchPhase::Began, place});
    Frame();
    Game::VideoAdvertise->Impl.OnChangeAvailableListeners(true);
    Engine::Input::Push({0, Engine::TouchPhase::Ended, place});
    Frame();
    EXPECT_EQ(Gems(), 5);
}

// Before the store is ready the price comes from the settings, as "$4". When the store's own price
// arrives, the same text has to change while the popup is open.
TEST_F(SaleTest, AStoreThatOpensLateStillTellsItsPrices) {
    InitInterface();
    Game::Purchases->ReadSettings(R"({"List": [{"Name": "pass", "Price": 4}]})");
    sale->OpenPopup();
    Pass(2);
    auto* price = Offer(3)->Need<Engine::Text>("BtnBuy/Image/Text");
    EXPECT_EQ(price->GetText(), "$4");
    Game::Purchases->Init();
    static_cast<PurchasesManagerMobile*>(Game::Purchases)->Billing.SetPrice(349, "RUB", "349 ₽");
    Pass(1);
    EXPECT_EQ(price->GetText(), "349 ₽");
}

// Stops the effect of a purchase halfway in two ways: first the events are cleared, then the whole
// game.
TEST_F(SaleTest, TheSaleOrTheGameMayEndWhileABoughtOfferLeaves) {
    InitInterface();
    sale->OpenPopup();
    Pass(2);
    Offer(1)->Need<YarButton>("BtnBuy")->Click();
    // The gems are in the purse right after the click, so nothing that breaks off the effect can
    // lose them.
    EXPECT_EQ(Gems(), 5);
    Pass(1);
    EXPECT_TRUE(Game::Mouse->Locked());
    // The effect that locked the touches is left without its sale and must still unlock them.
    events->Clear();  // another save is loaded
    Pass(2);
    EXPECT_FALSE(Game::Mouse->Locked());

    Start();
    sale->OpenPopup();
    Pass(2);
    Offer(1)->Need<YarButton>("BtnBuy")->Click();
    Pass(1);
    // Nothing is expected after this. The test passes if the clearing and the fixture's own end
    // get through with the effect still running.
    Game::Clear();
}
