#pragma once
#include <string>
#include <string_view>

namespace Games {

class Access;

/// The text of that id with the level in it from which the condition allows.
std::string LockedText(std::string_view textId, const Access* access);

}  // namespace Games
