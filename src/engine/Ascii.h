#pragma once
#include <string>

namespace Engine {

/// Letters beyond A … Z stay as they are, whatever the device's language.
inline std::string ToLower(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}

}  // namespace Engine
