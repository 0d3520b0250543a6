#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Cell;
class Well;

/// The wells throw as many purple chips as the goal for them asks for, then all close.
class FieldWells : public FieldPart {
public:
    static constexpr int ColorToCreate = 5;
    using FieldPart::FieldPart;

    void Prepare() override;
    void OnGeneratorHit(const Well* well);
    void Clear() override { countToGenerate = 0; }

private:
    void TryGenerate(const Well* well);
    Cell* FindEnabledCell() const;
    void Close();

    int countToGenerate = 0;
};

}  // namespace Games
