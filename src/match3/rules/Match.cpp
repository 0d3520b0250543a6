/*
 * Collects the cells of one match and carries it out. Start and Add gather the cells and keep the
 * best bonus; Execute then picks a cell for that bonus, hits the cells and creates it. The order
 * matters, because the choice reads chips that are about to be hit.
 */
#include "match3/rules/Match.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ShortName.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldStatistics.h"

namespace Games {

void Match::Start(int color) {
    Cells.clear();
    Bonus = ItemType::SimpleChip;
    Color = color;
}

/// What the whole match makes: the sun before the bomb before the lights before the spinner; of two lights the first.
static int Rank(ItemType type) {
    switch (type) {
        case ItemType::Sun:
            return 4;
        case ItemType::Bomb:
            return 3;
        case ItemType::LightH:
        case ItemType::LightV:
            return 2;
        case ItemType::Spinner:
            return 1;
        default:
            return 0;
    }
}

void Match::Add(Cell* cell, ItemType type) {
    Cells.push_back(cell);
    // Strictly greater, so a second light doesn't replace the first.
    if (Rank(type) > Rank(Bonus)) Bonus = type;
}

/// Each wave of a cascade sounds higher than the one before, up to the eighth.
static void PlaySound(int wave) {
    Game::Sounds->Play(wave == 1 ? "m3_match_1_sound" : wave == 2 ? "m3_match_2_sound" : "m3_match_3_sound");
    // The third wave plays cascade sound 4, the sixth 7, and from the seventh on it stays at 8.
    if (wave >= 3) Game::Sounds->Play(ShortName("m3_cascade_%d_sound", std::min(wave + 1, 8)));
}

void Match::Execute(Field& field) {
    PlaySound(field.Colorizer->CascadeNum());
    Cell* cell = BonusChip::IsBonus(Bonus) ? FindCellForBonus(*field.Matches) : nullptr;
    HitCells(cell);
    if (cell) CreateBonus(field, cell);
}

Cell* Match::FindCellForBonus(const FieldMatches& matches) const {
    Cell* latest = nullptr;
    for (Cell* cell : Cells) {
        // A cell where something else would take the hit can't hold the bonus. If that is so for
        // the whole match, the result is null and no bonus is created.
        if (cell->HittingItemType != ItemType::SimpleChip) continue;
        if (matches.IsCellUsedByUser(cell)) return cell;
        // With no cell of the player's, the bonus goes where a chip came to rest last; of equal
        // times the cell added first stays.
        if (!latest || cell->Chip->TimeFallingComplete > latest->Chip->TimeFallingComplete) latest = cell;
    }
    return latest;
}

void Match::HitCells(Cell* cellForBonus) {
    // A pass of its own: the chips learn their index and the bonus cell, null for none, before the
    // first hit below sets anything off.
    for (std::size_t i = 0; i < Cells.size(); i++) {
        if (Cells[i]->HittingItemType != ItemType::SimpleChip) continue;
        auto* chip = static_cast<SimpleChip*>(Cells[i]->Chip);
        chip->SetIndexInMatch(int(i));
        chip->SetCreatingBonus(cellForBonus);
    }
    for (Cell* cell : Cells) {
        cell->Hit();
        cell->TryGlow();
    }
}

void Match::CreateBonus(Field& field, Cell* cell) const {
    field.Items->Create<BonusChip>(Bonus)->Create(cell, false, field.Settings.MatchBonusMovingDuration * .95f, 0);
    Game::Sounds->Play(Bonus == ItemType::Bomb ? "m3_bonus_bomb_create_sound"
            : Bonus == ItemType::Sun           ? "m3_bonus_sun_create_sound"
                                               : "m3_bonus_light_create_sound");
    if (!field.UserPlaying()) return;
    auto byUser = [&](const Cell* matched) { return field.Matches->IsCellUsedByUser(matched); };
    // One cell that the player moved is enough for the bonus to count as the player's.
    field.Statistics->OnBonusCreated(std::ranges::any_of(Cells, byUser));
}

}  // namespace Games
