#include "core/TextsManager.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/ScrollList.h"
#include "engine/Templates.h"
#include "events/EventsFixture.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/PickingRubiesPanel.h"
#include "events/mini_event/PickingRubiesPopups.h"
#include "events/mini_event/PickingRubiesRewardView.h"
#include "events/mini_event/PickingRubiesSettings.h"
#include "events/sale/SaleRainbowPass.h"
#include "events/sale/SaleSettings.h"
#include "foundation/resources/Res.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/panels/PanelsList.h"
#include "store/PurchasesManager.h"
#include "store/StorePrices.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/Reward.h"
#include <set>

using namespace Games;

/// The events as the game brings them.
class ShippedEventsTest : public EventsFixture {
protected:
    static std::string Read(std::string_view file) {
        return Engine::Files::ReadShipped("settings/" + std::string(file) + ".json").value();
    }
    void SetUp() override {
        EventsFixture::SetUp();
        Game::Purchases->ReadSettings(Read("purchases_settings"));
        Game::Levels->ReadSettings(Read("levels_settings"));
        Game::Levels->ChooseSettings();
        for (auto file : YarEventsManagerSettings::StartersFiles) events->Starters.Read(Read(file));
        for (auto file : YarEventsManagerSettings::EventsFiles) events->Settings.ReadEventSettings(Read(file));
        events->Settings.SetLoaded();
        ASSERT_TRUE(errors.empty()) << errors[0];
    }
    /// A finger comes down there and goes up by 200 pixels.
    void DragUp(const Engine::SceneObject& from) {
        const Engine::Vec2 at = Engine::Camera::WorldToScreen(from.GetTransform().GetPosition().XY());
        Touch(Engine::TouchPhase::Began, at);
        for (float y = 20; y <= 200; y += 20) Touch(Engine::TouchPhase::Moved, at + Engine::Vec2(0, y));
        Touch(Engine::TouchPhase::Ended, at + Engine::Vec2(0, 200));
    }
    /// The harvest's gifts, one above the other.
    Engine::ScrollList* OpenLadder() {
        InitInterface();
        events->Cheats.StartEvent({YarEventType::PickingRubies, 1});
        PickingRubiesMainPopup::Open(*events->Storage.FindFirst<PickingRubies>());
        Pass(2);
        return Engine::Scene::Find("PickingRubiesMainPopup")->GetBelow<Engine::ScrollList>();
    }
    SaleRainbowPass& OpenSale() {
        InitInterface();
        events->Cheats.StartEvent({YarEventType::RainbowPass, 1});
        auto& sale = *events->Storage.FindFirst<SaleRainbowPass>();
        sale.OpenPopup();
        Pass(2);
        return sale;
    }
    static Engine::ScrollList& Offers() {
        return *Engine::Scene::Find("SaleRainbowPassPopup")->GetBelow<Engine::ScrollList>();
    }
    Engine::SceneObject* ScrollToOffer(std::size_t number) {
        Offers().JumpTo(int(number));
        Pass(.1f);
        return Offers().FindCell(int(number));
    }
};

TEST_F(ShippedEventsTest, AllTheirPicturesTextsAndOffersExist) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/picking_rubies_popup_texts.json").value());
    for (const std::string& id : PickingRubiesRewardView::GetIdsToLoad())
        EXPECT_TRUE(Engine::Templates::Has(id) || Res::Sprites->Find(id)) << id;
    for (const auto& [sid, settings] : events->Settings.GetSettings()) {
        SCOPED_TRACE(sid.ToString());
        const YarEventSettings& made = *settings;
        EXPECT_TRUE(typeid(made) != typeid(YarEventSettings)) << "nobody makes it";
        if (auto* harvest = dynamic_cast<const PickingRubiesSettings*>(&made)) {
            EXPECT_FALSE(Game::Texts->Get(harvest->Popup.Title).empty());
            EXPECT_FALSE(Game::Texts->Get(harvest->Popup.Desc).empty());
            EXPECT_TRUE(Engine::Templates::Find(harvest->Popup.ImagePrefab));
            EXPECT_TRUE(harvest->Panel.Prefab.empty() || Engine::Templates::Has(harvest->Panel.Prefab));
            EXPECT_TRUE(Res::Sprites->Find(harvest->Match3.Icon));
            for (const std::string& material : {harvest->Panel.BgMaterial, harvest->Popup.BgMaterial})
                EXPECT_TRUE(Res::Materials->Find(material)) << material;
            for (const auto& tier : harvest->Rewards) {
                ASSERT_TRUE(tier.Reward);
                for (const auto& item : tier.Reward->Items)
                    EXPECT_TRUE(Res::Sprites->Find(item->GetIconTexture())) << item->GetIconTexture();
                EXPECT_TRUE(
                    tier.Reward->ItemsCount() == 1 || tier.RewardViewType != PickingRubiesRewardViewType::Simple);
            }
        } else if (auto* sale = dynamic_cast<const SaleSettings*>(&made)) {
            for (const auto& slot : sale->Slots) {
                EXPECT_LE(slot.Reward->ItemsCount(), 3) << "more have no room";
                if (auto* cash = dynamic_cast<const PriceCash*>(slot.Price.get()))
                    EXPECT_TRUE(Game::Purchases->Settings.Contains(cash->Name));
            }
        }
    }
}

TEST_F(ShippedEventsTest, TheLadderOpensAtItsNextTier) {
    InitInterface();
    ASSERT_TRUE(events->Cheats.StartEvent({YarEventType::PickingRubies, 2}));
    auto& harvest = *events->Storage.FindFirst<PickingRubies>();
    const auto& tiers = harvest.Settings.Rewards;
    for (std::size_t taken : {0, 5}) {
        for (std::size_t i = 0; i < taken; i++) harvest.TakeReward(tiers[i]);
        PickingRubiesMainPopup::Open(harvest);
        Pass(2);
        const Engine::SceneObject* popup = Engine::Scene::Find("PickingRubiesMainPopup");
        const auto* wanted = popup->Need<Engine::Image>("ProgressBarContainer/Content/Icon")->GetSprite();
        EXPECT_EQ(wanted, Res::Sprites->Find(harvest.Settings.Match3.Icon));
        auto* ladder = popup->GetBelow<Engine::ScrollList>();
        // The lowest tier is the first.
        const Engine::SceneObject* next = ladder->FindCell(int(tiers.size() - 1 - taken));
        ASSERT_TRUE(next) << taken;
        const Engine::RectTransform& view = *ladder->GetObject().GetRect();
        EXPECT_TRUE(view.GetRect().Contains(view.InverseTransformPoint(next->GetTransform().GetPosition().XY())));
        EXPECT_TRUE(next->Need("Tile/Current")->IsActive()) << taken;
        EXPECT_EQ(next->Need<Engine::Image>("Tile/Icon")->GetSprite(), wanted);
        EXPECT_EQ(next->Need<Engine::Text>("Path/Disabled/Count")->GetText(), std::to_string(taken + 1));
        if (const Engine::SceneObject* below = ladder->FindCell(int(tiers.size() - taken)))
            EXPECT_EQ(below->Need<Engine::Text>("Path/Active/Count")->GetText(), std::to_string(taken));
        Game::Popups->FindLastOpenedPopup()->Hide();
        Pass(1);
    }
}

TEST_F(ShippedEventsTest, EachHarvestHasItsOwnFruitAndColours) {
    LoadPictures();
    InitInterface();
    Game::Texts->Read(Engine::Files::ReadShipped("texts/picking_rubies_popup_texts.json").value());
    PanelsList list("List", false);
    PickingRubiesPanel sign(list);
    list.Add(&sign);
    list.Open();
    for (int id : {1, 2, 1}) {
        SCOPED_TRACE(id);
        ASSERT_TRUE(events->Cheats.StartEvent({YarEventType::PickingRubies, id}));
        auto& harvest = *events->Storage.FindFirst<PickingRubies>();
        PickingRubiesInfoPopup::Open(harvest);
        Pass(2);
        const Engine::SceneObject* popup = Engine::Scene::Find("PickingRubiesInfoPopup");
        ASSERT_TRUE(popup);
        EXPECT_EQ(
            popup->FindDeep("Title")->Need<Engine::Text>()->GetText(), Game::Texts->Get(harvest.Settings.Popup.Title));
        EXPECT_EQ(popup->FindDeep("Gift")->Need<Engine::Text>()->GetText(),
            Game::Texts->Get("PickingRubies_PopupImage_Gift"));
        const auto pictures = popup->Need("ImageContainer")->GetChildren();
        ASSERT_EQ(pictures.size(), 1u) << "not two in one another";
        EXPECT_EQ(pictures[0]->GetName(), harvest.Settings.Popup.ImagePrefab);
        const Engine::Material* colours = Res::Materials->Find(harvest.Settings.Popup.BgMaterial);
        ASSERT_TRUE(colours);
        auto expectLook = [&](const Engine::SceneObject& view, const char* back) {
            EXPECT_EQ(view.Need<Engine::Image>(back)->GetLook().material, colours) << back;
            EXPECT_EQ(view.FindDeep("ProgressBar")->Need<Engine::Image>()->GetLook().material, colours) << back;
            EXPECT_EQ(
                view.FindDeep("Content")->Need<Engine::Image>("Icon")->GetSprite()->name, harvest.Settings.Match3.Icon);
        };
        expectLook(*popup, "Bg");
        expectLook(*sign.SceneObject(), "Image");
        Game::Popups->FindLastOpenedPopup()->Hide();
        Pass(1);
        events->Cheats.CompleteAll();
        Pass(1);
    }
}

TEST_F(ShippedEventsTest, AFingerOnAGiftScrollsTheLadder) {
    auto* ladder = OpenLadder();
    const auto& harvest = *events->Storage.FindFirst<PickingRubies>();
    ladder->GetView()->SetOffset({0, 300});
    Frame();
    const Engine::SceneObject* gift = nullptr;  // one that a finger can reach
    for (int i = 0; !gift && i < int(harvest.Settings.Rewards.size()); i++)
        if (Engine::SceneObject* tier = ladder->FindCell(i)) {
            Engine::SceneObject* view = &tier->Need("Tile/Reward")->GetBelow<InteractiveObject>()->GetObject();
            const auto at = Engine::Camera::WorldToScreen(view->GetTransform().GetPosition().XY());
            if (Engine::PointerTarget::At(at) == view) gift = view;
        }
    ASSERT_TRUE(gift);
    DragUp(*gift);
    EXPECT_GT(ladder->GetView()->GetOffset().y, 400);
}

TEST_F(ShippedEventsTest, TheSalesOffersPictureWhatTheyHold) {
    LoadPictures();
    const SaleRainbowPass& sale = OpenSale();
    std::set<std::string> cards;
    for (std::size_t i = 0; i < sale.Settings.Slots.size(); i++) {
        SCOPED_TRACE(i);
        const Engine::SceneObject* offer = ScrollToOffer(i);
        ASSERT_TRUE(offer);
        std::multiset<std::string> holds, shows;
        for (const auto& item : sale.Settings.Slots[i].Reward->Items)
            holds.insert(item->GetIconTexture() + " " + item->GetIconText());
        for (const Engine::SceneObject* icon : offer->Need("Rewards")->GetChildren())
            if (icon->IsActive())
                shows.insert(icon->Need<Engine::Image>("Icon")->GetSprite()->name + " " +
                    std::string(icon->Need<Engine::Text>("Text")->GetText()));
        EXPECT_EQ(shows, holds);
        const bool video = sale.Settings.Slots[i].Price->Type == PriceType::Ads;
        EXPECT_EQ(offer->Need("BtnAds")->IsActive(), video);
        EXPECT_EQ(offer->Need("BtnBuy")->IsActive(), !video);
        cards.insert(offer->Need<Engine::Image>("Card")->GetSprite()->name);
    }
    EXPECT_GT(cards.size(), 4u) << "they make a rainbow";
}

TEST_F(ShippedEventsTest, AfterAPadlockHasOpenedThoseOfLaterOffersAreWhole) {
    const SaleRainbowPass& sale = OpenSale();
    ScrollToOffer(0)->Need<YarButton>("BtnBuy")->Click();
    Pass(4);
    for (std::size_t i = 1; i < sale.Settings.Slots.size(); i++) {
        SCOPED_TRACE(i);
        const Engine::SceneObject *padlock = ScrollToOffer(i)->Need("Padlock"), *lock = padlock->Need("Lock");
        EXPECT_EQ(padlock->IsActive(), i > 1);
        if (i == 1) continue;
        EXPECT_EQ(padlock->Need<Engine::CanvasGroup>()->GetAlpha(), 1);
        EXPECT_EQ(lock->GetTransform().GetLocalScale().x, 1);
        EXPECT_EQ(lock->GetTransform().GetLocalPosition().y, 0);
    }
}

TEST_F(ShippedEventsTest, AFingerOnAnOffersButtonScrollsAndBuysNothing) {
    const SaleRainbowPass& sale = OpenSale();
    DragUp(*ScrollToOffer(0)->Need("BtnBuy"));
    EXPECT_GT(Offers().GetView()->GetOffset().y, 100);
    EXPECT_EQ(sale.States.GetPurchasedCount(1), 0);
}

TEST_F(ShippedEventsTest, ALoneDoubleRewardTellsWhatItIs) {
    auto* ladder = OpenLadder();
    const auto& harvest = *events->Storage.FindFirst<PickingRubies>();
    const int last = int(harvest.Settings.Rewards.size()) - 1;
    auto gift = [&](int tier) {
        return ladder->FindCell(last - tier)->Need("Tile/Reward")->GetBelow<InteractiveObject>();
    };
    EXPECT_FALSE(gift(0)->IsEnabled()) << "a picture of coins says all";
    ASSERT_TRUE(gift(1)->IsEnabled());
    gift(1)->Click();
    const Engine::SceneObject* item = Engine::Scene::Find("RewardTooltipItem");
    ASSERT_TRUE(item);
    EXPECT_EQ(item->Need<Engine::Text>("Count")->GetText(), "×2") << "of what the harvest collects";
}

/// Two weeks, from a Thursday on, of a player who looks in every two hours.
TEST_F(ShippedEventsTest, EachComesAboutOnceAWeekAndThereAlwaysIsOneHarvest) {
    Game::Levels->SetNumCompleted(Game::Levels->NumTotal() - 5);
    std::map<std::string, int> starts;
    const std::int64_t begin = Now();
    while (Now() < begin + 14 * 86400) {
        events->Starters.StartByOnMap();
        Frame();
        events->Starters.StopStartByOnMap();
        int harvests = 0;
        for (YarEvent* event : events->Storage.GetAndSortByStart()) {
            harvests += event->SharedId.Type() == YarEventType::PickingRubies;
            starts[event->SharedId.ToString()] = event->BaseStates.NumOfStarts;
        }
        EXPECT_EQ(harvests, 1) << (Now() - begin) / 3600 << " hours on";
        Engine::Time::PassAway(7200);
    }
    for (const char* event : {"PickingRubies.1", "PickingRubies.2", "RainbowPass.1"}) {
        EXPECT_GE(starts[event], 2) << event << " comes too seldom";
        EXPECT_LE(starts[event], 3) << event << " comes too often";
    }
}

/// Whenever a player comes back, and only while levels are left.
TEST_F(ShippedEventsTest, NoneBeginsForItsLastHours) {
    const int all = Game::Levels->NumTotal();
    for (int levels : {all - 5, all}) {
        Game::Levels->SetNumCompleted(levels);
        int starts = 0;
        for (int hour = 0; hour < 7 * 24; hour++) {
            events->Starters.StartByOnMap();
            Frame();
            events->Starters.StopStartByOnMap();
            for (YarEvent* event : events->Storage.GetAndSortByStart()) {
                starts++;
                EXPECT_GE(event->EndTime() - event->StartTime(), 12 * 3600) << event->SharedId.ToString();
            }
            events->Clear();
            Engine::Time::PassAway(3600);
        }
        EXPECT_EQ(starts > 0, levels < all) << starts;
    }
}
