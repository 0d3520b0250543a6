#include "core/GameTest.h"
#include "core/MusicManager.h"
#include "core/ServerTime.h"
#include "core/SoundsManager.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/TimestampsManager.h"
#include "wealth/prices/Price.h"
#include "wealth/rewards/RewardItemFactory.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;
using Engine::Json;

namespace {

class RewardTests : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Game::ServerTime->Start();
        Game::Lives->ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 1800})");
    }
    static Reward* Make(const std::string& items) {
        return Reward::TryCreate(Json::Parse(R"({"Items": [)" + items + "]}"));
    }
    static std::string Print(const Reward& reward) {
        std::string text;
        for (auto& item : reward.Items) {
            text += Engine::EnumName(item->Type);
            if (auto* counted = dynamic_cast<RewardCount*>(item.get())) text += std::to_string(counted->Count);
            text += " ";
        }
        return text;
    }
};

TEST_F(RewardTests, AFailingPanelCostsNoItem) {
    Game::Coins->OnChangeListeners.Add([] { throw std::runtime_error("no panel"); });
    Reward* reward = Make(R"({"Type": "Coins", "Count": 5}, {"Type": "Gems", "Count": 3})");
    reward->Take();
    EXPECT_EQ(Game::Coins->Count(), 5);
    EXPECT_EQ(Game::Gems->Count(), 3);
    EXPECT_FALSE(errors.empty());
}

TEST_F(RewardTests, TakesEveryKind) {
    Make(
        R"({"Type": "Coins", "Count": 500}, {"Type": "Gems", "Count": 3}, {"Type": "LivesRefill"}, {"Type": "Lives", "Count": 2},
            {"Type": "LivesInfin", "Count": 600}, {"Type": "Booster", "Id": "Glove", "Count": 2},
            {"Type": "PrestartBooster", "Id": "Sun", "Count": 1}, {"Type": "PrestartBoosterInfin", "Id": "Bomb", "Count": 60},
            {"Type": "Music", "Value": "TRUE"}, {"Type": "Sounds", "Value": "true"}, {"Type": "TimeStamp", "Value": "UserBoughtPack1"},
            {"Type": "YarEventPickingRubies", "Count": 1}, {"Type": "Match3Steps", "Count": 5})")
        ->Take();
    EXPECT_EQ(Game::Coins->Count(), 500);
    EXPECT_EQ(Game::Gems->Count(), 3);
    EXPECT_EQ(Game::Lives->Count(), 7);
    EXPECT_TRUE(Game::Lives->IsInfin());
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Glove), 2);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun), 1);
    EXPECT_TRUE(Game::PrestartBoosters->IsInfin(PrestartBoosterId::Bomb));
    EXPECT_TRUE(Game::Music->Enabled() && Game::Sounds->Enabled());
    EXPECT_TRUE(Game::Timestamps->Has(TimestampId::UserBoughtPack1));
    Make(R"({"Type": "Sounds", "Value": "yes"})")->Take();
    EXPECT_FALSE(Game::Sounds->Enabled());
}

TEST_F(RewardTests, EveryKindHasItsClassAndPictures) {
    LoadPictures();
    for (int i = 1; i < Engine::EnumCount<RewardType>; i++) {
        SCOPED_TRACE(Engine::EnumName(RewardType(i)));
        auto item = RewardKinds::Create(RewardType(i));
        ASSERT_TRUE(item) << "no list of RewardKinds has it";
        if (!item->HasIconTexture()) continue;
        item->Init(Json::Parse(R"({"Id": "1", "Count": 1})"));
        for (const std::string& name : {item->GetIconTexture(), item->GetTooltipIconTexture(),
                 item->GetSaleIconTexture(), item->GetShopIconTexture(), item->GetLootIconTexture()})
            EXPECT_TRUE(Engine::Sprites::Has(name)) << "there is no picture " << name;
    }
}

TEST_F(RewardTests, EachTellsHowMuchItGives) {
    for (auto [item, text] : {std::pair(R"("Coins", "Count": 1500)", "1,500"),
             {R"("Booster", "Id": "Glove", "Count": 3)", "×3"}, {R"("LivesInfin", "Count": 7200)", "2"}})  // hours
        EXPECT_TRUE(
            Make(Engine::Format(R"({"Type": {0}})", std::string_view(item)))->First().GetIconText().starts_with(text))
            << item;
}

TEST_F(RewardTests, MergesAndSorts) {
    Reward reward;
    reward.Merge(*Make(
        R"({"Type": "Booster", "Id": "Glove", "Count": 1}, {"Type": "Coins", "Count": 50}, {"Type": "LivesRefill"})"));
    reward.Merge(*Make(
        R"({"Type": "Booster", "Id": "Shovel", "Count": 2}, {"Type": "Coins", "Count": 100}, {"Type": "LivesRefill"},
                          {"Type": "TimeStamp", "Id": "1"})"));
    reward.Merge(*Make(R"({"Type": "TimeStamp", "Id": "1"}, {"Type": "Gems", "Count": 1})"));
    reward.SortItems();
    EXPECT_EQ(Print(reward), "Coins150 Gems1 LivesRefill Booster2 Booster1 TimeStamp TimeStamp ");
}

TEST_F(RewardTests, SharedAndFaultyOnes) {
    Game::Rewards->Read(R"({"List": [{"Id": 7, "Items": [{"Type": "Coins", "Count": 1}]}, {"Id": 8},
                                     {"Id": 7, "Items": [{"Type": "Gems", "Count": 1}]}]})");
    EXPECT_EQ(errors,
        (std::vector<std::string>{"RewardsManager cant create reward", "RewardsManager already has reward id:7"}));
    EXPECT_EQ(Reward::TryCreate(Json::Parse(R"({"Id": 7})")), Game::Rewards->Find(7));
    EXPECT_EQ(Reward::TryCreate(Json::Parse(R"({"Id": 0, "Items": []})")), nullptr);
    EXPECT_EQ(Reward::TryCreate(Json()), nullptr);
    EXPECT_THROW(Make(R"({"Type": "Moon"})"), std::exception);
    EXPECT_THROW(Make(R"({"Type": "None"})"), std::exception);
    errors.clear();
    Make(R"({"Type": "Coins", "Count": "50"})");
    Price::TryCreate(Json::Parse(R"({"Type": "Coins", "Count": "900"})"));
    EXPECT_EQ(errors.size(), 2u) << "neither may pass for none";
}

TEST_F(RewardTests, Prices) {
    Game::Coins->SetCount(1000);
    Game::Coins->AddHidden(200);
    auto price = Price::TryCreate(Json::Parse(R"({"Type": "Coins", "Count": 1000})"));
    EXPECT_TRUE(price->CanSpend());
    EXPECT_EQ(price->GetBtnText(), "<sprite=2>1,000");
    bool paid = false;
    [](Price* sold,
        bool* result) -> Engine::Async<> { *result = co_await sold->SpendAsync(); }(price.get(), &paid).Forget();
    EXPECT_TRUE(paid);
    EXPECT_EQ(Game::Coins->Count(), 0);
    EXPECT_FALSE(price->CanSpend());
    Game::Gems->SetCount(2);
    auto inGems = Price::TryCreate(Json::Parse(R"({"Type": "Gems", "Count": 3})"));
    EXPECT_FALSE(inGems->CanSpend());
    Game::Gems->SetCount(3);
    EXPECT_TRUE(inGems->CanSpend());
    Game::Gems->SetCount(5);
    inGems->Spend({});
    EXPECT_EQ(Game::Gems->Count(), 2);
    EXPECT_FALSE(Price::TryCreate(Json::Parse(R"({"Count": 5})")));
    EXPECT_THROW((void)Price::TryCreate(Json::Parse(R"({"Type": "Moon"})")), std::exception);
}

}  // namespace
