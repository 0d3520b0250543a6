#pragma once

namespace Games {

/// What scripts can say and ask of the game around the board:
///     {"do":"until","is":"screen:Homescreen"}    that screen is there and takes touches
///     {"do":"goto","screen":"Homescreen"}
///     {"do":"player","levels":26,"coins":2450,"gems":38,"lives":5}
class GameWords {
public:
    static void Add();
};

}  // namespace Games
