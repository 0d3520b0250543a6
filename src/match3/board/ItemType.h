#pragma once
#include "engine/Enum.h"
#include "match3/board/Flags.h"
#include <bit>
#include <cstdint>

namespace Games {

/// Everything that lies on, under or across a cell. The order is that of the layers: a hit meets the lowest number
/// first. Level files store the names.
enum class ItemType {
    None,
    Carpets,
    Altar,
    AntiBooster,
    Box,
    BoxColored,
    BoxSuper,
    BoxX4,
    BlowZone,
    Caterpillar,
    CandyGenerator,
    ShellBox,
    Flowers,
    BoxX4Spinners,
    Cocoon,
    Ice,
    LiftSwitch,
    Lump,
    MailBox,
    SandCreator,
    SandJar,
    Well,
    SoapBubble,
    Web,
    StoneDragon,
    MetalDragon,
    Fireflies,
    BeetGenerator,
    Butterfly,
    ButterflyGround,
    Key,
    Spinner,
    LightH,
    LightV,
    LightX,
    Bomb,
    Sun,
    SimpleChip,
    Candy,
    Stone,
    Coconut,
    TinCan,
    Snail,
    Sand,
    Loach,
    Bg,
    Lift,
    Mail,
    Moves,
    Emitter,
    Receiver,
    TeleportIn,
    TeleportOut,
    Shovel,
    Glove,
    Rake,
    RakeV,
};
inline constexpr int ItemTypesCount = Engine::EnumCount<ItemType>;
static_assert(ItemTypesCount <= 64, "ItemTypeSet has a bit for each");

/// How a type moves with others.
enum class ItemBehaviourType { None, OnLift, IsChip, OnChip };
/// How many hits of one altar blast an item takes: none, one, or one for each cell it covers.
enum class AltarBehaviourType { None, Single, BySize };

enum class DirectionNeighbors : unsigned { None = 0, Bot = 1, Right = 2, Top = 4, Left = 8, All = 15 };
enum class Corners : unsigned { None = 0, BotLeft = 1, BotRight = 2, TopRight = 4, TopLeft = 8, All = 15 };

/// Order of Cell::Neighbors and Cell::Corners.
enum class Direction { Left, Top, Right, Bottom };
enum class DirectionDiagonal { TopLeft, TopRight, BottomRight, BottomLeft };

/// Where a directed item faces.
enum class ItemDirection { Right, Left, Down, Up, None };

/// A set of item types that is walked in ascending order.
class ItemTypeSet {
public:
    constexpr ItemTypeSet() = default;
    constexpr explicit ItemTypeSet(std::uint64_t bits) : bits(bits) {}

    constexpr bool Has(ItemType type) const { return bits >> int(type) & 1; }
    constexpr void Add(ItemType type) { bits |= std::uint64_t(1) << int(type); }
    constexpr void Remove(ItemType type) { bits &= ~(std::uint64_t(1) << int(type)); }
    constexpr bool IsEmpty() const { return !bits; }
    constexpr int Count() const { return std::popcount(bits); }
    constexpr ItemType First() const { return ItemType(std::countr_zero(bits)); }
    constexpr ItemType Last() const { return ItemType(63 - std::countl_zero(bits)); }
    constexpr ItemTypeSet operator&(ItemTypeSet o) const { return ItemTypeSet(bits & o.bits); }
    /// Those between two types, both included.
    constexpr ItemTypeSet Between(ItemType from, ItemType to) const {
        return ItemTypeSet(bits & (~std::uint64_t(0) << int(from)) & (~std::uint64_t(0) >> (63 - int(to))));
    }

    struct Iterator {
        std::uint64_t left;
        constexpr ItemType operator*() const { return ItemType(std::countr_zero(left)); }
        constexpr Iterator& operator++() { return left &= left - 1, *this; }
        constexpr bool operator!=(const Iterator& o) const { return left != o.left; }
    };
    constexpr Iterator begin() const { return {bits}; }
    constexpr Iterator end() const { return {0}; }

private:
    std::uint64_t bits = 0;
};

}  // namespace Games
GAMES_FLAGS(DirectionNeighbors)
GAMES_FLAGS(Corners)
