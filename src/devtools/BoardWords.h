#pragma once

namespace Games {

class Field;

/// What scripts can say and ask of the board:
///     {"do":"state","of":"board"}    {"do":"until","is":"stable"}    {"do":"until","is":"level_over"}
///     {"do":"state","of":"moves"}    the swaps that make a match: [[[3,4],[4,4],"SimpleChip"], …]
///     {"do":"tap","cell":[3,4]}      {"do":"empty","cells":[[3,4],[3,5]]}
class BoardWords {
public:
    /// From now on they mean this board. It must stay until the game is emptied or another takes its place.
    static void Add(Field* field);
};

}  // namespace Games
