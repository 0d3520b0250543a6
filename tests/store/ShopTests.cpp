/*
 * Checks the shop as the player meets it: which offers appear, when it opens, what its popups say,
 * how its rows are laid out and what a press or a drag does. The first tests run on the fixture's
 * four slots, or on a few of their own, and work through BuySlot() or the popups' buttons. The
 * later ones make the same start, then load the shipped settings and touch the open shop at points
 * on the screen. Popups and payments take time, so results are looked at after Pass() has let them
 * run.
 */
#include "analytics/StatisticsManager.h"
#include "analytics/Told.h"
#include "core/LocalizationNumbers.h"
#include "core/TextsManager.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Input.h"
#include "engine/ScrollView.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "interface/buttons/YarButton.h"
#include "interface/icons/RewardRows.h"
#include "interface/popups/PurchasePopup.h"
#include "popups/BuyItemPopup.h"
#include "popups/BuyLivesPopup.h"
#include "store/CurrencyPanel.h"
#include "store/ShopFixture.h"
#include "store/ShopPopupController.h"
#include "store/VideoAdvertiseManager.h"
#include "store/shop/ShopContentRow.h"
#include "wealth/BoostersManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;
using Engine::Files;

class ShopTest : public ShopFixture {
protected:
    // Keeps the shipped tools but puts a cash price on each, so that buying one goes through the
    // store. The purchase name isn't checked here, and one test passes a name that isn't sold.
    // Each tool needs a Buying entry, as it is dereferenced.
    static void SellToolsFor(std::string_view purchase) {
        const auto shipped = Engine::Json::Parse(*Files::ReadShipped("settings/boosters_settings.json"));
        auto tools = Engine::Json::Array();
        for (Engine::Json tool : shipped["List"].Items()) {
            tool.Find("Buying")->Set("Price", Engine::Json::Object().Set("Type", "Cash").Set("Name", purchase));
            tools.Add(std::move(tool));
        }
        Game::Boosters->Settings.Read(Engine::Json::Object().Set("List", std::move(tools)).Dump());
    }
};

TEST_F(ShopTest, AnOfferAndItsLookMayWaitForLaterLevels) {
    Game::Shop->Settings = {};
    Game::Shop->ReadSettings(R"({"List": [{"Id": 5, "Access": {"Type": "LevelsCompleted", "Min": "3"},
        "Price": {"Type": "Free"}, "Reward": {"Items": [{"Type": "Coins", "Count": 9}]}}]})");
    // After level 3 both looks fit and the one listed first wins, so Plain is used until its Max
    // of 4 is passed; at 5 only Rich is left. After level 2 the offer's own Min of 3 keeps it out,
    // whatever its looks allow.
    Game::Shop->ReadUISettings(R"({"List": [
        {"SlotIds": [5], "SlotType": "Line", "Pages": ["Simple"], "Prefab": "Plain", "Access": {"Type": "LevelsCompleted", "Max": "4"}},
        {"SlotIds": [5], "SlotType": "Line", "Pages": ["Simple"], "Prefab": "Rich"}]})");
    for (auto [completed, look] : {std::pair(2, "none"), {3, "Plain"}, {5, "Rich"}}) {
        Game::Levels->SetNumCompleted(completed);
        const auto offers = ShopPopupController::CreateSlots(ShopSlotUIPage::Simple);
        EXPECT_EQ(offers.empty() ? "none" : offers[0].Prefab, look) << "after level " << completed;
    }
}

TEST_F(ShopTest, OneOfferAtATimeIsPaidFor) {
    Game::VideoAdvertise->Init();
    Pass(.3f);
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    Game::Coins->SetCount(60);
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(video));
    // Pressed while the video still runs, this one is ignored altogether: no coins are taken and
    // no outcome is told, which is why four presses leave three outcomes.
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(forCoins));
    EXPECT_EQ(Coins(), 60);
    Pass(.3f);
    EXPECT_EQ(Coins(), 67);
    // 67 - 50 + 1 = 18, which is too little for the second press, so that one fails.
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(forCoins));
    Game::Shop->BuySlot(*Game::Shop->Settings.Get(forCoins));
    EXPECT_EQ(Coins(), 18);
    EXPECT_EQ(outcomes, (std::vector{true, true, false}));
}

TEST_F(ShopTest, ThePlayerLearnsWhyNothingWasBought) {
    Game::Texts->Read(Files::ReadShipped("texts/purchase_cancelled_popup_texts.json").value());
    ShopPopupController::Instance().Open();
    Pass(2);
    // 22 seconds outlast the wait for a silent store, so one helper serves all the answers. The
    // popup is closed at the end, or the next search could find the old one.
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

TEST_F(ShopTest, TheShopOpensOnlyWhenItCanSell) {
    // Gives a name only when exactly one popup is open, so a second one fails the comparison too.
    auto open = [] { return Game::Popups->CountOpened() == 1 ? Game::Popups->LastOpenedName() : ""; };
    int closed = 0;
    auto& shop = ShopPopupController::Instance();
    shop.Open([&closed] { closed++; });
    Pass(1);
    EXPECT_EQ(open(), "ShopPopup");
    shop.Close();
    Pass(1);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);

    Engine::App::SetNetwork(Engine::App::Network::None);
    // The callback is owed even when the shop can't open: it comes once the popup shown instead is
    // closed.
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
    // Set before Init(), so that the store fails to open. Later only the answer is changed and
    // Init() isn't called again: Open() itself has to bring the store up.
    Billing().SetAnswer(Answer::Closed);
    Game::Purchases->Init();
    Pass(1);
    shop.Open();
    Pass(2);
    EXPECT_EQ(open(), "LostConnectionPopup");
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    Billing().SetAnswer(Answer::Paid);
    shop.Open();
    Pass(2);
    EXPECT_EQ(open(), "ShopPopup");
}

TEST_F(ShopTest, NothingDisturbsAPlayerWhoPays) {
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
    // With full lives the popup has no more reason to stay, but it must wait for the payment under
    // way. The five bought lives then come on top of the full five, past MaxCount, which makes 10.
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
    // Opens the shop above the lives popup. When the lives fill up, the popup below goes without
    // locking the input, and of the two only the shop is left.
    Engine::Scene::Find("CoinsPanel_TopLeft")->Get<InteractiveObject>()->Click();
    Pass(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "ShopPopup");
    Game::Lives->SetCount(5);
    EXPECT_FALSE(Game::Mouse->Locked()) << "it goes unseen, while somebody looks through the shop";
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(ShopTest, ToolsFromABasketAreNotAskedForAgain) {
    Game::Shop->ReadSettings(R"({"List": [
        {"Id": 5, "Price": {"Type": "Free"}, "Reward": {"Items": [{"Type": "Booster", "Id": "Rake", "Count": 3}]}},
        {"Id": 6, "Price": {"Type": "Free"}, "Reward": {"Items": [
            {"Type": "Coins", "Count": 9}, {"Type": "Booster", "Id": "Glove", "Count": 3}]}}]})");
    SellToolsFor("large");
    BuyBoosterPopup::Open(BoosterId::Glove);
    Pass(1);
    // Slots 5 and 6 stand beside the fixture's own, so small can still be bought. The popup asks
    // for gloves: coins or rakes leave it open, and only slot 6, which holds gloves, closes it.
    for (auto [slot, asks] : {std::pair(small, 1), {5, 1}, {6, 0}}) {
        Buy(slot);
        EXPECT_EQ(Game::Popups->CountOpened(), asks) << slot;
    }
}

TEST_F(ShopTest, AfterAPaymentThatCannotBeginThePlayerGoesOn) {
    SellToolsFor("nobody sells it");
    BuyBoosterPopup::Open(BoosterId::Glove);
    Pass(1);
    // The click throws as the name isn't among the purchases. The popup must not be left waiting
    // for a payment, or the tap beside it couldn't close it.
    EXPECT_ANY_THROW(Engine::Scene::Find("BtnBuy")->Get<YarButton>()->Click());
    Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);

    Game::Shop->ReadSettings(R"({"List": [{"Id": 5, "Reward": {"Items": [{"Type": "Coins", "Count": 9}]},
        "Price": {"Type": "Cash", "Name": "nobody sells it"}}]})");
    // BuySlot() throws before Buy() gets to Pass(). If the shop still took this purchase for an
    // open one, the next press would be ignored and the 100 coins wouldn't come.
    EXPECT_ANY_THROW(Buy(5));
    Buy(small);
    EXPECT_EQ(Coins(), 100);
}

TEST_F(ShopTest, CoinsThatOnlyShowKeepATapFromTheDarkBelow) {
    CoinsPanel panel("CoinsPanel_TopLeft", false);
    panel.SetParent(Game::Interfaces->Panels());
    panel.Show(0);
    Frame();
    const Engine::Vec2 at = panel.SceneObject()->GetTransform().GetPosition().XY();
    // A panel that can't be pressed must still catch the tap. This is checked before the second
    // panel is made, which could catch it instead.
    EXPECT_EQ(Engine::PointerTarget::At(Engine::Camera::WorldToScreen(at)), panel.SceneObject());
    EXPECT_FALSE(panel.SceneObject()->Find("Image/Plus")->IsActive()) << "nothing invites to press them";
    CoinsPanel door("CoinsPanel_TopLeft", true);
    door.SetParent(Game::Interfaces->Panels());
    door.Show(0);
    EXPECT_TRUE(door.SceneObject()->Find("Image/Plus")->IsActive()) << "here is more of them";
    door.Hide(.2f);
    Pass(1);
    EXPECT_FALSE(door.SceneObject()->IsActive());
}

TEST_F(ShopTest, AnOfferMakesRoomForItsRewards) {
    Engine::SceneObject* slots = Engine::Templates::Instantiate("ShopSlotPack1")->Need("Slots");
    // The row is cut down to two places. The loop relies on Destroy() taking a child out at once;
    // otherwise the count would never fall.
    Engine::SceneObject* row = slots->Need("Slots1/Rewards");
    while (row->GetChildCount() > 2) row->GetChild(2)->Destroy();
    const RewardGems gems;
    // Five rewards need more places than the two left, so Fill() has to add some: four in the
    // first row and the fifth below. One gems object serves for all five, as only pointers to it
    // are passed.
    EXPECT_EQ(RewardRows::Fill(slots, {5, &gems}).size(), 5u);
    EXPECT_EQ(row->GetChildCount(), 4) << "the fifth stands in the second row";
}

TEST_F(ShopTest, AllThatWasBoughtFitsItsPopup) {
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
                // Takes each side of the item, half its width from the middle, into world space
                // and then into that of Slots, so that scaling in between is counted. If Slots
                // were 600 wide, both sides would have to lie within 300 of its middle.
                const Engine::Vec2 edge = item->GetTransform().TransformPoint({side * item->GetRect()->GetWidth(), 0});
                EXPECT_LE(
                    std::abs(slots->GetTransform().InverseTransformPoint(edge).x), slots->GetRect()->GetWidth() / 2);
            }
        }
    EXPECT_EQ(shown, 9);
}

TEST(ShopRows, OffersFillTheFirstRowWithRoom) {
    using enum ShopSlotUIType;
    auto arrange = [](const std::vector<ShopSlotUIType>& types) {
        std::vector<std::vector<int>> rows;
        for (const ShopContentRow& row : ShopContentRow::Arrange(types)) rows.push_back(row.Slots);
        return rows;
    };
    using Rows = std::vector<std::vector<int>>;
    // Two lines fit in a row. The line at 2 goes back to fill the row of 0, though the cube at 1
    // has already begun another, and the line at 3 starts a third.
    EXPECT_EQ(arrange({Line, Cube, Line, Line}), (Rows{{0, 2}, {1}, {3}}));
    // Order matters: here the pack joins the row that a cube began, while below a cube that
    // follows a pack starts a new one.
    EXPECT_EQ(arrange({Cube, Pack}), (Rows{{0, 1}}));
    EXPECT_EQ(arrange({Pack, Cube, Cube, Cube, More}), (Rows{{0}, {1, 2}, {3}, {4}}));
}

/// The shop as it ships, open on the screen.
class OpenShopTest : public ShopTest {
protected:
    // Found in SetUp() and good only while that popup exists, so a test that closes the shop must
    // not use it afterwards.
    Engine::ScrollView* view = nullptr;

    void SetUp() override {
        ShopTest::SetUp();
        auto read = [](const char* file) {
            return Files::ReadShipped(std::string("settings/") + file + ".json").value();
        };
        Game::Purchases->ReadSettings(read("purchases_settings"));
        Game::Shop->Settings = {};
        Game::Shop->ReadSettings(read("shop_settings"));
        Game::Shop->ReadUISettings(read("shop_ui_settings"));
        Game::Texts->Read(Files::ReadShipped("texts/shop_popup_texts.json").value());
        // Begin() opened the store with the fixture's products; it is opened again for the shipped
        // ones before the shop shows them.
        Game::Purchases->Init();
        Game::Coins->SetCount(100000);
        Game::Statistics->OnGameStart();
        Pass(1);
        ShopPopupController::Instance().Open();
        Pass(2);
        view = Engine::Scene::Find("ShopPopup")->FindDeep("Scroller")->Get<Engine::ScrollView>();
    }
    static Engine::Vec2 At(const char* path) {
        Engine::SceneObject* object = Engine::Scene::Find(path);
        EXPECT_TRUE(object) << path;
        return object ? Engine::Camera::WorldToScreen(object->GetTransform().GetPosition().XY()) : Engine::Vec2();
    }
    // Touches the screen where the object stands, so whatever lies on top there gets the tap. The
    // object has to be scrolled into sight first.
    void Tap(const char* path) {
        TapAt(At(path));
        Pass(2);
    }
    /// Where the offers in sight stand on the list.
    static std::vector<Engine::Rect> PlacesOfOffers() {
        std::vector<Engine::Rect> places;
        for (const Engine::SceneObject* row : Engine::Scene::Find("ShopPopup")->FindDeep("Container")->GetChildren()) {
            if (!row->IsActive()) continue;
            for (const Engine::SceneObject* offer : row->GetChildren()) {
                // The sizes below are taken without scale, so the places are right only at scale
                // 1.
                EXPECT_EQ(offer->GetTransform().GetLocalScale().x, 1) << offer->GetName();
                // Both positions are local, so their sum is a place on the list that doesn't
                // depend on scrolling. An offer 200 high with its middle at -300 reaches from -400
                // to -200.
                const Engine::Vec3 middle =
                    row->GetTransform().GetLocalPosition() + offer->GetTransform().GetLocalPosition();
                const float width = offer->GetRect()->GetWidth(), height = offer->GetRect()->GetHeight();
                places.push_back({middle.x - width / 2, middle.y - height / 2, width, height});
            }
        }
        return places;
    }
    static std::string Text(const char* path) {
        const Engine::SceneObject* object = Engine::Scene::Find(path);
        return object ? object->Need<Engine::Text>()->GetText() : "nothing";
    }
};

TEST_F(OpenShopTest, OffersSayWhatTheyHoldAndCost) {
    const auto* title = Engine::Scene::Find("ShopPopup")->FindDeep("Title")->Need<Engine::Text>();
    EXPECT_EQ(title->GetText(), Game::Texts->Get("ShopPopup_Title"));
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
    EXPECT_TRUE(Engine::Scene::Find("ShopSlotPack2/Header"));
    EXPECT_FALSE(Engine::Scene::Find("ShopSlotPack2/Label")) << "a ribbon without words";

    view->SetOffset({0, 5000});
    Pass(2);
    Tap("ShopSlotLineLives/BtnBuy");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent Interfaces", {"Interface", "Event"}),
        "ShopPopup Open, ShopPopup ClickLives");
    EXPECT_EQ(Game::Popups->LastOpenedName(), "PurchaseSuccessfulPopup");
    EXPECT_LT(Coins(), 100000);
    EXPECT_EQ(Text("CoinsPanel_TopLeft/Image/TmpCount"), number(Coins()));
    EXPECT_EQ(Engine::PointerTarget::At(At("CoinsPanel_TopLeft")), Engine::Scene::Find("CoinsPanel_TopLeft"))
        << "what is left shows beside what was bought";
    PurchasePopupController::Close();
    Pass(2);

    Tap("ShopSlotLineMore/BtnMore");
    EXPECT_TRUE(Engine::Scene::Find("ShopSlotPack3"));
    // The list is longer now, so it is scrolled down again. The first pack is then out of sight
    // and can't be found in the scene.
    view->SetOffset({0, 5000});
    Pass(1);
    EXPECT_TRUE(Engine::Scene::Find("ShopSlotLineLives"));
    EXPECT_FALSE(Engine::Scene::Find("ShopSlotPack1")) << "it lies over another offer";
    Tap("ShopPopup/BtnClose");
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_FALSE(Engine::Scene::Find("CoinsPanel_TopLeft")) << "they go with the shop";
}

TEST_F(OpenShopTest, OffersStandCloseTogetherAndNoneCoversAnother) {
    EXPECT_EQ(Engine::Scene::Find("ShopPopup")->Need<Engine::CanvasGroup>("Places")->GetAlpha(), 0)
        << "the empty places that show while the shop opens";
    for (bool all : {false, true}) {
        if (all) {
            EXPECT_EQ(At("ShopSlotCube2").y, At("ShopSlotCube4").y) << "small ones stand side by side";
            Tap("ShopSlotLineMore/BtnMore");
        }
        // Steps of 400, with the last one at or past the end of the range, so the end of the list
        // is looked at too.
        for (float y = 0; y < view->GetRange().y + 400; y += 400) {
            SCOPED_TRACE(y);
            view->SetOffset({0, y});
            Pass(1);
            const auto places = PlacesOfOffers();
            ASSERT_GT(places.size(), 1u);
            // y is the lower edge of a place and Top() its upper one. Offers at the lowest edge
            // have nothing under them and are let off; the others need a neighbour whose top is
            // less than 60 from their lower edge. With y at 500, a top at 460 passes and one at
            // 430 leaves a gap.
            const float lowest = std::ranges::min(places, {}, &Engine::Rect::y).y;
            for (const Engine::Rect& place : places) {
                auto covers = [&](const Engine::Rect& other) {
                    // An overlap of up to 1 in width or height is let pass, so offers that merely
                    // touch don't count as covering each other.
                    const Engine::Rect both = place.Intersect(other);
                    return other != place && both.width > 1 && both.height > 1;
                };
                auto standsBelow = [&](const Engine::Rect& other) { return std::abs(place.y - other.Top()) < 60; };
                EXPECT_TRUE(std::ranges::none_of(places, covers));
                EXPECT_TRUE(place.y < lowest + 1 || std::ranges::any_of(places, standsBelow)) << "a gap";
            }
        }
    }
}

TEST_F(OpenShopTest, ADragOnABuyButtonScrolls) {
    const Engine::Vec2 at = At("ShopSlotPack1/BtnBuy");
    Touch(Engine::TouchPhase::Began, at);
    // The finger moves 200 in steps of 20. An offset above 100 shows that the button didn't keep
    // the drag to itself.
    for (float y = 20; y <= 200; y += 20) Touch(Engine::TouchPhase::Moved, at + Engine::Vec2(0, y));
    EXPECT_GT(view->GetOffset().y, 100);
    // Back to the start, so the touch ends on the button it began on. By its place alone that
    // would be a press; the movement in between has to rule it out.
    for (float y = 200; y >= 0; y -= 20) Touch(Engine::TouchPhase::Moved, at + Engine::Vec2(0, y));
    Touch(Engine::TouchPhase::Ended, at);
    Pass(2);
    EXPECT_TRUE(outcomes.empty()) << "nothing was bought";
    Tap("ShopSlotPack1/BtnBuy");
    EXPECT_EQ(outcomes, std::vector{true});
}

TEST_F(OpenShopTest, EveryOfferCanBeBoughtAndReadInEachLanguage) {
    const ShopSettings& shop = Game::Shop->Settings;
    // Purchases in Sales may go without a slot; the others need one, or they couldn't be bought in
    // the shop.
    for (const PurchaseSettings& purchase : Game::Purchases->Settings.GetAll())
        if (purchase.Category != "Sales") EXPECT_TRUE(shop.FindSlotByPurchaseName(purchase.Name)) << purchase.Name;
    for (const std::string folder : {"texts/", "localizations_en_texts/"}) {
        // New texts for each folder, so a key missing in one isn't hidden by the other.
        TextsManager texts;
        texts.Read(Files::ReadShipped(folder + "shop_popup_texts.json").value());
        for (const ShopSlotSettings* slot : shop.GetEnabled()) {
            const ShopSlotUISettings* ui = shop.FindUI(slot->Id, ShopSlotUIPage::Simple);
            ASSERT_TRUE(ui) << slot->Name << " is on no page";
            EXPECT_TRUE(Engine::Templates::Find(ui->Prefab)) << ui->Prefab;
            for (const std::string& text : {ui->Header, ui->Label})
                EXPECT_TRUE(text.empty() || texts.Has(text)) << text << " isn't in " << folder;
        }
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}
