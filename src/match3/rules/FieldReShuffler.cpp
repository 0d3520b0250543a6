/*
 * Finds a new arrangement for the chips and flies them there. TryFindScheme works on copies of the
 * colours and chips in its own grids and leaves the chips on the board in place, so a failed
 * search changes none of them. PlayEffect then moves the chips to the cells found, which makes a
 * successful TryFindScheme its precondition. Complete ends the flight, unlocks the cells and calls
 * the callback.
 */
#include "match3/rules/FieldReShuffler.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldHints.h"

namespace Games {

static constexpr int Count = FieldCells::Count;

void FieldReShuffler::FillColors() {
    for (int i = 0; i < Count; i++) {
        const Cell* cell = Field->Cells->List[i];
        colors[i] = Field->Cells->MatchColors[i];
        // Cells that may not take part keep their colour in the grid, since it still counts for
        // matches, but they get no chip and ShuffleAll leaves them alone.
        enabled[i] = cell->Cans().Swap() && cell->Cans().Reshuffle() && colors[i] > 0;
        chips[i] = enabled[i] ? cell->Chip : nullptr;
    }
}

// Each cell is offered one random partner. A swap that would make a match is left out, so
// shuffling adds none, and chips and colours move together so both grids keep describing one
// arrangement.
void FieldReShuffler::ShuffleAll() {
    auto& cells = Field->Cells->Shuffled;
    ListUtils::Shuffle(cells);
    for (const Cell* cell : cells) {
        const Cell* partner = cells[Engine::Random::Range(0, Count)];
        const int a = cell->Index, b = partner->Index;
        if (!enabled[a] || !enabled[b] || FieldHints::CalcMatchTypeAfterSwap(colors, cell, partner) != ItemType::None)
            continue;
        std::swap(chips[a], chips[b]);
        std::swap(colors[a], colors[b]);
    }
}

bool FieldReShuffler::TryFindScheme() {
    FillColors();
    // Without three of a colour no search helps.
    if (std::ranges::none_of(colors, [this](int c) { return c > 0 && std::ranges::count(colors, c) >= 3; }))
        return false;
    ShuffleAll();
    // Suns are left out at first, so the move found doesn't depend on swapping one.
    if (Field->Hints->HasEnabledSwap(colors, false)) {
        Engine::Log::Info("TryFindScheme -------- good 1");
        return true;
    }
    auto search = [this](int times, bool withSuns, const char* found) {
        for (int n = 1; n <= times; n++) {
            ShuffleAll();
            if (!Field->Hints->HasEnabledSwap(colors, withSuns)) continue;
            Engine::Log::Info(found, n);
            return true;
        }
        return false;
    };
    // After the first try come up to 250 more without suns and then 100 that accept them, 351
    // shuffles at most. Each starts from the arrangement the last one left.
    return search(250, false, "TryFindScheme -------- good {0}") || search(100, true, "TryFindScheme -------- bad {0}");
}

void FieldReShuffler::PlayEffect(Engine::Call<void()> onComplete) {
    callback = std::move(onComplete);
    Game::Sounds->Play("m3_reshuffle_sound");
    // The whole board is locked, also cells without a moving chip, until Complete takes the locks
    // off.
    for (Cell* cell : Field->Cells->List) cell->Lock(CellLocks::Lifting);
    // Every chip leaves its cell before the first is put into a new one, as that cell may still
    // hold another.
    for (Chip* chip : chips)
        if (chip) chip->RemoveFromCellWithItems();

    tween.Reset({this, &FieldReShuffler::Complete});
    int moved = 0, depth = ViewDepth::Reshuffle;
    for (int col = 0; col < FieldCells::Cols; col++)
        for (int row = 0; row < FieldCells::Rows; row++) {
            Chip* chip = chips(col, row);
            if (!chip) continue;
            moved++;
            auto each = [chip](auto&& act) {
                act(chip->View);
                chip->Items.GetAll([&](Item* rider) { act(rider->View); });
            };
            chip->Deformation->CompleteIfActive();
            each([](M3View* view) { view->SetPreferredDepth(view->Depth()); });  // of all first: a key follows its chip
            // The counter runs on over all chips, so each chip and its riders get depths of their
            // own and don't mix with another's in flight.
            each([&depth](M3View* view) { view->SetDepth(depth++); });
            chip->AddToCellWithItems(Field->Cells->Find(col, row));
            Fly(chip);
        }
    // With one chip or none nothing can change places, so there is no flight to wait for.
    if (moved <= 1) Complete();
}

/// In a wide bow about the middle of the screen.
void FieldReShuffler::Fly(Chip* chip) {
    const FieldSettings& s = Field->Settings;
    const float side = Engine::Random::Value() > .5f ? 1.f : -1.f;
    // Rotates a point about the origin, to either side by chance: (2, 0) turned by 90 degrees
    // becomes (0, 2) or (0, -2). The turned ends serve as the curve's control points.
    auto turned = [side](Engine::Vec3 point, float degrees) {
        const float angle = Engine::Radians(side * degrees), c = std::cos(angle), n = std::sin(angle);
        return Engine::Vec3(point.x * c - point.y * n, point.x * n + point.y * c, point.z);
    };
    Engine::Transform* view = chip->View->SceneTransform;
    // The chip already belongs to its new cell here, so Fly must follow AddToCellWithItems.
    const Engine::Vec3 from = view->GetPosition(), to = chip->Cell->PosGlobal();
    const float duration = Engine::Random::Range(s.ShuffleDurationMin, s.ShuffleDurationMax);
    tween->MoveBezierGlobal(view, from, turned(from, s.ShuffleAngleFrom), turned(to, s.ShuffleAngleTo), to, duration)
        .SetEase(s.ShuffleEase);
    // Two runs of half the time, there and back: in a flight of 0.6 the scale changes for 0.3 and
    // returns for 0.3.
    tween->Scale(view, s.ShuffleScale, duration / 2).SetEase(EaseType::QuadInOut).SetRepeat(2, RepeatType::Yoyo);
}

void FieldReShuffler::Complete() {
    for (const Chip* chip : chips) {
        if (!chip) continue;
        chip->View->SetPosition(chip->Cell->Pos);
        // PlayEffect stored the earlier depth as the preferred one, and this brings it back for
        // the chip and its riders.
        chip->View->SetDepth(chip->View->PreferredDepth());
        for (ItemType type : ItemsSettings::OnChip())
            if (const Item* rider = chip->Cell->Items.Get(type); rider && rider->View)
                rider->View->SetDepth(rider->View->PreferredDepth());
    }
    for (Cell* cell : Field->Cells->List) cell->Unlock(CellLocks::Lifting);
    tween.Kill();
    // The callback is taken out before it runs, so it is called once and may itself start another
    // effect.
    if (auto then = std::exchange(callback, {})) then();
}

void FieldReShuffler::Clear() {
    tween.Kill();
    callback = {};
}

}  // namespace Games
