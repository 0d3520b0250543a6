/*
 * Checks how bonuses reach the board: those chosen before a level, through PreBoosters, and
 * spinners given as a reward, through BonusesSpreader. Tests of the chosen ones keep an order:
 * Clear drops what an earlier level still owed, Add takes the choice, Draw builds the board and
 * Play starts it. Both kinds wait while no chip can make room, and a chosen one is paid for when
 * it lands, unless it is free or endless. The spinners answer with a bool that tells whether they
 * landed.
 */
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/rules/FieldBonusesSpreader.h"
#include "match3/rules/FieldPreBoosters.h"
#include "match3/rules/M3LocationData.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;

/// Bonuses that the player has taken along, and those that a video gives.
class GivenBonusTest : public DrawnBoardTest {
protected:
    // How many of each booster the player owns when a test begins, so one that was paid for leaves
    // stock - 1.
    static constexpr int stock = 3;

    void SetUp() override {
        DrawnBoardTest::SetUp();
        Game::Mouse->Init();
        Game::Sounds->SetEnabled(true);
        for (int id = 1; id <= 6; id++) Game::PrestartBoosters->SetCount(PrestartBoosterId(id), stock);
    }
    /// Whether a tap on such a bonus is a move.
    bool Fires(ItemType type) {
        // At least one such item must be on the board, as the first one found is used unchecked.
        const Cell* cell = (*field->Items->Find(type).begin())->Cell;
        const int before = field->Steps->Left();
        TapsByFinger(cell);
        return field->Steps->Left() < before;
    }
    Engine::Async<bool> GiveSpinners(int count) {
        // The reward ends with this function, while the result may still be awaited. So
        // GiveOutRewardForAds can read it only until it first hands control back.
        Reward reward;
        reward.AddRewardItem(std::make_unique<RewardMatch3Spinners>(count));
        return field->BonusesSpreader->GiveOutRewardForAds({0, 5, 0}, &reward);
    }
    int CountBonuses() const {
        // Relies on the order of ItemType: whatever is declared from Spinner to Sun counts as a
        // bonus.
        return int(std::ranges::count_if(field->Items->GetAll(),
            [](const Item* item) { return item->Type >= ItemType::Spinner && item->Type <= ItemType::Sun; }));
    }
};

TEST_F(GivenBonusTest, PutsWhatWasChosenBeforeOntoTheStillBoard) {
    field->Clear();
    using enum PrestartBoosterId;
    // Light brings two bonuses, a LightH and a LightV, so 2 + 1 + 1 = 4 come in all. Moves puts
    // nothing on the board and is logged instead. Sun is also in the second list, which makes it
    // free.
    field->PreBoosters->Add(std::vector{Light, Bomb, Moves, Sun}, std::vector{Sun});
    EXPECT_TRUE(Logged("Pre-start booster Moves"));
    // What Add has logged is expected. It is dropped here so that the check at the end tells only
    // of what comes later.
    errors.clear();
    field->Draw(*FieldJson::Load(TextBoard::Json({"12312", "23123", "31231", "11211"}), "test"));
    ForgetDeadStart();
    // The player is kept from moving from here until the bonuses are in place.
    EXPECT_TRUE(Game::Mouse->Locked());
    field->Play();
    Settle();
    Settle();
    EXPECT_FALSE(field->PreBoosters->Active());
    EXPECT_FALSE(Game::Mouse->Locked());
    for (ItemType type : {ItemType::LightH, ItemType::LightV, ItemType::Bomb, ItemType::Sun})
        EXPECT_EQ(field->Items->Find(type).size(), 1u);
    EXPECT_EQ(CountBonuses(), 4);
    EXPECT_TRUE(Heard("m3_bonus_create_by_sun_sound"));
    EXPECT_EQ(Game::PrestartBoosters->GetCount(Light), stock - 1);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(Bomb), stock - 1);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(Sun), stock) << "was free";
    EXPECT_TRUE(Fires(ItemType::Bomb));
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(GivenBonusTest, WhatWasChosenServesOneLevelAndCostsNothingWhileItIsEndless) {
    using enum PrestartBoosterId;
    // Sun costs nothing while it is endless, though it isn't in the list of free ones. The bomb
    // beside it is paid for as usual.
    Game::PrestartBoosters->AddInfin(Sun, 60);
    M3LocationData data;
    data.Reset(4).SetPreBoosters(std::vector{Bomb, Sun});
    data.CollectItems.emplace_back();
    field->Clear();
    field->PreBoosters->Add(data.PreBoosters, data.PreBoostersByAmulets);
    field->Draw(*FieldJson::Load(TextBoard::Json({"12312", "23123", "31231", "11211"}), "test"));
    field->Play();
    Pass(3);
    EXPECT_EQ(CountBonuses(), 2);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(Bomb), stock - 1);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(Sun), stock);
    // Without this emptying, the choice made for level 4 would come again in level 5.
    data.Reset(5);
    EXPECT_TRUE(data.PreBoosters.empty());
    EXPECT_TRUE(data.PreBoostersByAmulets.empty());
    EXPECT_TRUE(data.CollectItems.empty());
}

TEST_F(GivenBonusTest, TheSecondLightFollowsWhenOnlyOneHasRoom) {
    field->Clear();
    field->PreBoosters->Add(std::vector{PrestartBoosterId::Light});
    // Only chip 1 can make way, and Light needs two places. The emitters bring new chips once the
    // bomb has cleared the row.
    field->Draw(*FieldJson::Load(TextBoard::Json({"S1B"}, R"("Steps": 9,
        "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}], "Items": [{"Type": "Emitter"}, {"I": 1, "Type": "Emitter"},
        {"I": 2, "Type": "Emitter"}]})"),
        "test"));
    ForgetDeadStart();
    field->Play();
    Pass(3);
    EXPECT_EQ(Count(ItemType::LightH), 1);
    EXPECT_EQ(Count(ItemType::LightV), 0);
    EXPECT_TRUE(Fires(ItemType::Bomb)) << "the board is deaf while it waits for room";
    // The blast takes the LightH along, and the LightV lands on one of the new chips. The pair
    // costs one booster, although its halves came at different times.
    Pass(5);
    EXPECT_EQ(Count(ItemType::LightH), 0);
    EXPECT_EQ(Count(ItemType::LightV), 1);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Light), stock - 1);
    EXPECT_EQ(errors, std::vector<std::string>());
}

/// Bonuses take no bonus.
TEST_F(GivenBonusTest, LetsThePlayerGoOnWhereNothingHasRoom) {
    field->Clear();
    field->PreBoosters->Add(std::vector{PrestartBoosterId::Sun});
    // Four bonuses and no chip, so neither the sun nor the spinner has a place. The mouse has to
    // be free all the same, and nothing is paid yet.
    field->Draw(*FieldJson::Load(TextBoard::Json({"BBHB"}), "test"));
    ForgetDeadStart();
    field->Play();
    auto landed = GiveSpinners(1);
    Pass(1);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(CountBonuses(), 4);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun), stock);

    // Two of the four bonuses become chips, which is just enough room for the two that wait: 4 - 2
    // + 2 = 4.
    for (int col : {0, 1}) {
        At(col, 0)->Chip->Kill();
        Item* chip = Put(ItemType::SimpleChip, At(col, 0));
        chip->SetColor(1 + col);
        chip->Draw(field->View->SceneObject, At(col, 0)->Pos);
        At(col, 0)->Refresh();
    }
    Pass(3);
    EXPECT_TRUE(landed.IsDone());
    EXPECT_EQ(CountBonuses(), 4);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun), stock - 1);
    EXPECT_FALSE(Game::Mouse->Locked());
}

TEST_F(GivenBonusTest, WhatFoundNoRoomDoesntComeInTheNextLevel) {
    auto play = [this](PrestartBoosterId chosen, const Rows& rows) {
        field->Clear();
        field->PreBoosters->Add(std::vector{chosen});
        field->Draw(*FieldJson::Load(TextBoard::Json(rows), "test"));
        ForgetDeadStart();
        field->Play();
    };
    play(PrestartBoosterId::Sun, {"BBHB"});
    // Now a sun and a spinner are owed. The next board has room for both, so either would show in
    // the count if it outlived Clear.
    auto landed = GiveSpinners(1);
    Pass(2);
    play(PrestartBoosterId::Bomb, {"12312", "23123", "31231", "11211"});
    Pass(3);
    EXPECT_EQ(CountBonuses(), 1);
    EXPECT_EQ(Count(ItemType::Bomb), 1);
}

// Waits for the result and appends it. The coroutine keeps the awaited object itself but only a
// pointer to the vector, so the vector has to outlive it.
static Engine::Async<> Note(Engine::Async<bool> awaited, std::vector<bool>* results) {
    results->push_back(co_await awaited);
}

TEST_F(GivenBonusTest, TellsWhenTheSpinnersOfAVideoHaveLanded) {
    auto give = [&](int count, std::vector<bool>& results) { Note(GiveSpinners(count), &results).Forget(); };
    std::vector<bool> none, some, left;
    Play({"12312", "23123", "31231", "11211"});
    Settle();
    // With nothing to give, the answer is false at once, before a frame has run.
    give(0, none);
    EXPECT_EQ(none, std::vector{false});
    // Two gifts overlap. Each gets its own answer, and the mouse is free again when both are down.
    give(1, some);
    give(2, some);
    Pass(.5f);
    EXPECT_TRUE(some.empty());
    EXPECT_TRUE(Game::Mouse->Locked());
    Pass(2);
    EXPECT_EQ(some, (std::vector{true, true}));
    EXPECT_EQ(field->Items->Find(ItemType::Spinner).size(), 3u);
    EXPECT_TRUE(Heard("m3_bonus_create_by_sun_sound"));
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_TRUE(Fires(ItemType::Spinner));
    Settle();

    give(3, left);
    // After .3 seconds the spinners are still on their way. Clear has to answer with false and
    // unlock the mouse by itself, as no frame runs before the checks.
    Pass(.3f);
    field->Clear();
    EXPECT_EQ(left, std::vector{false});
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(errors, std::vector<std::string>());
}

/// The board goes on under a video. What its spinners replace counts for goals, so they would win a level whose loss is
/// on the screen.
TEST_F(GivenBonusTest, SpinnersOfAVideoWaitWhileTheLevelIsLost) {
    field->SetLevelNumber(7);
    // The board holds only colours that the goals ask for, so each chip replaced takes one off
    // their sum of 3 * 9 = 27.
    Play({"12312", "23123", "31231", "11211"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 9},
        {"Item": "SimpleChip", "Color": 2, "Count": 9}, {"Item": "SimpleChip", "Color": 3, "Count": 9}])");
    Settle();
    field->Lose(FieldStatus::NoSteps);
    // Given after the loss, the spinners wait without locking the mouse until AddStepsAndResume
    // lets the level go on.
    auto landed = GiveSpinners(3);
    Pass(3);
    EXPECT_EQ(CountBonuses(), 0);
    EXPECT_FALSE(Game::Mouse->Locked());

    field->AddStepsAndResume(5);
    Pass(3);
    EXPECT_TRUE(landed.IsDone());
    EXPECT_EQ(CountBonuses(), 3);
    int left = 0;
    for (const Task* goal : field->Tasks->List) left += goal->Count;
    EXPECT_EQ(left, 27 - 3) << "what they replace counts";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(GivenBonusTest, TheSpinnersOfAVideoComeFlyingToTheirPlaces) {
    Play({"12312", "23123", "31231", "11211"});
    Settle();
    auto landed = GiveSpinners(2);
    // The first map keeps where a spinner was first seen, the second where it was a frame ago.
    std::map<const Item*, Engine::Vec3> starts, places;
    auto layer = [](const Item* spinner) {
        return spinner->View->SceneObject->GetBelow<Engine::ClipRenderer>()->GetLayer();
    };
    for (int frame = 0; frame < 180; frame++) {
        Frame();
        for (const Item* spinner : field->Items->Find(ItemType::Spinner)) {
            if (!spinner->View) continue;
            const Engine::Vec3 place = spinner->View->PosGlobal();
            // The insertion succeeds only when a spinner is new, and then its layer is checked.
            // From the next frame on its step is checked, for which the second map has an entry by
            // then.
            if (starts.try_emplace(spinner, place).second) EXPECT_EQ(layer(spinner), Engine::SortingLayer::Interfaces);
            else EXPECT_LT((place - places[spinner]).XY().Length(), Cell::Size) << "without a leap";
            places[spinner] = place;
        }
    }
    EXPECT_EQ(starts.size(), 2u);
    for (const auto& [spinner, start] : starts) {
        // A spinner may have moved a little when it is first seen, so it may be up to one cell
        // away from the (0, 5) that GiveSpinners names.
        EXPECT_LT((start.XY() - Engine::Vec2(0, 5)).Length(), Cell::Size) << "from where the player saw them";
        EXPECT_EQ(spinner->View->Pos(), spinner->Cell->Pos);
        EXPECT_EQ(spinner->View->Depth(), At(0, 3)->Chip->View->Depth()) << "like the chips";
        EXPECT_EQ(
            spinner->View->SceneObject->GetBelow<Engine::ClipRenderer>()->GetLayer(), Engine::SortingLayer::Default)
            << "under what opens over the board";
    }
}

TEST_F(GivenBonusTest, PutsBonusesIntoMarkedCellsLast) {
    Play({"123"});
    Settle();
    Cell* marked[]{At(0, 0), At(2, 0)};
    for (Cell* cell : marked) {
        // The cell learns of the mark before a place is looked for. A marked cell can still take a
        // bonus, but the unmarked middle one goes first.
        Put(ItemType::AntiBooster, cell);
        cell->RefreshCans();
    }
    EXPECT_EQ(field->BonusesSpreader->FindCellToSpawn(), At(1, 0));
    // The cell passed in is left out, so only marked ones remain and either will do.
    Cell* next = field->BonusesSpreader->FindCellToSpawn(At(1, 0));
    EXPECT_TRUE(next == marked[0] || next == marked[1]);
}
