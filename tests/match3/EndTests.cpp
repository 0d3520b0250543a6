/*
 * Ends levels by win, loss or leaving and checks what the level's owner is told, how often, and
 * what stays locked or running afterwards. The fixture is that owner: its callbacks count the
 * calls and keep the continuations they are handed, so that a test can call them late, twice or
 * not at all. A typical test draws a board, lets it settle, forces the goals to completion and
 * then steps frames until the win arrives. The last test leaves a real level at random moments
 * instead.
 */
#include "core/AppPauseManager.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/GoalPlayer.h"
#include "match3/rules/FieldExitLogic.h"
#include "match3/rules/FieldLosingLogic.h"
#include "match3/rules/FieldPreBoosters.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/IM3Level.h"
#include "match3/rules/IM3Panels.h"

using namespace Games;

/// Wins and losses as the board's owner hears them.
class EndTest : public DrawnBoardTest, public IM3Level {
protected:
    int started = 0, won = 0, coins = 0;
    // With `waits` set, the callback that starts the last blast is kept instead of called, so the
    // test decides when it runs. `asked` follows the question about leaving: true from the asking
    // until it is withdrawn.
    bool waits = false, asked = false;
    int moves = 0;
    void OnMatch() override { moves++; }
    Engine::Call<void()> startLastBlast;  // while it waits
    void OnLevelStartWin() override { started++; }
    void OnLevelTasksComplete(Engine::Call<void()> start) override {
        if (waits) startLastBlast = std::move(start);
        else start();
    }
    void OnLevelWin(int totalCoins) override { won++, coins = totalCoins; }
    int lost = 0;
    std::vector<int> movesBought;  // as the statistics tell it
    Engine::Call<void(int)> playOn;
    int givenUp = 0;
    Engine::Call<void()> giveUp;
    void OnLevelGivenUp() override { givenUp++; }
    // Neither answer is called here. The test plays the player and may give both, or one of them
    // twice; another loss would replace the two that are kept.
    void OnLevelLose(FieldStatus, Engine::Call<void(int)> resume, Engine::Call<void()> accept) override {
        lost++;
        playOn = std::move(resume);
        giveUp = std::move(accept);
    }
    void AskToExit(Engine::Call<void()>, Engine::Call<void()>) override { asked = true; }
    void StopAskingToExit() override { asked = false; }

    // The base must have set up first, since the lines after it use `field`. Only once `Level`
    // points here do the callbacks above hear of anything.
    void SetUp() override {
        DrawnBoardTest::SetUp();
        Game::Mouse->Init();
        field->SetLevelNumber(7);
        field->Level = this;
    }
    // Counts the goals down directly, without a match or a chip in flight, so the win begins from
    // whatever state the board is in. Goals that are complete already are passed over.
    void Complete() {
        for (Task* task : field->Tasks->List)
            while (!task->Completed) task->DecCount();
    }
    /// False when it takes more than a minute.
    bool WaitForTheEnd() {
        // A win counted earlier ends the loop before its first frame, so a test that waits for
        // several wins has to set `won` back to 0 before each.
        for (int frame = 0; frame < 3600 && !won; frame++) Frame();
        return won;
    }
    // The placeholder takes the number of moves. Three chips of colour 1 are just what one match
    // of three brings.
    static constexpr const char* oneGoal = R"("Steps": {0}, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 3}])";
};

TEST_F(EndTest, ChipsStillFlyingOnTheLastMoveWin) {
    Play({"1211", "3433"}, Engine::Format(oneGoal, 1));
    Settle();
    // The upper row 1211 becomes 2111, so three ones match and the single move is spent. The goal
    // is met only by these three chips, after the moves have run out, and that must still be a
    // win.
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    EXPECT_EQ(field->Steps->Left(), 0);
    // Turning 3433 into 4333 would be a match as well, so nothing but the missing move can refuse
    // it.
    EXPECT_FALSE(SwapsByFinger(*field, At(0, 1), At(1, 1))) << "there was no move left for another match";
    EXPECT_TRUE(WaitForTheEnd());
    EXPECT_EQ(field->Status(), FieldStatus::Win);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(won, 1);
}

TEST_F(EndTest, MovesLeftBecomeLightsInEvenBatches) {
    Engine::Random::Seed(1);
    Rows rows;  // 60 cells
    for (int row = 0; row < 6; row++) rows.push_back(row % 2 ? "3434343434" : "1212121212");
    Play(rows, Engine::Format(oneGoal, 10));
    Settle();
    // A tenth of 60 cells allows 6 lights at a time. Ten moves need two batches at that limit, and
    // they are split as 5 and 5 rather than 6 and 4, so 5 moves are left after the first.
    field->Settings.LastBlastMaxProc = .1f;
    // Read before the goals are completed, so that the swap refused below is one the board itself
    // has offered.
    const Cell *from = field->Hints->Current().CellFrom(), *to = field->Hints->Current().CellTo();
    Complete();
    EXPECT_FALSE(SwapsByFinger(*field, from, to)) << "moves are worth coins now";
    for (int frame = 0; frame < 600 && field->Steps->Left() == 10; frame++) Frame();
    EXPECT_EQ(field->Steps->Left(), 5) << "six would fit, but five and five is even";
    Pass(1);
    for (ItemType type : {ItemType::LightH, ItemType::LightV}) {
        EXPECT_TRUE(field->Items->Any(type)) << "of both kinds";
        for (const Item* light : field->Items->Find(type))
            EXPECT_TRUE(light->CellHitting->Items.Bg()) << "beside the board";
    }
    EXPECT_TRUE(WaitForTheEnd());
    EXPECT_GE(coins, 1);
    // The message is built only when the check fails, so `errors[0]` is not touched while the list
    // is empty. The other tests that end this way rely on it too.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(EndTest, MovesLeftArePaidOnASmallBoardToo) {
    Play({"121", "212"}, Engine::Format(oneGoal, 2));
    Complete();
    EXPECT_TRUE(WaitForTheEnd());
    EXPECT_EQ(field->Steps->Left(), 0);
    // Eleven of the twelve cells hold a B and only one an ordinary chip, while five moves wait to
    // be paid. As soon as the first are spent, all eleven must still be there.
    Play({"BBBBBBBBBBB1"}, Engine::Format(oneGoal, 5));
    Complete();
    for (int frame = 0; frame < 600 && field->Steps->Left() == 5; frame++) Frame();
    EXPECT_EQ(std::ranges::count(Read(12, 1)[0], 'B'), 11) << "they replace no bonus";
}

TEST_F(EndTest, EachWinRingsOnceTheLastChipHasLanded) {
    Game::Sounds->SetEnabled(true);
    for (int level : {1, 2}) {
        Play({"1211", "3433"}, Engine::Format(oneGoal, 1));
        Settle();
        // The sound may have been heard in an earlier round, so only a time from this round on
        // counts as a ring. That is how the second win is shown to ring for itself.
        const float begun = Engine::Time::Frame();
        auto rings = [&] { return HeardAt("m3_last_goal_sound") >= begun; };
        field->UserListener->TrySwap(At(0, 0), At(1, 0));
        const Task& goal = *field->Tasks->List[0];
        while (!goal.Completed) Frame();
        // A goal is complete once its chips are counted, but `Items` still holds those on their
        // way. The sound has to stay silent until that list is empty.
        while (!goal.Items.empty()) {
            EXPECT_FALSE(rings());
            Frame();
        }
        EXPECT_TRUE(rings()) << level;
    }
}

/// Lessons wait for it.
TEST_F(EndTest, ALevelHearsOfEachMove) {
    Play({"1211.B", "3433.2"});
    Settle();
    // Swapping the 1 with the 3 below it lines up no three, so it is no move and the count stays
    // 0. The next swap makes 2111 and counts, and so does the tap on the B, which needs no swap.
    EXPECT_FALSE(SwapsByFinger(*field, At(0, 0), At(0, 1)));
    Settle();
    EXPECT_EQ(moves, 0);
    EXPECT_TRUE(SwapsByFinger(*field, At(0, 0), At(1, 0)));
    Settle();
    EXPECT_EQ(moves, 1);
    TapsByFinger(At(5, 0));
    EXPECT_EQ(moves, 2);
}

TEST_F(EndTest, ALastBlastThatAPauseHasEndedDoesntComeAgain) {
    waits = true;
    Play({"212121212121", "121212121212"}, Engine::Format(oneGoal, 9));
    Settle();
    Complete();
    for (int frame = 0; frame < 600 && !startLastBlast; frame++) Frame();
    // The pause brings the win at once, though the last blast was never started. The callback kept
    // from before is stale by then, and calling it must neither pay again nor leave the mouse
    // locked.
    Game::PauseManager->OnStatusChanged(true);
    EXPECT_EQ(won, 1);
    startLastBlast();
    Pass(5);
    EXPECT_EQ(won, 1) << "it paid twice";
    EXPECT_FALSE(Game::Mouse->Locked());
}

TEST_F(EndTest, WhoIsAskedWhetherToLeaveMayWinMeanwhile) {
    Play({"1211", "3433"}, Engine::Format(oneGoal, 1));
    Settle();
    field->ExitLogic->OnExitClick();
    EXPECT_TRUE(asked);
    // Completing the goals withdraws the open question by itself. A click on the exit after that
    // must not bring it back, although the win has not been announced yet.
    Complete();  // by what was still flying
    EXPECT_FALSE(asked) << "there is nothing to leave any more";
    field->ExitLogic->OnExitClick();
    EXPECT_FALSE(asked);
    EXPECT_TRUE(WaitForTheEnd());
}

TEST_F(EndTest, EndsWithoutARoomForBonuses) {
    struct Case {
        Rows rows;
        int moves;
    };
    // Each board leaves bonuses little or no room, or has no moves to turn into any. A win that
    // waited for a bonus to be placed would hang here.
    for (const Case& c :
        std::vector<Case>{{{"xxx", "xxx"}, 5}, {{"_"}, 5}, {{"xBx"}, 3}, {{"1212"}, 0}, {{"SPHV"}, 0}, {{"."}, 4}}) {
        won = started = 0;
        Play(c.rows, Engine::Format(oneGoal, c.moves ? c.moves : 1));
        // The level is drawn with one move where the case asks for none, and the count is set to 0
        // afterwards.
        if (!c.moves) field->Steps->SetLeft(0);
        field->PreBoosters->Add(std::vector{PrestartBoosterId::Sun});  // whose turn never comes
        field->PreBoosters->TryActivate();
        Complete();
        EXPECT_TRUE(WaitForTheEnd()) << testing::PrintToString(c.rows);
        EXPECT_EQ(Game::Mouse->LocksCount(), 0);
        Pass(1);
        EXPECT_EQ(won, 1);
    }
}

TEST_F(EndTest, ATapSkipsTheBlastAndPaysOnce) {
    // Starts with the Back key free, so that the lock found during the blast, and its absence at
    // the end, both come from the win.
    Game::KeysManager->UnLock(Engine::Key::Back);
    maxKeys = 20;
    Play({"212121212121", "121212121212", "BHV212121212"}, Engine::Format(oneGoal, 9));
    Settle();
    Pass(.2f);  // a sound isn't started twice at once
    Complete();
    for (int frame = 0; frame < 600 && !field->WinningLogic->LastBlastActive(); frame++) Frame();
    EXPECT_EQ(field->Keys->NumCollected(), 0);
    EXPECT_TRUE(Game::KeysManager->IsLocked(Engine::Key::Back));
    const int moves = field->Steps->Left(), before = field->WinningLogic->Coins();
    int bonuses = 0;
    // Counts the bonuses lying on the board before the tap. Cells without a chip are skipped.
    for (const Cell* cell : field->Cells->List) bonuses += cell->Chip && BonusChip::IsBonus(cell->Chip->Type);
    Game::Mouse->OnMouseDownListeners({100, 100});
    // The second tap comes in the same frame as the first and must not pay again. No frame passes
    // before the checks either, so the tap itself has to bring the win.
    Game::Mouse->OnMouseDownListeners({100, 100});
    auto rings = [] {
        // Sound is switched on for the probe, so a silent result means that the win holds sounds
        // back and not that they are disabled. The sound counts as heard only if it started in
        // this very frame.
        Game::Sounds->SetEnabled(true);
        Game::Sounds->Play("m3_last_goal_sound");
        return HeardAt("m3_last_goal_sound") == Engine::Time::Frame();
    };
    EXPECT_EQ(won, 1);
    // Every move left and every bonus on the board counts as one, and four of them make a coin,
    // rounded down: nine moves and three bonuses add 12 / 4 = 3, eight and three add 11 / 4 = 2.
    EXPECT_EQ(coins, before + (moves + bonuses) / 4);
    EXPECT_GT(field->Keys->NumCollected(), 0) << "the blast would have hit some";
    EXPECT_FALSE(rings()) << "the popup's fanfare is heard alone";
    Pass(20);
    EXPECT_TRUE(rings()) << "and then what else the popup brings";
    EXPECT_EQ(won, 1) << "what still blasts changes nothing";
    EXPECT_FALSE(Game::KeysManager->IsLocked(Engine::Key::Back));

    // The next level must not begin mute, however early this one is left.
    Play({"212121212121", "121212121212"}, Engine::Format(oneGoal, 9));
    Settle();
    Pass(.2f);  // a sound isn't started twice at once
    Complete();
    for (int frame = 0; frame < 600 && !field->WinningLogic->LastBlastActive(); frame++) Frame();
    Game::Mouse->OnMouseDownListeners({100, 100});
    EXPECT_FALSE(rings());
    // Leaves the level while sounds are still held back. A second later they must be heard again
    // without another level having been played.
    field->Clear();
    Pass(1);
    EXPECT_TRUE(rings());
}

TEST_F(EndTest, ALossIsPlayedOnOnce) {
    Play({"1211", "3433"}, Engine::Format(oneGoal, 1));
    Settle();
    field->Statistics->OnLevelStart();
    field->Statistics->OnActionListeners.Add([this](const Match3StatisticsAction& action) {
        if (action.Type == FieldActionType::BuyMoves) movesBought.push_back(action.SubType);
    });
    field->Lose(FieldStatus::NoSteps);
    const int left = field->Steps->Left();
    for (int answers : {1, 2}) {  // bought, and then the video ends as well
        // Only the first answer counts. If one move was left, both rounds read 6, never 11, and
        // the statistics hold a single purchase of 5.
        playOn(5);
        EXPECT_EQ(field->Steps->Left(), left + 5) << answers;
    }
    EXPECT_EQ(movesBought, std::vector{5});
    giveUp();
    EXPECT_EQ(givenUp, 0) << "the player has paid to go on";
    Settle();
    EXPECT_TRUE(SwapsByFinger(*field));
}

TEST_F(EndTest, ALossWaitsForTheOptionsAndComesOnce) {
    struct Options final : IM3OptionsPanel {
        bool opened = false;
        bool Opened() const override { return opened; }
        void Close() override { Turn(false); }
        void Turn(bool on) {
            // The state changes before the listeners are called, so one that asks `Opened()` gets
            // the new answer.
            opened = on;
            OnChangeOpenedListeners();
        }
    } options;
    field->ExitLogic->SetPanel(&options);
    // No chip has colour 5, so the one move cannot meet the goal and must end in a loss.
    Play({"1211.", "3433.", "", "1121."}, R"("Steps": 1, "Tasks": [{"Item": "SimpleChip", "Color": 5, "Count": 3}])");
    Settle();
    EXPECT_TRUE(SwapsByFinger(*field, At(0, 0), At(1, 0)));
    options.Turn(true);
    Pass(5);
    EXPECT_EQ(lost, 0) << "it comes over the options";
    options.Turn(false);
    Settle();
    EXPECT_EQ(lost, 1);
    Blast(0, 1);  // by what was still on its way
    Settle();
    EXPECT_EQ(lost, 1);
}

TEST_F(EndTest, WhatTheLastMoveStillOwesComesBeforeTheLoss) {
    PlayWith(R"({"Type": "CandyGenerator", "Power": 1})", R"({"Item": "Candy", "Count": 9})", {"_1.B", "_."});
    // The lock keeps the candy from coming out: the generator is hit, but its candy stays owed.
    // The moves are then set to 0 and the lock released, so the loss and the candy become due
    // together.
    At(1, 0)->Lock(CellLocks::Hitting);
    Blast(0, 0);
    Pass(2);
    ASSERT_EQ(Count(ItemType::Candy), 0) << "there is no room yet";
    field->Steps->SetLeft(0);
    At(1, 0)->Unlock(CellLocks::Hitting);
    for (int frames = 0; frames < 600 && !lost; frames++) Frame();
    EXPECT_EQ(lost, 1);
    EXPECT_EQ(Count(ItemType::Candy), 1);
}

TEST_F(EndTest, LevelZeroGoesOnWithFiveMoves) {
    field->SetLevelNumber(0);
    Play({"21211", "13433", "21212"},
        Engine::Format(R"("Steps": 1, "Tasks": [{"Item": "SimpleChip", "Color": 5, "Count": 3}])"));
    Settle();
    // 21211 becomes 21121, which matches nothing, and no frame passes before the loss is called.
    // Level zero has to turn even such a loss into five moves, with play going on.
    field->UserListener->TrySwap(At(2, 0), At(3, 0));
    field->Steps->SetLeft(0);
    field->Lose(FieldStatus::NoSteps);
    EXPECT_EQ(field->Steps->Left(), 5);
    EXPECT_TRUE(field->UserPlaying());
    EXPECT_FALSE(field->LosingLogic->Active());
}

/// Whatever goes on, a level that is left holds on to nothing.
TEST_F(GameTest, ALevelCanBeLeftAtAnyMoment) {
    Game::Mouse->Init();
    const FieldJson level = *FieldJson::Load(Engine::Files::ReadShipped("levels/level_4.json").value(), "level_4");
    GoalPlayer player(3);
    Games::Field& field = *player.Field;
    // The generator's raw numbers are fixed by the standard for a given seed, so each run leaves
    // the level after the same numbers of frames, from 0 to 399.
    std::mt19937 dice(7);
    for (int visit = 0; visit < 60; visit++) {
        field.SetLevelNumber(4);
        field.Draw(level);
        field.Play();
        // Visits 0, 3, 6 and so on, 20 of the 60, are left while the level is ending; the others
        // in the middle of play.
        if (visit % 3 == 0)  // in the middle of the end
            for (Task* task : field.Tasks->List)
                while (!task->Completed) task->DecCount();
        player.PlayFrames(int(dice() % 400));
        field.Clear();
        // These stop the test at once, since whatever one visit left behind would also spoil the
        // counts of the visits after it.
        ASSERT_EQ(field.CountActivities(), 0);
        ASSERT_EQ(Game::Mouse->LocksCount(), 0);
        ASSERT_TRUE(field.Items->GetAll().empty());
        ASSERT_TRUE(Game::Mouse->OnMouseDownListeners.IsEmpty());
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}
