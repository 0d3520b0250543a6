#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// Named commands that change the game's state: "coins 100". Debug builds only.
class GameCheatsConsole {
public:
    using Replies = std::vector<std::string>;
    /// Runs one line and gives what it replies. A line that is no command, or has wrong arguments, changes nothing.
    static Replies Run(std::string_view line);
    /// "coins: Add coins", in the order of the table.
    static Replies GetHelp();
};

}  // namespace Games
