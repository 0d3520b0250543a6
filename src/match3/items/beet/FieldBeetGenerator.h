#pragma once
#include "engine/Life.h"
#include "engine/Math.h"
#include "match3/board/FieldPart.h"
#include <memory>
#include <vector>

namespace Games {

class Cell;
class Item;
class SimpleChip;

/// The beds of beets. They share one count: what the goal asks for, less the beets that lie on the board already.
class FieldBeetGenerator : public FieldPart {
public:
    static constexpr int Color = 5;

    int CountToCreate = 0;

    explicit FieldBeetGenerator(Games::Field* field);
    ~FieldBeetGenerator();

    bool IsComplete() const { return CountToCreate <= 0; }
    void Prepare() override;
    void Clear() override;
    /// One beet less.
    void OnHit() { SetPower(CountToCreate - 1); }
    /// Throws a beet from a place on the board into a cell, whose chip it replaces.
    void Throw(Engine::Vec3 from, Cell* to);

private:
    struct Flight;
    int CalcCount() const;
    void SetPower(int count);
    void OnLanded(Flight* flight);

    std::vector<std::unique_ptr<Flight>> flights;
};

}  // namespace Games
