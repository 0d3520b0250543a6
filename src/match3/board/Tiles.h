#pragma once
#include "engine/Assets.h"
#include "match3/board/ItemType.h"
#include <array>
#include <string>
#include <string_view>

namespace Games {

enum class TilesType { FillAll, FillRotation, BorderAll, BorderRotation };

/// Whether an inner corner belongs between two joined sides: the cell across isn't joined. Corners count clockwise from
/// the upper left one.
inline bool HasInnerCorner(DirectionNeighbors sides, Corners diagonals, int corner) {
    using enum DirectionNeighbors;
    constexpr DirectionNeighbors both[] = {Top | Left, Top | Right, Right | Bot, Bot | Left};
    constexpr Corners across[] = {Corners::TopLeft, Corners::TopRight, Corners::BotRight, Corners::BotLeft};
    return HasAll(sides, both[corner]) && !HasAny(diagonals, across[corner]);
}

/// Picks the sprite, and its turn, for a piece that joins its neighbours. Sprites are named by a prefix and four
/// digits: left, top, right, bottom.
class Tiles {
public:
    Tiles(std::string_view prefix, TilesType type);

    /// Chooses for that mask; CurrSprite and CurrRotation tell the result. Throws when no sprite fits, however turned.
    void CalcCurrParams(DirectionNeighbors mask);
    /// None when nothing is to be drawn.
    const Engine::Sprite* CurrSprite() const { return sprites[index]; }
    /// Degrees about the axis that faces the camera.
    float CurrRotation() const { return float(rotation); }
    const Engine::Sprite* FindSprite(int slot) const { return sprites[slot]; }

private:
    std::array<const Engine::Sprite*, 16> sprites{};
    bool has0000 = false;
    int index = 0, rotation = 0;
};

}  // namespace Games
