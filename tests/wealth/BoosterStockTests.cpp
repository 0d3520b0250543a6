/*
 * Checks boosters from their settings to their sale: that shipped entries have texts and icons,
 * when a tool is free or locked, what a save keeps, and how a pack is bought. The fixture loads
 * the shipped settings, and the sale test then replaces them with fixed prices. Tests that open
 * popups call BeginInterface first and let frames pass after a click, because popups do their work
 * while the game runs.
 */
#include "analytics/StatEvents.h"
#include "core/GameTest.h"
#include "core/Mouse.h"
#include "core/ServerTime.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Templates.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "match3/rules/boosters/M3Booster.h"
#include "match3/rules/boosters/M3BoosterFactory.h"
#include "popups/BuyItemPopup.h"
#include "wealth/Balance.h"
#include "wealth/CoinsManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;

/// With the game's own settings.
class BoosterStockTests : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Game::ServerTime->Start();
        // ReadShipped returns an optional that is dereferenced at once, so both files must be
        // among the shipped ones.
        Game::Boosters->Settings.Read(*Engine::Files::ReadShipped("settings/boosters_settings.json"));
        Game::PrestartBoosters->ReadSettings(*Engine::Files::ReadShipped("settings/prestart_boosters_settings.json"));
    }
    static void BeginInterface() {
        // The atlases come before the interface, whose images take their sprites from them.
        for (const char* atlas : {"atlases/board.json", "atlases/interface.json"}) Engine::Sprites::LoadAtlas(atlas);
        InitInterface();
    }
};

TEST_F(BoosterStockTests, EveryToolHasAllItNeeds) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    ReadTexts();
    // Both kinds of booster have a title and a description, so one generic lambda serves the two
    // differing settings types.
    auto isExplained = [](const auto& tool) { return Game::Texts->Has(tool.Title) && Game::Texts->Has(tool.Desc); };
    for (const auto& [id, settings] : Game::PrestartBoosters->Settings.GetAll())
        EXPECT_TRUE(isExplained(settings)) << Engine::EnumName(id);
    for (const auto& [id, settings] : Game::Boosters->Settings.GetAll()) {
        SCOPED_TRACE(Engine::EnumName(id));
        EXPECT_TRUE(isExplained(settings));
        EXPECT_TRUE(Engine::Sprites::Has(BoostersManager::GetIcon(id))) << BoostersManager::GetIcon(id);
        EXPECT_FALSE(StatCurrencies::GetBoosterCurrency(id).empty()) << "reports don't name it";
        // Creating the tool proves that the factory knows the id. An entry added to the settings
        // without its class would fail here.
        EXPECT_NO_THROW(M3BoosterFactory::Create(id));
    }
}

TEST_F(BoosterStockTests, CostsNothingAtItsOwnLevel) {
    auto& boosters = *Game::Boosters;
    int changes = 0;
    // The listener counts three notices in the end: one for Add and one for each of the two uses,
    // the free one included.
    boosters.OnChangeListeners.Add([&changes] { changes++; });
    const int free = boosters.Settings.Find(BoosterId::Glove)->FreeAtLevel;
    EXPECT_GT(free, 0);
    boosters.Add(BoosterId::Glove, 2);
    // At its free level the stock stays at 2, yet the use is counted. One level later a piece is
    // taken as well, which leaves 1 in stock and 2 used.
    boosters.UseOne(BoosterId::Glove, free);
    EXPECT_EQ(boosters.GetCount(BoosterId::Glove), 2);
    boosters.UseOne(BoosterId::Glove, free + 1);
    // States are keyed by the number of the id, which is 4 for the glove.
    const Engine::Json saved = boosters.GetStates()["4"];
    EXPECT_EQ(saved["count"].Dump() + " left, " + saved["num_used"].Dump() + " used", "1 left, 2 used");
    EXPECT_EQ(changes, 3);
    // With no shovel in stock the use is reported as an error but not stopped: it still adds to
    // the number used.
    boosters.UseOne(BoosterId::Shovel, 0);
    EXPECT_EQ(errors, std::vector<std::string>{"Using booster without count"});
    EXPECT_EQ(boosters.GetNumUsed(BoosterId::Shovel), 1);
}

TEST_F(BoosterStockTests, ALockedOneNamesTheLevelThatOpensIt) {
    // The texts consist of the placeholder alone, so the tooltip comes out as the bare number and
    // can be compared directly.
    Game::Texts->Read(
        R"({"List": [{"Id": "Booster_Locked", "Text": "[level]"}, {"Id": "PrestartBooster_Locked", "Text": "[level]"}]})");
    auto check = [](const auto& all) {
        for (const auto& [id, settings] : all) {
            // Whoever plays level n has completed n - 1. A tool that asks for 4 completed levels
            // is thus open at level 5, or already at 4 if that is its free level.
            auto isOpenAt = [&settings](int level) {
                Game::Levels->SetNumCompleted(level - 1);
                return settings.IsFreeAtLevel(level) || settings.Access->IsEnabled();
            };
            // The search has no upper limit, so every entry in the settings must open at some
            // level.
            int level = 1;
            while (!isOpenAt(level)) level++;
            EXPECT_EQ(settings.GetLockedTooltipText(), std::to_string(level)) << Engine::EnumName(id);
        }
    };
    check(Game::Boosters->Settings.GetAll());
    check(Game::PrestartBoosters->Settings.GetAll());
}

TEST_F(BoosterStockTests, EntriesThatTellNothingArentCarriedAlong) {
    // Entries 77 and 78 hold no usable state and are dropped on saving, while 9 holds a count and
    // is written back as it was read.
    Game::Boosters->ReadStates(Engine::Json::Parse(R"({"77": {}, "78": 0, "9": {"count": 3}, "1": {"count": 2}})"));
    const Engine::Json saved = Game::Boosters->GetStates();
    EXPECT_FALSE(saved.Has("77") || saved.Has("78"));
    EXPECT_EQ(saved["1"]["count"].Dump(), "2");
    EXPECT_EQ(saved["9"]["count"].Dump(), "3") << "what another version knows stays";
}

TEST_F(BoosterStockTests, RefusesFaultySettings) {
    // The three faults are an id listed twice, an empty tutorial name and an unknown one. A tool
    // without a tutorial has to say "None".
    for (const char* list : {R"({"Id": 1, "Tutorial": "None"}, {"Id": 1, "Tutorial": "None"})",
             R"({"Id": 1, "Tutorial": ""})", R"({"Id": 1, "Tutorial": "Nobody"})"}) {
        BoostersSettingsDict settings;
        EXPECT_ANY_THROW(settings.Read(std::string(R"({"List": [)") + list + "]}")) << list;
    }
}

TEST_F(BoosterStockTests, GivesTheFirstOnesOfNewToolsOnce) {
    BeginInterface();
    const int shovelOpens = Game::Boosters->Settings.Find(BoosterId::Shovel)->FreeAtLevel;
    EXPECT_FALSE(Game::Boosters->TryOpenRewardPopup({}));
    // Going straight to the level of RakeV passes that of Shovel, so one popup has to hand out
    // both tools. The last call finds nothing left to give.
    Game::Levels->SetNumCompleted(Game::Boosters->Settings.Find(BoosterId::RakeV)->FreeAtLevel);
    EXPECT_GT(Game::Levels->NumCompleted(), shovelOpens);
    ASSERT_TRUE(Game::Boosters->TryOpenRewardPopup({}));
    Pass(2);
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Shovel), 1);
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::RakeV), 1);
    EXPECT_FALSE(Game::Boosters->TryOpenRewardPopup({}));
}

TEST_F(BoosterStockTests, SellsPacksForCoins) {
    // Replaces the shipped settings from SetUp, because the sums below rest on these prices.
    Balance::ReadBoosters();
    BeginInterface();
    Game::Texts->Read(R"({"List": [{"Id": "BuyBoosterPopup_BtnBuy", "Text": "[price]"},
        {"Id": "Booster_Shovel_Title", "Text": "Shovel"}, {"Id": "Booster_Glove_Title", "Text": "Glove"}]})");
    auto press = [this] {
        Engine::Scene::Find("BtnBuy")->Get<YarButton>()->Click();
        Pass(1);
    };

    int bought = 0;
    // Icon names are appended, so the exact comparisons below also show that just one item flew
    // off.
    std::string flying;
    Game::Rewards->OnBoughtListeners.Add(
        [&flying](const RewardItem& item, Engine::Vec2) { flying += item.GetIconTexture(); });
    Game::Sounds->SetEnabled(true);
    Game::Coins->SetCount(2000);
    BuyPrestartBoosterPopup::Open(PrestartBoosterId::Sun, [&bought](bool yes) { bought += yes; });
    Pass(1);
    // Only the ending is compared, so the check holds however the thousands of 1900 are set apart.
    EXPECT_TRUE(Engine::Scene::Find("BtnBuy")->Get<YarButton>()->Text()->TextField()->GetText().ends_with("900"));
    EXPECT_EQ(Engine::Scene::Find("BuyPrestartBoosterPopup")->FindDeep("Icon")->Get<Engine::Image>()->GetSprite()->name,
        "icon_prestart_booster_3");
    EXPECT_EQ(Engine::Scene::Find("BuyPrestartBoosterPopup")->FindDeep("Count")->Get<Engine::Text>()->GetText(), "×3");
    press();
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(flying, "icon_prestart_booster_3") << "it leaves the popup for its place";
    EXPECT_TRUE(Heard("buy_item_sound"));
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun), 3);
    // 2000 coins less the 1900 for a pack of Sun leave 100.
    EXPECT_EQ(Game::Coins->Count(), 100);

    for (auto [id, count] : {std::pair(BoosterId::Shovel, 1), {BoosterId::Glove, 4}}) {
        // Changes the pack size in the loaded settings before the popup opens and reads it: one
        // shovel, then four gloves. A pack of one shows no count.
        Game::Boosters->Settings.Find(id)->Buying.Reward->FindFirst<RewardBooster>()->Count = count;
        BuyBoosterPopup::Open(id);
        Pass(1);
        const Engine::SceneObject* popup = Engine::Scene::Find("BuyBoosterPopup");
        EXPECT_EQ(popup->FindDeep("Icon")->Get<Engine::Image>()->GetSprite()->name, BoostersManager::GetIcon(id));
        EXPECT_EQ(popup->FindDeep("Title")->Get<Engine::Text>()->GetText(), Engine::EnumName(id));
        EXPECT_EQ(popup->FindDeep("Count")->IsActive(), count > 1);
        if (count > 1)
            EXPECT_EQ(popup->FindDeep("Count")->Get<Engine::Text>()->GetText(), "×4") << "what one pack holds";
        // Leaves the glove popup open for the press after the loop, which is the purchase that
        // can't be paid for.
        if (id == BoosterId::Glove) break;
        Game::Coins->SetCount(1000);
        flying.clear();
        press();
        EXPECT_EQ(Game::Boosters->GetCount(id), 1);
        EXPECT_EQ(flying, "icon_booster_1");
    }
    // The shovel took 900 of 1000 coins, and the 100 left don't reach the glove's 1900. The popup
    // stays, the shop opens above it, and neither coins nor stock change.
    press();
    EXPECT_EQ(Game::Popups->CountOpened(), 2) << "the shop lies over it";
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Glove), 0);
    EXPECT_EQ(Game::Coins->Count(), 100);
    // Three pieces for 1900 make 633 apiece, rounded down, so the stock is worth 1899 and not
    // 1900.
    EXPECT_EQ(Game::PrestartBoosters->CalcAllCountsInCoins(), 3 * 633);
    EXPECT_EQ(errors, std::vector<std::string>());
}
