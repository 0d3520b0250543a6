#pragma once
#include "engine/Fields.h"
#include "match3/board/Flags.h"
#include <array>

namespace Games {

enum class CansCommon : unsigned {
    None = 0,
    Fall = 1,
    Swap = 2,
    Match = 4,
    Reshuffle = 8,
    UseShovel = 16,
    UseGlove = 32,
    TapEffect = 64,
    ScaleEffect = 128,
};
enum class CansCreate : unsigned {
    None = 0,
    Bonus = 1,
    Candy = 2,
    Cocoon = 4,
    Stone = 8,
    SoapBubble = 16,
    Key = 32,
    Loach = 64,
    Sand = 256,
};
enum class CansHit : unsigned {
    None = 0,
    Self = 1,        // the item itself can be hit
    Key = 2,         // a hit also takes a key in the cell,
    Sand = 4,        // the sand
    Loach = 8,       // and the loaches
    Neighbors = 16,  // a match or a sun also hits the neighbours
    ByBonus = 32,
    BySun = 64,
    ByReceiver = 128,  // stays in a receiver's cell
    ByDoubleClick = 256,
    ByNeighbor = 512,
    BySpinner = 1024,
};

}  // namespace Games
GAMES_FLAGS(CansCommon)
GAMES_FLAGS(CansCreate)
GAMES_FLAGS(CansHit)
namespace Games {

/// What a type does about one flag: nothing, allows it, or lets it through from what lies below.
enum class FlagType : char { None, Enabled, Legacy };

/// A FlagType for each flag of a set, by the flags' names.
template <FlagSet E> struct FlagsSettings {
    std::array<FlagType, 12> Flags{};

    void Describe(Engine::Fields& f) {
        for (int i = 0; i < int(Flags.size()); i++)
            if (std::string name = Engine::EnumName(E(1u << i)); name != "None") f(name, Flags[i]);
    }
    E Collect(FlagType type) const {
        E set{};
        for (int i = 0; i < int(Flags.size()); i++)
            if (Flags[i] == type) set |= E(1u << i);
        return set;
    }
};
struct CansSettings {
    FlagsSettings<CansCommon> Common;
    FlagsSettings<CansCreate> Create;
    FlagsSettings<CansHit> Hit;
    void Describe(Engine::Fields& f) { f("Common", Common)("Create", Create)("Hit", Hit); }
};

/// What a cell or an item allows.
struct Cans {
    CansCommon Common{};
    CansCreate Create{};
    CansHit Hit{};

    static const Cans Zero;
    bool operator==(const Cans&) const = default;

    void Init(const CansSettings& settings, FlagType type) {
        // What is "None" for a flag never counts as a flag of its own.
        *this = type == FlagType::None
            ? Cans()
            : Cans{settings.Common.Collect(type), settings.Create.Collect(type), settings.Hit.Collect(type)};
    }
    void Clear() { *this = Cans(); }
    /// Takes over those flags of `cans` that the mask lets through.
    void Add(const Cans& cans, const Cans& mask) {
        Common |= cans.Common & mask.Common;
        Create |= cans.Create & mask.Create;
        Hit |= cans.Hit & mask.Hit;
    }
    /// Keeps only the shared flags.
    void Cross(const Cans& cans) {
        Common &= cans.Common;
        Create &= cans.Create;
        Hit &= cans.Hit;
    }
    bool IsEmpty() const { return *this == Cans(); }

    bool Fall() const { return HasAny(Common, CansCommon::Fall); }
    bool Swap() const { return HasAny(Common, CansCommon::Swap); }
    bool Match() const { return HasAny(Common, CansCommon::Match); }
    bool Reshuffle() const { return HasAny(Common, CansCommon::Reshuffle); }
    bool UseShovel() const { return HasAny(Common, CansCommon::UseShovel); }
    bool UseGlove() const { return HasAny(Common, CansCommon::UseGlove); }
    bool TapEffect() const { return HasAny(Common, CansCommon::TapEffect); }
    bool ScaleEffect() const { return HasAny(Common, CansCommon::ScaleEffect); }
    bool CreateBonus() const { return HasAny(Create, CansCreate::Bonus); }
    bool CreateCocoon() const { return HasAny(Create, CansCreate::Cocoon); }
    bool CreateKey() const { return HasAny(Create, CansCreate::Key); }
    bool CreateLoach() const { return HasAny(Create, CansCreate::Loach); }
    bool CreateSoapBubble() const { return HasAny(Create, CansCreate::SoapBubble); }
    bool CreateStone() const { return HasAny(Create, CansCreate::Stone); }
    bool CreateSand() const { return HasAny(Create, CansCreate::Sand); }
    bool HitSelf() const { return HasAny(Hit, CansHit::Self); }
    bool HitKey() const { return HasAny(Hit, CansHit::Key); }
    bool HitSand() const { return HasAny(Hit, CansHit::Sand); }
    bool HitLoach() const { return HasAny(Hit, CansHit::Loach); }
    bool HitNeighbors() const { return HasAny(Hit, CansHit::Neighbors); }
    bool HitByBonus() const { return HasAny(Hit, CansHit::ByBonus); }
    bool HitBySun() const { return HasAny(Hit, CansHit::BySun); }
    bool HitByReceiver() const { return HasAny(Hit, CansHit::ByReceiver); }
    bool HitByDoubleClick() const { return HasAny(Hit, CansHit::ByDoubleClick); }
    bool HitByNeighbor() const { return HasAny(Hit, CansHit::ByNeighbor); }
    bool HitBySpinner() const { return HasAny(Hit, CansHit::BySpinner); }
};
inline constexpr Cans Cans::Zero{};

}  // namespace Games
