/*
 * Loads the sprites of a tile set into 16 slots, one per mask of joined sides, and finds the one
 * for a given mask. Sets of the rotation types fill one slot for each shape, and the search turns
 * the mask until it meets a filled slot.
 */
#include "match3/board/Tiles.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

Tiles::Tiles(std::string_view prefix, TilesType type) {
    auto find = [&](const char* digits) { return Engine::Sprites::Find(std::string(prefix) + digits); };
    auto own = [&](int mask) {
        // Highest bit first: mask 5 gives "0101", joined at top and bottom.
        char digits[] = {char('0' + (mask >> 3 & 1)), char('0' + (mask >> 2 & 1)), char('0' + (mask >> 1 & 1)),
            char('0' + (mask & 1)), 0};
        return find(digits);
    };
    const Engine::Sprite* alone = find("0000");
    has0000 = alone;
    switch (type) {
        case TilesType::FillAll:
        case TilesType::BorderAll:
            sprites[0] = alone;
            for (int mask = 1; mask < (type == TilesType::FillAll ? 16 : 15); mask++) sprites[mask] = own(mask);
            break;
        case TilesType::FillRotation:
            sprites[0] = alone;
            for (int mask : {2, 3, 5, 7, 15}) sprites[mask] = own(mask);
            break;
        case TilesType::BorderRotation:
            // Border names mark the sides that aren't joined, hence the inverse: slot 3 holds
            // "1100".
            for (int mask : {0, 1, 3, 5, 7}) sprites[mask] = own(15 - mask);
            sprites[15] = alone;
    }
}

void Tiles::CalcCurrParams(DirectionNeighbors mask) {
    index = int(mask);
    rotation = 0;
    // Taken as it is, even if the slot is empty: nothing is drawn then.
    if (mask == DirectionNeighbors::All || (mask == DirectionNeighbors::None && !has0000)) return;
    while (!sprites[index]) {
        rotation += 90;
        if (rotation > 360) throw std::runtime_error(Engine::Format("Could not position Tiles. Neighbors: {0}", mask));
        // The lowest bit comes round to the top. With FillRotation mask 8 goes to 4 and then to 2,
        // which has a sprite: 180 degrees.
        index = index >> 1 | (index & 1) << 3;
    }
}

}  // namespace Games
