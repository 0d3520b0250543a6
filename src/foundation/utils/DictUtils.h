#pragma once
#include "engine/Json.h"
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// Reads the loosely typed dictionaries of saves. A missing key gives the default; a value that can't be converted
/// throws.
class DictUtils {
public:
    using Json = Engine::Json;

    static std::string ReadString(const Json& dictionary, std::string_view key, std::string_view otherwise = {});
    /// From whole numbers, fractions (rounded, a half to the even neighbour), booleans and texts; a null gives 0.
    static int ReadInt(const Json& dictionary, std::string_view key, int otherwise = 0);
    /// A number of things: one out of bounds counts as the nearest that isn't. The usual limit leaves room for sums.
    static int ReadCount(const Json& dictionary, std::string_view key, int max = MaxCount);
    static constexpr int MaxCount = 1'000'000'000;
    static std::int64_t ReadLong(const Json& dictionary, std::string_view key, std::int64_t otherwise = 0);
    /// A null and a warning when there is none.
    static const Json& ReadDict(const Json& dictionary, std::string_view key);
    /// False when the key is missing; throws for anything else than true and false.
    static bool ReadBool(const Json& dictionary, std::string_view key);
    /// Nothing when the key is missing; throws when it is no list.
    static std::span<const Json> ReadList(const Json& dictionary, std::string_view key);
    /// Whole numbers, converted like a single one.
    static std::vector<int> ReadInts(const Json& dictionary, std::string_view key);
    static std::vector<std::string> ReadStrings(const Json& dictionary, std::string_view key);

    /// Only a value of exactly that type: bool, std::int64_t, double or std::string.
    template <class T> static std::optional<T> TryGetValue(const Json& dictionary, std::string_view key) {
        const Json& value = dictionary[key];
        if constexpr (std::is_same_v<T, bool>) return value.IsBool() ? std::optional(value.Bool()) : std::nullopt;
        else if constexpr (std::is_same_v<T, std::string>)
            return value.IsText() ? std::optional(value.Text()) : std::nullopt;
        else if constexpr (std::is_same_v<T, double>)
            return value.IsNumber() && !value.IsInt() ? std::optional(value.Double()) : std::nullopt;
        else {
            static_assert(std::is_same_v<T, std::int64_t>);
            return value.IsInt() ? std::optional(value.Long()) : std::nullopt;
        }
    }
    template <class T> static T GetValueOrDefault(const Json& dictionary, std::string_view key, bool warn = false) {
        auto value = TryGetValue<T>(dictionary, key);
        if (!value && warn) WarnOfMissing(key);
        return value.value_or(T());
    }

    /// Adds the pair when its key is new.
    static void TryAdd(Json& dictionary, std::string_view key, Json value);
    /// All pairs; the first of each key stays.
    static Json Unite(std::initializer_list<Json> dictionaries);
    /// "x=1;y=2"
    static std::string MakeParamsString(const Json& parameters);

private:
    static void WarnOfMissing(std::string_view key);
};

}  // namespace Games
