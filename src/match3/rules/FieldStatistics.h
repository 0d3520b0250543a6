#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

enum class FieldActionType { Swap = 1, Booster, BuyMoves, PreBoost, PreBoostHat, DoubleClick, None, Complete };

/// What happened in this level, for the analytics.
class FieldStatistics : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool UsedCheats = false;
    int TasksEtalon = 0;
    int NumBuyingMoves = 0;  // bought in this level
    int NumBonusesCreatedTotal = 0, NumBonusesCreatedByUser = 0, NumBonusesUnionCreated = 0;
    void OnCascade() {}
    void FillCurrActionNotFull() {}
    void SendAction(FieldActionType type, int value) {}
    void OnBonusCreated(bool byUser) {
        NumBonusesCreatedTotal++;
        NumBonusesCreatedByUser += byUser;
    }
    /// A bonus fires; united ones count apart.
    void OnUseBonus(bool united) {}
    void SetUsedCheats(bool used) { UsedCheats = used; }
    void OnLevelStart() {}
    void Clear() { TasksEtalon = NumBuyingMoves = NumBonusesCreatedTotal = NumBonusesCreatedByUser = NumBonusesUnionCreated = 0; }
};

}  // namespace Games
