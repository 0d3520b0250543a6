#pragma once
#include "engine/Json.h"
#include <string>
#include <string_view>

namespace Games {

class QueryUtils {
public:
    /// "a=1&b=two" from an object's members.
    static std::string MakeQueryString(const Engine::Json& values);
};

}  // namespace Games
