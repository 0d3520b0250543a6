/*
 * Checks the bookkeeping of a board that nothing is drawn for: ids and reuse of items, counted
 * activities, the event of coming to rest, what a stack of items permits, locks, and how a match
 * spreads. The tests change the field directly and read back counts, flags and logged errors. Some
 * build up state step by step, so their lines can't be reordered freely.
 */
#include "match3/BoardTest.h"
#include "match3/rules/FieldSteps.h"

using namespace Games;

TEST_F(BoardTest, NumbersItemsFromOneAndForgetsTheKilled) {
    Item* first = field->Items->Create(ItemType::SimpleChip);
    Item* second = field->Items->Create(ItemType::Bg);
    EXPECT_EQ(first->Id, 1u);
    EXPECT_EQ(second->Id, 2u);
    std::vector<ItemType> left;
    Subscriber<ItemType> gone{[&](ItemType type) { left.push_back(type); }};
    field->Items->OnChange.Subscribe(&gone);

    // Life turns false once the item dies, while the plain pointer stays usable because a killed
    // item is parked, not freed.
    Engine::Life<Item> life(first);
    first->Kill();
    EXPECT_FALSE(life);
    EXPECT_EQ(field->Items->Find(1), nullptr);
    EXPECT_EQ(field->Items->Find(2), second);
    EXPECT_EQ(left, std::vector{ItemType::SimpleChip});
    // A second kill just logs. The listener isn't told again, as the size of 1 checked further
    // down shows.
    first->Kill();
    EXPECT_TRUE(Logged("SimpleChip already killed!"));

    Item* third = field->Items->Create(ItemType::SimpleChip);
    EXPECT_EQ(third, first) << "parked items serve again";
    // The object is the old one but its number goes on from 2 to 3, so an id kept from the killed
    // item can't find its successor. Clearing the board starts again at 1.
    EXPECT_EQ(third->Id, 3u);
    field->Clear();
    EXPECT_EQ(left.size(), 1u) << "a board that is cleared tells nobody";
    EXPECT_EQ(field->Items->Create(ItemType::Bg)->Id, 1u);
    EXPECT_THROW(field->Items->Create(ItemType::Moves), std::exception);
}

TEST_F(BoardTest, CountsATokenOnce) {
    FieldActivity token, delayed;
    token.TryStart(field.get());
    token.TryStart(field.get());
    // The third argument-free start above counts, this one is delayed and kept out of
    // CountActivities, so the sum is 1 and not 2.
    delayed.TryStart(field.get(), true);
    EXPECT_EQ(field->CountActivities(), 1);
    EXPECT_FALSE(field->IsStable());
    token.TryStop(field.get());
    // Stopping a stopped token does nothing; were it to count down again, an error would be logged
    // and the check below would fail.
    token.TryStop(field.get());
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_TRUE(field->IsStable()) << "a delayed token doesn't make the board busy";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    field->DecActivity(false);
    EXPECT_TRUE(Logged("Activities already <= 0!"));
    delayed.TryStop(field.get());
    // With its token stopped the delayed count has nothing left to take, and here that throws,
    // while the ordinary count merely logs.
    EXPECT_THROW(field->DecActivity(true), std::exception);
}

TEST_F(BoardTest, DecidesOnceEachTimeItComesToRest) {
    int stable = 0;
    field->SetLevelNumber(1);
    field->Steps->Init(5);
    field->OnFieldStable.Add([&] { stable++; });
    // A hundred steps at rest raise one event. SetUnstable is what arms the next one.
    for (int i = 0; i < 100; i++) field->LateStep();
    EXPECT_EQ(stable, 1);
    field->SetUnstable();
    field->LateStep();
    EXPECT_EQ(stable, 2);
}

TEST_F(BoardTest, TakesWhatAnItemMayDoFromTheLayersOfItsCell) {
    struct Case {
        std::vector<ItemType> items;
        ItemType hitting;
        // The columns of ones and zeros below follow this order. Ice over a chip, for instance,
        // reads 0, 0, 1, 0, 0, 0: the chip neither falls nor swaps but still matches.
        bool fall, swap, match, hitKey, hitSand, byNeighbor;
    };
    const ItemType Bg = ItemType::Bg, Chip = ItemType::SimpleChip, None = ItemType::None;
    for (const Case& c : std::vector<Case>{
             {{}, None, 0, 0, 0, 0, 0, 0},
             {{Bg}, None, 1, 1, 0, 0, 0, 0},
             {{Bg, Chip}, Chip, 1, 1, 1, 0, 0, 0},
             {{Bg, Chip, ItemType::Sand}, Chip, 1, 1, 1, 0, 1, 0},
             {{Bg, ItemType::Sand}, None, 1, 1, 0, 0, 1, 0},
             {{Bg, Chip, ItemType::Key}, Chip, 1, 1, 1, 1, 0, 0},
             {{Bg, ItemType::Bomb}, ItemType::Bomb, 1, 1, 0, 0, 0, 0},
             {{Bg, ItemType::Box}, ItemType::Box, 0, 0, 0, 0, 0, 1},
             {{Bg, Chip, ItemType::Box}, ItemType::Box, 0, 0, 0, 0, 0, 1},
             {{Bg, ItemType::Sand, ItemType::Box}, ItemType::Box, 0, 0, 0, 0, 0, 1},
             {{Bg, Chip, ItemType::Ice}, ItemType::Ice, 0, 0, 1, 0, 0, 0},
             {{Bg, Chip, ItemType::Key, ItemType::Ice}, ItemType::Ice, 0, 0, 1, 0, 0, 0},
             {{Bg, Chip, ItemType::SoapBubble}, ItemType::SoapBubble, 1, 1, 1, 0, 0, 0},
         }) {
        field->Clear();
        std::string named;
        for (ItemType type : c.items) {
            Put(type, At(3, 4));
            named += Engine::EnumName(type) + " ";
        }
        // No step of the field runs in this loop, so the cell is refreshed by hand before its
        // rights are read.
        At(3, 4)->Refresh();
        const Cans& cans = At(3, 4)->Cans();
        EXPECT_EQ(At(3, 4)->HittingItemType, c.hitting) << named;
        EXPECT_EQ(cans.Fall(), c.fall) << named;
        EXPECT_EQ(cans.Swap(), c.swap) << named;
        EXPECT_EQ(cans.Match(), c.match) << named;
        EXPECT_EQ(cans.HitKey(), c.hitKey) << named;
        EXPECT_EQ(cans.HitSand(), c.hitSand) << named;
        EXPECT_EQ(cans.HitByNeighbor(), c.byNeighbor) << named;
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoardTest, RefreshesACellOnlyWhenAllItsLocksAreBack) {
    Cell* cell = At(0, 0);
    Put(ItemType::Bg, cell);
    Put(ItemType::SimpleChip, cell)->SetColor(3);
    cell->Refresh();
    EXPECT_EQ(field->Cells->MatchColors(0, 0), 3);
    // The flag is put down here so that the check after the last unlock sees what the refresh
    // itself raised.
    field->SetDirty(false);

    // Two locks taken at once make one activity. While they hold, the cell reports colour -1
    // instead of 3 and so can't join a match.
    cell->Lock(CellLocks::Hitting | CellLocks::Creating);
    cell->SetHitting(Hitting::Create(HittingType::ByMatch, 3));
    EXPECT_TRUE(cell->Locked());
    EXPECT_EQ(field->Cells->MatchColors(0, 0), -1);
    EXPECT_EQ(field->CountActivities(), 1);
    cell->Unlock(CellLocks::Hitting);
    // Giving back Hitting wipes the stored hit at once, though Creating still holds the cell.
    EXPECT_EQ(cell->Hitting.Id, 0);
    EXPECT_TRUE(cell->Locked()) << "a part given back is no refresh";
    EXPECT_EQ(field->CountActivities(), 1);
    // The soft form accepts a lock that isn't held. The plain Unlock of Moving at the end logs an
    // error for the same case.
    cell->UnlockSoft(CellLocks::Swapping);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    cell->Unlock(CellLocks::Creating);
    EXPECT_FALSE(cell->Locked());
    EXPECT_EQ(field->Cells->MatchColors(0, 0), 3);
    EXPECT_TRUE(field->IsStable() == false && field->CountActivities() == 0) << "the refresh asks for another pass";

    cell->Lock(CellLocks::Hitting);
    cell->Lock(CellLocks::Hitting);
    EXPECT_TRUE(Logged("Cell (0,0) already has lock Hitting"));
    cell->Unlock(CellLocks::Hitting);
    cell->Unlock(CellLocks::Moving);
    EXPECT_TRUE(Logged("Cell (0,0) has NOT lock Moving"));
}

TEST_F(BoardTest, SpreadsAMatchToNeighboursButNoBonus) {
    for (int col : {2, 3}) Put(ItemType::Bg, At(col, 2));
    auto fill = [&] {
        Put(ItemType::SimpleChip, At(2, 2))->SetColor(1);
        // The box outlives the first round, so the second call adds a chip without stacking
        // another box.
        if (!At(3, 2)->Items.Has(ItemType::Box)) Put(ItemType::Box, At(3, 2));
        field->Cells->Refresh();
    };
    fill();
    unsigned box = At(3, 2)->Items.Get(ItemType::Box)->Id;
    Engine::Life<Item> hit(At(3, 2)->Items.Get(ItemType::Box));
    At(2, 2)->HitByBonus(Hitting::Create(HittingType::ByBonus));
    EXPECT_EQ(At(2, 2)->Chip, nullptr);
    EXPECT_TRUE(field->Items->Has(box));

    fill();
    At(2, 2)->Lock(CellLocks::Hitting);
    At(2, 2)->SetHitting(Hitting::Create(HittingType::ByMatch, 1));
    // Read before the hit, as the box may be gone after it. The check below therefore asks for
    // life first and accepts a box that died, lost power or is locked for its hit.
    int power = hit->Power;
    At(2, 2)->Hit();
    EXPECT_TRUE(!hit || hit->Power < power || At(3, 2)->Locked()) << "the box beside the match is hit";
}
