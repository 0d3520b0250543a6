#pragma once
#include <vector>

namespace Games {

class Emitter;
class EmitterRule;

struct CellNext {
    int Index = 0;
    bool Teleport = false;  // a jump from a teleport's entry to its exit
};

/// The way that the faller has planned for a chip.
class ChipPath {
public:
    bool Emitted = false;  // comes onto the board from an emitter above its first cell
    bool Queued = false;   // as the emitter's queue says
    Games::Emitter* Emitter = nullptr;
    EmitterRule* Rule = nullptr;      // coloured it
    std::vector<CellNext> CellsNext;  // still to enter, the next one first

    ChipPath() { CellsNext.reserve(24); }
    void Clear() {
        CellsNext.clear();
        Emitted = Queued = false;
        Emitter = nullptr;
        Rule = nullptr;
    }
};

}  // namespace Games
