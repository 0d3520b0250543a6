/*
 * Drives a real board frame by frame with seeded random moves and gathers each broken rule as text
 * in Faults. A round of Play lets a few frames or a full Settle pass, then tries a move; a level
 * whose status has left None is started anew. Time moves on through Frame, which also measures the
 * steps of moving chips, while Settle looks over the cells once the board rests. The clock and
 * both random generators get fixed starts, so a seed and a frame rate describe a whole run.
 */
#pragma once
#include "core/Game.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldUserListener.h"
#include <cmath>
#include <map>
#include <set>

/// Plays random possible moves on a drawn board, some of them while chips still fall, and looks for what no board may
/// show: lost or doubled chips, cells that stay locked or empty, chips that skip a cell or stand beside their place. A
/// game must exist.
class RandomPlayer {
public:
    int Moves = 0, Reshuffles = 0, Dead = 0, Frames = 0;
    float Longest = 0;              // seconds until the board was still
    // CheckRest mixes it in cell order, so two runs with the same arguments can be compared by one
    // number.
    std::uint64_t Fingerprint = 0;  // of all boards at rest
    // Play stops once there are ten, but a single check may add several, so it can hold more.
    std::vector<std::string> Faults;

    // The frame rate must be above zero: 50 gives a delta of 0.02 s. The first board is already
    // played until Settle returns, so Frames and even Faults can be filled before the first Play.
    RandomPlayer(std::string_view levelFile, std::uint64_t seed, float framesPerSecond) : delta(1 / framesPerSecond) {
        using namespace Games;
        Engine::Time::Restart();  // the board reads the clock
        Engine::Time::Drive(1767225600);
        Engine::Random::Seed(seed);
        // The player draws from its own generator, so choosing moves doesn't use up numbers of the
        // engine's.
        dice.seed(seed);
        for (const char* atlas : {"atlases/board.json", "atlases/effects.json"}) Engine::Sprites::LoadAtlas(atlas);
        Field = std::make_unique<Games::Field>();
        Field->View->CreateSceneObject(Engine::SceneObject::Create("Board"));
        Field->SetLevelNumber(1);
        json = *FieldJson::Load(Engine::Files::ReadShipped(levelFile).value(), levelFile);
        // Limits this high keep the level from ending early, whether by spent steps or by reached
        // goals.
        json.Steps = 1000000;
        for (TaskJson& task : json.Tasks) task.Count = 1000000;
        Start();
    }

    // The target counts from the current Moves, so further calls carry on with the same board.
    void Play(int count) {
        for (int target = Moves + count; Moves < target && Faults.size() < 10;) {
            if (Field->Status() != Games::FieldStatus::None) {
                Dead++;
                Start();
            }
            // One round in three moves after 0 to 29 frames, perhaps amid falling chips; the
            // others wait for rest, and a fifth of those also check the exact places.
            if (Draw(3) == 0) {
                for (int n = Draw(30); n > 0; n--) Frame();
            } else {
                Settle();
                if (Draw(5) == 0) CheckPlaces();
            }
            Move();
        }
        // The last move needs this too, or its outcome would go unchecked.
        Settle();
    }

    std::unique_ptr<Games::Field> Field;

private:
    void Start() {
        Field->Clear();
        Field->Draw(json);
        Field->Play();
        Settle();
    }

    // Gives 0 to count - 1, so count must be positive. The engine and a plain remainder give the
    // same numbers with every standard library, which its distributions don't promise.
    int Draw(int count) { return int(dice() % std::uint64_t(count)); }

    void Fault(std::string text) {
        Faults.push_back("move " + std::to_string(Moves) + ", frame " + std::to_string(Frames) + ": " + text);
    }

    void Frame() {
        Frames++;
        Engine::App::Frame(delta);
        Games::YarTween::Update();
        CheckSteps();
    }

    // Runs at least one frame, so that a move just made can get going before rest is asked for.
    // The first frame isn't counted if the board rests after it. A level that ends also stops the
    // wait, and then the cells are checked only if they rest.
    void Settle() {
        int count = 0;
        const int most = int(30 / delta);
        do Frame();
        while (!Field->HasRested() && Field->Status() == Games::FieldStatus::None && ++count < most);
        Longest = std::max(Longest, float(count) * delta);
        if (count >= most) return Fault("not still after 30 s");
        if (Field->HasRested()) CheckRest();
    }

    void Move() {
        using namespace Games;
        struct Choice {
            Cell *from, *to;
        };
        std::vector<Choice> choices;
        for (Cell* from : Field->Cells->List) {
            // Looking only right and down meets each pair of neighbours once; which cell the swap
            // starts from is drawn later.
            for (Direction side : {Direction::Right, Direction::Bottom}) {
                Cell* to = from->Neighbors[int(side)];
                if (!Field->Swaps->CanExecute(from, to)) continue;
                // Two bonuses may be swapped without making a match; any other pair has to make
                // one.
                bool unite = BonusChip::IsBonus(from->HittingItemType) && BonusChip::IsBonus(to->HittingItemType);
                if (unite || FieldHints::CalcMatchTypeAfterSwap(Field->Cells->MatchColors, from, to) != ItemType::None)
                    choices.push_back({from, to});
            }
            // An empty second cell marks a double click instead of a swap.
            if (!from->Locked() && from->Cans().HitByDoubleClick()) choices.push_back({from, nullptr});
        }
        // With nothing to choose, a frame passes and Moves stays as it is.
        if (choices.empty()) return Frame();
        auto [from, to] = choices[std::size_t(Draw(int(choices.size())))];
        if (!to) Field->UserListener->HitCellByDoubleClick(from);
        else if (Draw(2)) Field->UserListener->TrySwap(from, to);
        else Field->UserListener->TrySwap(to, from);
        Moves++;
    }

    /// No chip may go further in a frame than its speed allows, on a slope a little more.
    void CheckSteps() {
        // A frame longer than DtMax counts only as DtMax. The factor leaves room for a diagonal,
        // about 1.41 times a straight step.
        const float most = 1.5f * Field->Settings.SpeedMax * std::min(delta, Field->Settings.DtMax());
        std::map<unsigned, Engine::Vec2> now;
        for (const Games::Item* item : Field->Items->GetAll()) {
            auto* chip = dynamic_cast<const Games::Chip*>(item);
            if (!chip || !chip->Moving || !chip->View || chip->Teleporting) continue;
            Engine::Vec2 place = now[chip->Id] = chip->View->Pos().XY();
            auto before = places.find(chip->Id);
            if (before != places.end() && (place - before->second).Length() > most)
                Fault("a chip skipped from " + Text(before->second) + " to " + Text(place));
        }
        // Only chips seen in this frame are kept. One that stopped or teleported has no earlier
        // place when it moves again, so that jump isn't measured.
        places = std::move(now);
    }

    void CheckRest() {
        using namespace Games;
        if (Field->CountActivities() != 0) Fault("still, but busy");
        std::set<const Item*> chips;
        for (const Cell* cell : Field->Cells->List) {
            const std::string where = Text({float(cell->Col), float(cell->Row)});
            if (cell->Locks != CellLocks::None) Fault(where + " stayed locked");
            if (cell->ChipPrev || !cell->PathsNext.empty()) Fault(where + " waits for chips");
            const Chip* chip = cell->Chip;
            // Multiplying for empty cells too makes the order of cells count. A colour below 8
            // never runs into the type: colour 3 adds type * 8 + 3. Overflow just wraps, as the
            // number is unsigned.
            Fingerprint = Fingerprint * 1099511628211u + (chip ? std::uint64_t(int(chip->Type) * 8 + chip->Color) : 0);
            if (!chip) {
                if (cell->Items.Bg() && cell->Cans().Fall() && IsFed(cell)) Fault(where + " stayed empty");
                continue;
            }
            // The set refuses a chip it already holds, which means that two cells point to the
            // same one.
            if (!chips.insert(chip).second) Fault(where + " shares its chip");
            if (chip->Cell != cell || chip->Moving) Fault(where + " has a chip of another place");
            if (chip->Type == ItemType::SimpleChip && (chip->Color < 1 || chip->Color > 5))
                Fault(where + " has no colour");
            const M3View* view = chip->View;
            if (!view) Fault(where + " isn't drawn");
            else if (view->Alpha() != 1 && !cell->Items.Has(ItemType::Carpets)) Fault(where + " is faint");
        }
        for (const Item* item : Field->Items->GetAll())
            if (dynamic_cast<const Chip*>(item) && !chips.contains(item) && item->Type == ItemType::SimpleChip &&
                !item->View)
                Fault("a chip is lost: " + std::to_string(item->Id));
    }

    /// Could a chip fall into it? Behind crates and ice cells may stay empty.
    static bool IsFed(const Games::Cell* cell) {
        using namespace Games;
        // A chip above counts only if its own cell lets it fall; one held fast feeds nothing.
        auto free = [](const Cell* above) { return above && above->Chip && above->Cans().Fall(); };
        return cell->Items.Emitter() || free(cell->Neighbors[int(Direction::Top)]) ||
            free(cell->Corners[int(DirectionDiagonal::TopLeft)]) ||
            free(cell->Corners[int(DirectionDiagonal::TopRight)]);
    }

    /// Once the last squash is over all stand exactly where they belong.
    void CheckPlaces() {
        for (float left = .4f; left > 0; left -= delta) Frame();
        if (!Field->HasRested()) return;
        for (const Games::Cell* cell : Field->Cells->List) {
            if (!cell->Chip || !cell->Chip->View) continue;
            const Engine::Transform& view = *cell->Chip->View->SceneTransform;
            // Compared exactly, without tolerance: even a tiny leftover of a tween is a fault.
            if (view.GetLocalPosition() != cell->Pos || view.GetLocalScale().XY() != Engine::Vec2(1, 1) ||
                cell->Chip->View->Depth() != 100)
                Fault("a chip rests at " + Text(view.GetLocalPosition().XY()) + " for " + Text(cell->Pos.XY()) +
                    ", size " + Text(view.GetLocalScale().XY()) + ", order " +
                    std::to_string(cell->Chip->View->Depth()));
        }
    }

    static std::string Text(Engine::Vec2 v) { return "(" + Engine::ToText(v.x) + ", " + Engine::ToText(v.y) + ")"; }

    Games::FieldJson json;
    std::mt19937_64 dice;
    const float delta;
    // Where the chips moving in the last frame were, by their Id.
    std::map<unsigned, Engine::Vec2> places;
};
