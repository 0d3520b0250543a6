#pragma once
#include "engine/Event.h"
#include "match3/board/FieldPart.h"
#include "match3/rules/Match3StatisticsAction.h"
#include "wealth/BoosterId.h"
#include <map>
#include <optional>

namespace Games {

/// What happened in this level, for the analytics. One record runs along and describes the board; each thing that the
/// player does sends a copy of it.
class FieldStatistics : public FieldPart {
public:
    using FieldPart::FieldPart;

    Engine::Event<const Match3StatisticsAction&> OnActionListeners;
    Engine::Event<BoosterId> OnUseBoosterListeners;
    Engine::Event<PrestartBoosterId> OnSpawnPreBoosterListeners;

    int MovesSpentOnWin = 0, MovesTotalOnWin = 0;
    int TasksEtalon = 0;  // where the difficulty curve wants the goals to be
    int ObstaclesTotal = 0;
    int NumPreBoostersUsed = 0, NumBoostersUsed = 0;
    int NumBuyingMoves = 0;
    int NumBonusesCreatedTotal = 0, NumBonusesCreatedByUser = 0, NumBonusesUnionCreated = 0;
    int NumColors = 0;
    bool UsedCheats = false;

    void SetUsedCheats(bool used) { UsedCheats = used; }
    /// Throws when the level was started before without a clear between.
    void OnLevelStart();
    void OnUseBooster(BoosterId id);
    void OnSpawnPreBooster(PrestartBoosterId id);
    void OnResumeLevelAfterLose(int moves) { SendAction(FieldActionType::BuyMoves, moves); }
    void OnBuyMoves() { NumBuyingMoves++; }
    void OnFieldWin();
    /// A new wave of chips.
    void OnCascade();
    /// A bonus fires; united ones count apart.
    void OnUseBonus(bool united);
    void OnBonusCreated(bool byUser);
    /// What the player's own moves need. The rest is brought up to date with each wave.
    void FillCurrActionNotFull();
    void SendAction(FieldActionType type, int value);
    void Clear() override;

    /// All zero before the level's start.
    Match3StatisticsAction Current() const { return currAction.value_or(Match3StatisticsAction()); }
    int MovesSpent() const { return Current().MovesTotal - Current().MovesLeft; }
    int GetNumUsingBooster(BoosterId id) const;
    int CalcCoinsSpentOnBoosters() const;

private:
    void FillCurrAction();
    std::optional<Match3StatisticsAction> currAction;
    std::map<BoosterId, int> numUsingBoosters;
};

}  // namespace Games
