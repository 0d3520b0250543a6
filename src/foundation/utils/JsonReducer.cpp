#include "foundation/utils/JsonReducer.h"
#include <algorithm>
#include <vector>

namespace Games {

namespace {

/// One line without the white space around it: `"name": value,`
struct Line {
    std::string_view whole, name, value;
    bool comma = false, indented = false;
    bool ClosesObject() const { return value == "}"; }
};

}  // namespace

static Line Split(std::string_view whole) {
    constexpr std::string_view space = " \t\r";
    Line line{.whole = whole.substr(0, whole.find_last_not_of(space) + 1)};
    std::string_view rest = line.whole.substr(std::min(line.whole.find_first_not_of(space), line.whole.size()));
    line.indented = rest.size() < line.whole.size();
    if (rest.starts_with('"')) {
        std::size_t end = 1;
        while (end < rest.size() && rest[end] != '"') end += rest[end] == '\\' ? 2 : 1;
        if (end + 1 < rest.size() && rest[end + 1] == ':') {
            line.name = rest.substr(1, end - 1);
            rest.remove_prefix(end + 2);
            rest.remove_prefix(std::min(rest.find_first_not_of(space), rest.size()));
        }
    }
    if ((line.comma = rest.ends_with(','))) rest.remove_suffix(1);
    line.value = rest;
    return line;
}

static std::vector<Line> SplitLines(std::string_view text) {
    std::vector<Line> lines;
    while (!text.empty()) {
        auto end = text.find('\n');
        if (Line line = Split(text.substr(0, end)); !line.whole.empty()) lines.push_back(line);
        text.remove_prefix(end == text.npos ? text.size() : end + 1);
    }
    return lines;
}

static std::string Join(const std::vector<Line>& lines) {
    std::string text;
    for (std::size_t i = 0; i < lines.size(); i++) {
        std::string_view whole = lines[i].whole;
        if (lines[i].comma && i + 1 < lines.size() && lines[i + 1].ClosesObject()) whole.remove_suffix(1);
        if (i) text += '\n';
        text += whole;
    }
    return text;
}

/// Gives back the lines without the members whose value `isDefault`, and without objects that are empty then.
template <class Value, class Object>
static std::vector<Line> Drop(const std::vector<Line>& lines, Value&& isDefault, Object&& mayDrop) {
    std::vector<Line> kept;
    for (std::size_t i = 0; i < lines.size(); i++) {
        const Line& line = lines[i];
        bool removable = line.comma || (i + 1 < lines.size() && lines[i + 1].ClosesObject() && lines[i + 1].indented);
        if (removable && !line.name.empty() && (line.value == "{}" ? mayDrop(line.name) : isDefault(line.value)))
            continue;
        if (removable && line.ClosesObject() && !kept.empty() && kept.back().value == "{" && mayDrop(kept.back().name))
            kept.pop_back();
        else kept.push_back(line);
    }
    return kept;
}

std::string JsonReducer::Reduce(std::string_view text, bool cleanZeroValues, bool cleanFalseValues,
    std::span<const std::string> objectNamesToClear) {
    auto isDefault = [&](std::string_view value) {
        return value == "[]" || value == "\"\"" || (cleanZeroValues && (value == "0" || value == "0.0")) ||
            (cleanFalseValues && value == "false");
    };
    auto mayDrop = [&](std::string_view name) {
        return !name.empty() &&
            (objectNamesToClear.empty() || std::ranges::find(objectNamesToClear, name) != objectNamesToClear.end());
    };
    return Join(Drop(SplitLines(text), isDefault, mayDrop));
}

std::string JsonReducer::ReduceResources(std::string_view text, std::span<const std::string> imagesFormats) {
    std::vector<Line> lines = SplitLines(text), kept;
    auto isImage = [&](std::size_t line) {
        return std::ranges::any_of(
            imagesFormats, [&](auto& format) { return lines[line].whole.find(format) != std::string_view::npos; });
    };
    for (std::size_t i = 0; i < lines.size(); i++) {
        bool pivot = i + 3 < lines.size() && lines[i].name == "Pivot" && lines[i].value == "{" &&
            lines[i + 1].value == "0.0" && lines[i + 2].value == "0.0" && lines[i + 3].ClosesObject();
        if (pivot && !(i >= 3 && isImage(i - 3))) i += 3;
        else kept.push_back(lines[i]);
    }
    auto isDefault = [](std::string_view value) { return value == "[]" || value == "\"\""; };
    return Join(Drop(kept, isDefault, [](std::string_view) { return false; }));
}

}  // namespace Games
