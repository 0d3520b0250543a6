#pragma once
#include "engine/Json.h"
#include <string>
#include <string_view>

namespace Games {

class QueryUtils {
public:
    /// "a=1&b=two" from an object's members.
    static std::string MakeQueryString(const Engine::Json& values);
    /// All but letters, digits and -._~ as %XX, so the text is one part of an address whatever it holds.
    static std::string Escape(std::string_view text);
};

}  // namespace Games
