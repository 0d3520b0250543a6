#pragma once
#include "engine/Static.h"
#include <cstdint>

namespace Games {

class Cell;

enum class HittingType { None, BySun, ByMatch, ByBonus, ByCaterpillar };

/// What a hit carries from its source to the cells it reaches. All that one blast reaches gets the same id.
struct Hitting {
    HittingType Type = HittingType::None;
    std::int64_t Id = 0;
    int Color = 0;         // matched, or the sun's
    Cell* From = nullptr;  // centre of a bomb's blast

    static Hitting Create(HittingType type, int color = 0, Cell* from = nullptr) {
        return {type, ++*lastId, color, from};
    }
    static Hitting CreateDefault() { return {}; }
    static void Reset() { *lastId = 0; }

private:
    static inline Engine::Static<std::int64_t> lastId;
};

}  // namespace Games
