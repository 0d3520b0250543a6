#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// How many layers of obstacles the goals still ask for. The colour choice steers by it.
class FieldLayers : public FieldPart {
public:
    using FieldPart::FieldPart;

    int Left = 0;   // as last counted
    int Total = 0;  // the most ever seen

    void Prepare() override;
    void Clear() override;
    int CalcCountsLeft() const;
    void CalcCountsLeftAndTotal();

private:
    int CalcFromBoard() const;
    int CalcFromTasks() const;
};

}  // namespace Games
