#pragma once
#include "engine/Event.h"
#include <string_view>

namespace Engine {

/// The keyboard as a source of text.
class Typing {
public:
    /// Hears letters as they come. "\b" takes the last one back, "\n" ends the text.
    static Event<std::string_view>& OnText();
};

}  // namespace Engine
