#pragma once
#include "match3/rules/FallingLockerCell.h"
#include <memory>
#include <vector>

namespace Games {

/// Several closed cells, each with its own time.
class FallingLockerCells {
public:
    void Start(Cell* cell) { Add()->Start(cell); }
    void Start(Cell* cell, float time) { Add()->Start(cell, time); }
    void Stop() { lockers.clear(); }

private:
    FallingLockerCell* Add() { return lockers.emplace_back(new FallingLockerCell).get(); }
    std::vector<std::unique_ptr<FallingLockerCell>> lockers;
};

}  // namespace Games
