#pragma once
#include "core/access/Access.h"
#include "foundation/utils/Numbers.h"
#include <cstdint>
#include <limits>

namespace Games {

/// A number of the game that has to lie between two bounds; both belong to it and either may be left out.
template <class T> class AccessBounds : public Access {
public:
    T Min = std::numeric_limits<T>::min(), Max = std::numeric_limits<T>::max();

    bool TryInit(const Engine::Json& json) override {
        return ReadBound(json, "Min", Min) && ReadBound(json, "Max", Max);
    }
    bool IsEnabled() const override {
        T value = GetCurrentValue();
        return Min <= value && value <= Max;
    }
    virtual T GetCurrentValue() const = 0;

private:
    static bool ReadBound(const Engine::Json& json, std::string_view name, T& bound) {
        std::string text = Read(json, name);
        if (text.empty()) return true;
        auto number = Numbers::TryParse<T>(text);
        if (number) bound = *number;
        return number.has_value();
    }
};

using AccessMinMax = AccessBounds<int>;
using AccessMinMaxLong = AccessBounds<std::int64_t>;

}  // namespace Games
