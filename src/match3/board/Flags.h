#pragma once
#include "engine/Enum.h"

/// Says that an enumeration is a set of bits: its values combine, and a set prints as "Hitting, Creating".
#define GAMES_FLAGS(E) template <> inline constexpr bool Engine::EnumIsFlags<Games::E> = true;

namespace Games {

template <class E>
concept FlagSet = std::is_enum_v<E> && Engine::EnumIsFlags<E>;

template <FlagSet E> constexpr E operator|(E a, E b) {
    using U = std::underlying_type_t<E>;
    return E(U(a) | U(b));
}
template <FlagSet E> constexpr E operator&(E a, E b) {
    using U = std::underlying_type_t<E>;
    return E(U(a) & U(b));
}
template <FlagSet E> constexpr E operator~(E a) {
    using U = std::underlying_type_t<E>;
    return E(~U(a));
}
template <FlagSet E> constexpr E& operator|=(E& a, E b) { return a = a | b; }
template <FlagSet E> constexpr E& operator&=(E& a, E b) { return a = a & b; }
/// Whether all of `flags` are in the set.
template <FlagSet E> constexpr bool HasAll(E set, E flags) { return (set & flags) == flags; }
template <FlagSet E> constexpr bool HasAny(E set, E flags) { return (set & flags) != E(); }

}  // namespace Games
