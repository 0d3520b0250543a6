/*
 * Picks a colour for a new chip from a rule's weighted list. The pickers draw a random entry, and
 * those that look at the board walk on from it, asking M3Cross what the colour would make at the
 * cell. A colour comes back even when none fits, so a caller can't count on having no match. The
 * list must not be empty when a picker runs.
 */
#include "match3/items/emitters/EmitterRule.h"
#include "engine/Random.h"
#include "match3/board/FieldJson.h"
#include "match3/rules/M3Cross.h"

namespace Games {

void EmitterRule::Read(const EmitterRuleJson& json) {
    Id = json.Id;
    // Entries outside 1 to 5 drop out and repeats stay as weight: {1, 1, 2, 9} becomes {1, 1, 2},
    // where 1 is drawn two times in three.
    Colors.clear();
    for (int color : json.Colors)
        if (color >= 1 && color <= 5) Colors.push_back(color);
    Shooters.Read(json.Shooters);
}

EmitterRuleJson EmitterRule::CreateJson() const { return {Id, Colors, Shooters.CreateJson()}; }

int EmitterRule::GetColorRandom() const { return Colors[Engine::Random::Range(0, int(Colors.size()))]; }

/// From a drawn entry backwards; the entry before the drawn one when none fits.
template <class F> int EmitterRule::WalkBack(F&& fits) const {
    const int count = int(Colors.size()), drawn = Engine::Random::Range(0, count);
    // Adding count keeps the index from going below zero: with four entries and a draw of 1 it
    // tries 1, 0, 3, 2.
    for (int i = 0; i < count; i++)
        if (int color = Colors[(drawn - i + count) % count]; fits(color)) return color;
    return Colors[(drawn - 1 + count) % count];
}

int EmitterRule::GetColorNoMatchesSoft(const Grid<int>& colors, int col, int row) const {
    return WalkBack(
        [&](int color) { return M3Cross::CalcCross(colors, col, row, color, color).CalcType() == ItemType::None; });
}

int EmitterRule::GetColorNoBonus(const Grid<int>& colors, int col, int row) const {
    return WalkBack([&](int color) {
        ItemType made = M3Cross::CalcCross(colors, col, row, color, color).CalcType();
        return made == ItemType::None || made == ItemType::SimpleChip;
    });
}

int EmitterRule::GetColorNoMatchesHard(const Grid<int>& colors, int col, int row) const {
    const int count = int(Colors.size()), drawn = Engine::Random::Range(0, count);
    int soft = 0;
    // Goes forwards and comes to the drawn entry last.
    for (int i = 1; i <= count; i++) {
        int color = Colors[(drawn + i) % count];
        M3Cross cross = M3Cross::CalcCross(colors, col, row, color, color);
        if (cross.CalcType() != ItemType::None) continue;
        if (cross.Horizontal() + cross.Vertical() == 0) return color;
        // Kept in case no colour stands alone. Colours start at 1, so 0 can mean that none was
        // found.
        soft = color;
    }
    return soft ? soft : Colors[drawn];
}

}  // namespace Games
