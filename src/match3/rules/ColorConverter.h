#pragma once
#include <iterator>

namespace Games {

/// Colour names as they stand in the names of clips.
class ColorConverter {
public:
    static const char* GetColorName(int color, bool capitalised = false) {
        static constexpr const char* names[][2] = {{"uncolored", "UnColored"}, {"red", "Red"}, {"yellow", "Yellow"},
            {"green", "Green"}, {"blue", "Blue"}, {"purple", "Purple"}};
        return names[unsigned(color) < std::size(names) ? color : 0][capitalised];
    }
};

}  // namespace Games
