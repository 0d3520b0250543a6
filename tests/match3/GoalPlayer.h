/*
 * Plays levels by itself, frame by frame, and reports whether they were won, what was left and
 * what went wrong. Play sets up a level, waits until the board rests, lets Move choose and repeats
 * this until the field has a status. Move fills a grid with what the open goals want, rates swaps
 * and taps by it, blurs the ratings according to the skill and hands the best one to the field's
 * UserListener. The field, the grid and the dice are shared by all levels that one player plays.
 */
#pragma once
#include "core/Game.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"
#include "match3/rules/FieldWinningLogic.h"
#include "match3/rules/IM3Level.h"
#include <random>

/// Plays levels as people do, who differ in what they see and like. A game must exist.
class GoalPlayer final : public Games::IM3Level {
public:
    // The two cares multiply ratings, while guesses is the upper end of a random amount added to
    // each. So a move rated more than 1.5 above another can't lose to it for Decent, while at 1000
    // chance decides nearly everything.
    struct Skill {
        const char* name;
        float overlooks;       // the share of moves that it doesn't see
        float guesses;         // how far it misjudges a move
        float goals, bonuses;  // what it cares for
        bool fires, unites;    // knows that bonuses can be tapped, and joined
    };
    /// Goals first, makes and joins bonuses, overlooks a little.
    static constexpr Skill Decent{"decent", .15f, 1.5f, 1, 1, true, true};
    /// Sees half of the moves and judges them roughly.
    static constexpr Skill Casual{"casual", .5f, 4, 1, 1, true, false};
    /// Any move that matches. Nobody plays worse.
    static constexpr Skill Random{"random", 0, 1000, 0, 0, false, false};
    /// Makes fireworks and hardly looks at the goals.
    static constexpr Skill BonusLover{"bonuses", .25f, 1.5f, .3f, 2, true, true};

    struct Result {
        bool won = false;
        int movesLeft = 0, goalsLeft = 0, coins = 0;
        std::string fault;  // it didn't end as it should
    };

    explicit GoalPlayer(std::uint64_t seed, float framesPerSecond = 30) : dice(seed), delta(1 / framesPerSecond) {
        using namespace Games;
        Engine::Time::Restart();
        Engine::Time::Drive(1767225600);
        // The engine's random numbers and the player's own dice start from the same seed.
        Engine::Random::Seed(seed);
        for (const char* atlas : {"atlases/board.json", "atlases/effects.json"}) Engine::Sprites::LoadAtlas(atlas);
        Field = std::make_unique<Games::Field>();
        // The field keeps a pointer to this player, so the player must stay where it is in memory
        // while the field lives.
        Field->Level = this;
        Field->View->CreateSceneObject(Engine::SceneObject::Create("Board"));
    }

    /// To the end of the last blast, or to the loss.
    Result Play(const Games::FieldJson& level, int number, Games::HelpType help) {
        using namespace Games;
        Field->Clear();
        Field->Settings.Help = help;
        Field->SetLevelNumber(number);
        Field->Draw(level);
        Field->Play();
        // Counts the rounds in a row that found no move; a move sets it back to 0. A resting board
        // may lack a move for a while, so only a long wait is a fault.
        for (int idle = 0; Field->Status() == FieldStatus::None;) {
            if (!Wait([this] { return Field->HasRested() || Field->Status() != FieldStatus::None; }))
                return {.fault = "the board isn't still after two minutes"};
            if (Field->Status() != FieldStatus::None) break;
            if (Move()) idle = 0;
            else if (Frame(); ++idle > int(60 / delta)) return {.fault = "no move for a minute, and no end"};
        }
        // Moves and goals are read as they stand when the level is decided, before the wait for
        // the last blast. The coins are read after it.
        Result result{.won = Field->Status() == FieldStatus::Win, .movesLeft = Field->Steps->Left()};
        for (const Task* task : Field->Tasks->List) result.goalsLeft += task->Count;
        if (result.won && !Wait([this] { return Field->WinningLogic->Status() == FieldLastBlastStatus::None; }))
            result.fault = "the last blast doesn't end";
        result.coins = Field->WinningLogic->Coins();
        return result;
    }

    /// A move whenever the board rests.
    void PlayFrames(int count) {
        // Unlike Play, this runs exactly as many frames as asked, whatever becomes of the level.
        for (; count > 0; count--) {
            if (Field->UserPlaying() && Field->HasRested()) Move();
            Frame();
        }
    }

    std::unique_ptr<Games::Field> Field;
    Skill Talent = Decent;

private:
    // Both Play and PlayFrames get their frames from here, so the tweens are updated once for each
    // engine frame.
    void Frame() {
        Engine::App::Frame(delta);
        Games::YarTween::Update();
    }
    void OnLevelStartWin() override {}
    // There is nobody to wait for, so the last blast starts within the call. Play then waits for
    // its end.
    void OnLevelTasksComplete(Engine::Call<void()> startLastBlast) override { startLastBlast(); }
    void OnLevelWin(int) override {}

    // Runs a frame before each check, so at least one passes even if the condition holds already.
    // It gives up after 120 seconds of game time, about 3600 frames at 30 a second.
    template <class F> bool Wait(F&& isOver) {
        for (int left = int(120 / delta); left > 0; left--) {
            Frame();
            if (isOver()) return true;
        }
        return false;
    }

    // Carries out the best move found, or returns false and leaves the board as it is.
    bool Move() {
        using namespace Games;
        wanted.Fill(1);  // some goals only add to what has a worth
        for (const Task* task : Field->Tasks->List)
            if (!task->Completed) task->FillTargetsMap(wanted, goalMass);
        // Below any rating of 0 or more, so even a tap that gains nothing can be chosen.
        float best = -1;
        Cell *from = nullptr, *to = nullptr;
        auto consider = [&](float value, Cell* a, Cell* b) {
            // The first candidate can't be overlooked, as nothing is chosen yet. So a player who
            // has a move makes one.
            if (std::uniform_real_distribution<float>(0, 1)(dice) < Talent.overlooks && from) return;
            value += std::uniform_real_distribution<float>(0, Talent.guesses)(dice);
            if (value > best) best = value, from = a, to = b;
        };
        for (Cell* cell : Field->Cells->List) {
            // Right and Bottom reach each pair of neighbours once. At the edge there is no
            // neighbour, and CanExecute has to refuse that, since the pointer is used right after.
            for (Direction side : {Direction::Right, Direction::Bottom}) {
                Cell* next = cell->Neighbors[int(side)];
                if (!Field->Swaps->CanExecute(cell, next)) continue;
                if (BonusChip::IsBonus(cell->HittingItemType) && BonusChip::IsBonus(next->HittingItemType)) {
                    // Joining two bonuses is rated above making a sun, 12 against 9.
                    if (Talent.unites) consider(12 * Talent.bonuses, cell, next);
                } else if (float value = ValueOfSwap(cell, next); value > 0) {
                    consider(value, cell, next);
                }
            }
            if (Talent.fires && !cell->Locked() && cell->Cans().HitByDoubleClick())
                consider(ValueOfBlast(cell), cell, nullptr);
        }
        if (!from && !(Talent.fires && Talent.unites)) {  // nothing but bonuses is left
            // Decent both fires and unites, so the second call can't come here again. The player's
            // own skill is put back afterwards.
            const Skill own = std::exchange(Talent, Decent);
            const bool moved = Move();
            Talent = own;
            return moved;
        }
        if (!from) return false;
        if (to) Field->UserListener->TrySwap(from, to);
        else Field->UserListener->HitCellByDoubleClick(from);
        return true;
    }

    float ValueOfSwap(Games::Cell* a, Games::Cell* b) {
        using namespace Games;
        auto& colors = Field->Cells->MatchColors;
        float value = 0;
        // Asked before the colours are swapped below, as it works out the swap by itself.
        const ItemType made = FieldHints::CalcMatchTypeAfterSwap(colors, a, b);
        switch (made) {
            case ItemType::None:
                return 0;
            case ItemType::Sun:
                value += 9;
                break;
            case ItemType::Bomb:
                value += 6;
                break;
            case ItemType::LightH:
            case ItemType::LightV:
                value += 4;
                break;
            case ItemType::Spinner:
                value += 3;
                break;
            default:
                value += .5f;
        }
        // A bomb is worth 6 to Decent, 6 * 2 = 12 to BonusLover and 0 to Random. The 8 for a bonus
        // that a goal asks for isn't scaled.
        value *= Talent.bonuses;
        if (IsGoal(made)) value += 8;
        // Tries the swap in place. The colours are the field's own, so both swaps must be undone
        // before returning. A chip takes its worth along, hence the second grid.
        std::swap(colors(a->Col, a->Row), colors(b->Col, b->Row));
        std::swap(wanted(a->Col, a->Row), wanted(b->Col, b->Row));
        value += Talent.goals * (ValueOfLines(a) + ValueOfLines(b)) + .01f;  // any line is a move
        std::swap(colors(a->Col, a->Row), colors(b->Col, b->Row));
        std::swap(wanted(a->Col, a->Row), wanted(b->Col, b->Row));
        return value;
    }

    /// What the goals gain by a hit on that cell.
    float Worth(const Games::Cell* cell) const { return float(wanted(cell->Col, cell->Row) - 1) / goalMass; }

    /// Some levels ask for bonuses.
    bool IsGoal(Games::ItemType bonus) const {
        using namespace Games;
        // Both lights count as one kind, so a goal for either is served by the other as well.
        auto kind = [](ItemType type) { return type == ItemType::LightV ? ItemType::LightH : type; };
        return BonusChip::IsBonus(bonus) && std::ranges::any_of(Field->Tasks->List, [&](const Task* task) {
            return !task->Completed && kind(task->ItemType) == kind(bonus);
        });
    }

    /// What the goals gain by the lines through that cell, and by what stands beside them.
    float ValueOfLines(const Games::Cell* cell) {
        using namespace Games;
        const auto& colors = Field->Cells->MatchColors;
        const int color = colors(cell->Col, cell->Row);
        // Without this, neighbouring cells that have no colour would pass for a line.
        if (color <= 0) return 0;
        float sum = 0;
        for (auto [back, on] :
            {std::pair(Direction::Left, Direction::Right), std::pair(Direction::Top, Direction::Bottom)}) {
            auto next = [&](const Cell* at, Direction side) -> const Cell* {
                const Cell* found = at->Neighbors[int(side)];
                return found && colors(found->Col, found->Row) == color ? found : nullptr;
            };
            // Goes back to where the line begins and from there on to its end, so the cell may
            // stand anywhere in it.
            const Cell* first = cell;
            while (const Cell* before = next(first, back)) first = before;
            int length = 0;
            float value = 0;
            for (const Cell* at = first; at; at = next(at, on), length++) {
                value += Worth(at);
                for (const Cell* beside : at->Neighbors)
                    if (beside && beside->Cans().HitByNeighbor()) value += Worth(beside);
            }
            // With four in a row and two in a column only the four count. If both are long enough,
            // the cell where they cross is added twice.
            if (length >= 3) sum += value;
        }
        return sum;
    }

    // Estimates a tap by the kind of bonus: its row, its column, up to 5 by 5 cells for a bomb,
    // and for other kinds the cell and those next to it. What other bonuses in reach would set off
    // isn't counted.
    float ValueOfBlast(const Games::Cell* cell) const {
        using namespace Games;
        float value = IsGoal(cell->HittingItemType) ? 8 : 0;
        for (const Cell* other : Field->Cells->List) {
            const int dx = std::abs(other->Col - cell->Col), dy = std::abs(other->Row - cell->Row);
            const bool hit = cell->HittingItemType == ItemType::LightH ? dy == 0
                : cell->HittingItemType == ItemType::LightV            ? dx == 0
                : cell->HittingItemType == ItemType::Bomb              ? std::max(dx, dy) <= 2
                                                                       : dx + dy <= 1;
            if (hit) value += Talent.goals * Worth(other);
        }
        return value;
    }

    // The grid holds whole numbers, so worth is kept in hundredths.
    static constexpr int goalMass = 100;
    std::mt19937_64 dice;
    const float delta;
    // Filled anew by each Move, and changed for a moment while ValueOfSwap tries a swap.
    Games::Grid<int> wanted;
};
