#pragma once
#include "core/access/AccessFactory.h"
#include "core/access/AccessMinMax.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"

namespace Games {

// What most conditions look like. What each measures stands with its owner, a line each:
//     template <> int AccessCoinsBalance::GetCurrentValue() const { return Game::Coins->Count(); }

/// A fact without parameters.
template <AccessType Type> class AccessFlag : public Access {
public:
    bool TryInit(const Engine::Json&) override { return true; }
    bool IsEnabled() const override;
};
/// A number of the game.
template <AccessType Type> class AccessNumber : public AccessMinMax {
public:
    int GetCurrentValue() const override;
};

/// Mixed into a kind whose "Id" names a value of E.
template <class E> struct AccessId {
    E Id{};
    /// Any case, or the number; false with a line in the log when it is neither.
    bool ReadId(const std::string& text, std::string_view kind);
};
template <AccessType Type, class E> class AccessNumberOf : public AccessMinMax, public AccessId<E> {
public:
    bool TryInit(const Engine::Json& json) override;
    int GetCurrentValue() const override;
};
template <AccessType Type, class E> class AccessFlagOf : public Access, public AccessId<E> {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;
};
/// The same with the answer turned round.
template <class T> class AccessNegated : public T {
public:
    bool IsEnabled() const override { return !T::IsEnabled(); }
};

template <class E> bool AccessId<E>::ReadId(const std::string& text, std::string_view kind) {
    std::optional<E> found;
    if constexpr (std::is_enum_v<E>) found = EnumUtils::TryParseAnyCase<E>(text);
    else found = Numbers::TryParse<E>(text);
    if (found) Id = *found;
    else Engine::Log::Error("Access{0} cant parse Id: {1}", kind, text);
    return found.has_value();
}
template <AccessType Type, class E> bool AccessNumberOf<Type, E>::TryInit(const Engine::Json& json) {
    return AccessMinMax::TryInit(json) && this->ReadId(Read(json, "Id"), Engine::EnumName(Type));
}
template <AccessType Type, class E> bool AccessFlagOf<Type, E>::TryInit(const Engine::Json& json) {
    return this->ReadId(Read(json, "Id"), Engine::EnumName(Type));
}

}  // namespace Games
