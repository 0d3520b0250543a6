#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// What happened in this level, for the analytics.
class FieldStatistics : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool UsedCheats = false;
    int TasksEtalon = 0;
    int NumBuyingMoves = 0;  // bought in this level
    void OnCascade() {}
    void SetUsedCheats(bool used) { UsedCheats = used; }
    void OnLevelStart() {}
    void Clear() {}
};

}  // namespace Games
