/*
 * Draws the shipped levels from their JSON files and looks at the boards as they stand, without
 * playing a move. EachBoard does the drawing and hands the level's number to a check, which reads
 * the board from the fixture's shared field. One test looks for holes, possible swaps and goals
 * that can be told apart. The other notes which kinds the levels bring and compares them with the
 * lessons in both directions. The errors gathered on the way are compared once, after the last
 * level.
 */
#include "engine/Enum.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldTasks.h"
#include "tutorials/LevelOfLesson.h"
#include <set>

using namespace Games;

/// What a player meets, level by level.
class ShippedLevelsTest : public DrawnBoardTest {
protected:
    /// Draws every level some times, as chance colours it.
    template <class F> void EachBoard(int times, F&& check) {
        std::string file;
        // The first number without a file ends the walk, so levels behind a gap in the numbering
        // are not reached.
        for (int level = 1; Engine::Files::HasShipped(file = Engine::Format("levels/level_{0}.json", level)); level++) {
            SCOPED_TRACE(file);
            const FieldJson json = *FieldJson::Load(*Engine::Files::ReadShipped(file), file);
            for (int seed = 1; seed <= times; seed++) {
                // Seeding before the board is drawn gives the same boards on every run.
                Engine::Random::Seed(std::uint64_t(seed));
                field->Clear();
                field->SetLevelNumber(level);
                field->Draw(json);
                check(level);
            }
        }
        EXPECT_EQ(errors, std::vector<std::string>());
    }
    int CountSwaps() const {
        int count = 0;
        for (Cell* cell : field->Cells->List)
            for (Direction side : {Direction::Right, Direction::Bottom}) {
                Cell* next = cell->Neighbors[int(side)];
                count += field->Swaps->CanExecute(cell, next) &&
                    FieldHints::CalcMatchTypeAfterSwap(field->Cells->MatchColors, cell, next) != ItemType::None;
            }
        return count;
    }
    /// The board's kinds, and those that will fall in.
    std::set<ItemType> Kinds() const {
        std::set<ItemType> kinds;
        for (int i = 1; i < ItemTypesCount; i++)
            if (field->Items->Any(ItemType(i)) || field->Emitters->CalcLayersFromEmitters(ItemType(i)) > 0)
                kinds.insert(ItemType(i));
        return kinds;
    }
};

TEST_F(ShippedLevelsTest, BoardsStartFullWithMovesAndClearGoals) {
    EachBoard(5, [&](int) {
        for (const Cell* cell : field->Cells->List) {
            // An item that belongs on a chip, in a cell without one, shows a hole even where
            // nothing can fall in.
            const bool covered = !(ItemsSettings::OnChip() & cell->Items.GetTypes()).IsEmpty();
            EXPECT_FALSE(cell->Items.Bg() && !cell->Chip && (cell->Cans().Fall() || covered))
                << "a hole at " << cell->Col << ", " << cell->Row;
        }
        EXPECT_GE(CountSwaps(), 3);
        std::set<std::string> icons;
        for (const Task* task : field->Tasks->List) {
            // The set is made anew for each board, so an icon may come back in another level but
            // not within one.
            EXPECT_TRUE(icons.insert(task->GetIcon()).second) << "two goals are drawn as " << task->GetIcon();
            // Lumps throw stones, and castles bring sand, while one plays.
            const bool comes = task->ItemType == ItemType::Stone || task->ItemType == ItemType::Sand;
            EXPECT_TRUE(task->Count > 0 || comes) << task->GetIcon() << " is a goal of which the level has none";
        }
    });
}

TEST_F(ShippedLevelsTest, EveryKindIsTaughtWhereItComesFirstAndComesBack) {
    TutorialSettingsDict lessons;
    lessons.ReadText("match3_tutorials", Engine::Files::ReadShipped("settings/match3_tutorials.json").value());
    std::map<ItemType, std::vector<int>> levels;
    int last = 0;
    EachBoard(1, [&](int level) {
        last = level;
        // Levels come in rising order and are drawn once here, so the first entry is where a kind
        // first appears and the size tells in how many levels it does.
        for (ItemType kind : Kinds()) levels[kind].push_back(level);
    });
    std::map<ItemType, int> taught;
    for (const auto& [id, lesson] : lessons.CheatGetAll())
        for (const TutorialAreaSettings& area : lesson.Areas)
            if (auto kind = Engine::EnumParse<ItemType>(area.SpecCoords); kind && area.Type == AreaType::Field &&
                lesson.EndCondition != EndCondition::OnMatch)  // else the player's own swap has made it
                taught[*kind] = id;
    // With no lessons read, the loop below would pass without checking anything.
    EXPECT_GT(taught.size(), 30u);
    for (const auto& [kind, id] : taught) {
        SCOPED_TRACE(Engine::EnumName(kind));
        // This has to stop the test, as levels[kind] would otherwise add an empty list and its
        // first entry would be read.
        ASSERT_TRUE(levels.contains(kind)) << "there is a lesson, but no level that brings it";
        EXPECT_EQ(LevelOfLesson(lessons, id), Engine::Format("level_{0}", levels[kind][0]));
        // With 50 levels, a kind met just once may come in level 41, but not in level 40.
        EXPECT_TRUE(levels[kind].size() > 1 || levels[kind][0] > last - 10) << "it is taught, and never comes again";
    }
    // These need no lesson of that kind, or make no appearance of their own.
    const std::set<ItemType> others{ItemType::SimpleChip, ItemType::Bg, ItemType::Emitter, ItemType::Mail,
        ItemType::Moves, ItemType::TeleportIn, ItemType::TeleportOut, ItemType::Box, ItemType::Butterfly,
        ItemType::Coconut, ItemType::Stone, ItemType::AntiBooster, ItemType::Spinner, ItemType::LightH,
        ItemType::LightV, ItemType::LightX, ItemType::Bomb, ItemType::Sun, ItemType::Key};
    for (const auto& [kind, found] : levels)
        EXPECT_TRUE(taught.contains(kind) || others.contains(kind))
            << "level " << found[0] << " brings the first " << Engine::EnumName(kind)
            << ": assets/settings/match3_tutorials.json has no lesson that shows it";
}
