#pragma once
#include <span>
#include <string>
#include <string_view>

namespace Games {

/// Shortens JSON that is printed one member a line by dropping members that hold defaults. The last member of the
/// outermost object stays whatever it holds.
class JsonReducer {
public:
    /// Always drops empty arrays, texts and objects, also those that are empty only after it; with names only the
    /// objects of these names.
    static std::string Reduce(std::string_view text, bool cleanZeroValues, bool cleanFalseValues,
        std::span<const std::string> objectNamesToClear = {});
    /// For catalogues: drops empty arrays and texts, and pivots of 0 and 0 unless one of the formats stands three lines
    /// above.
    static std::string ReduceResources(std::string_view text, std::span<const std::string> imagesFormats);
};

}  // namespace Games
