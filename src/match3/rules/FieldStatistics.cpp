/*
 * Keeps the counters of a level and a running record of its state, from which it sends actions to
 * listeners. OnLevelStart creates the record, the Fill methods refresh it from the other parts of
 * the field, and SendAction sends a copy with a type and value. Without a record these do nothing,
 * so events outside a level send no action. Clear drops the record, which has to happen before the
 * next OnLevelStart.
 */
#include "match3/rules/FieldStatistics.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemSettings.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/DebugsInfo.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldSteps.h"
#include "wealth/BoostersManager.h"
#include <stdexcept>

namespace Games {

// ---- The running record

void FieldStatistics::FillCurrActionNotFull() {
    // This is the cheap part, copied from values that others keep; FillCurrAction adds the counts
    // that need a walk over the board.
    if (!currAction) return;
    currAction->MovesLeft = Field->Steps->Left();
    currAction->MovesTotal = Field->Steps->Total();
    currAction->TaskEthalon = TasksEtalon;
    currAction->Falls = Field->Colorizer->CascadeNum();
    currAction->Help = int(Field->Settings.Help);
    currAction->HelpSuper = int(Field->Colorizer->FirstType());
    currAction->TasksLeft = Field->Layers->Left;
    currAction->TasksTotal = Field->Layers->Total;
}

void FieldStatistics::FillCurrAction() {
    if (!currAction) return;
    FillCurrActionNotFull();
    // These three are summed up anew below, so they must start from zero at each call.
    currAction->FallsSuper = currAction->BonusesOnField = currAction->ObstaclesLeft = 0;
    for (const Cell* cell : Field->Cells->List) {
        // A bool is added as 0 or 1, so FallsSuper ends as the number of cells that can match.
        currAction->FallsSuper += cell->Cans().Match();
        currAction->BonusesOnField += BonusChip::IsBonus(cell->HittingItemType);
    }
    for (const Item* item : Field->Items->GetAll())
        if (int mass = item->Settings().ObstacleMass; mass > 0)
            currAction->ObstaclesLeft += mass * std::max(1, item->Power);
    // While no total is stored, what is left now stands for it. On a level that starts without
    // obstacles this goes on, so total and left stay equal.
    currAction->ObstaclesTotal = ObstaclesTotal ? ObstaclesTotal : currAction->ObstaclesLeft;
}

void FieldStatistics::SendAction(FieldActionType type, int value) {
    if (!currAction) return;
    // Type, value and the changed Falls go into the copy, and the running record stays clean for
    // the next action.
    Match3StatisticsAction sent = *currAction;
    sent.Type = type;
    sent.SubType = value;
    // While chips still move, the cascade number is not reported.
    if (Field->Faller->Moving()) sent.Falls = 0;
    OnActionListeners(sent);
}

// ---- What happens

void FieldStatistics::OnLevelStart() {
    if (currAction) throw std::logic_error("CurrAction already exists");
    currAction.emplace();
    TasksEtalon = 0;
    FillCurrAction();
    // The order matters: the record is filled while ObstaclesTotal is still 0 after Clear, and the
    // amount found becomes the fixed total for later fills.
    ObstaclesTotal = currAction->ObstaclesLeft;
    NumColors = Field->Emitters->CalcNumColors();
}

void FieldStatistics::OnUseBooster(BoosterId id) {
    NumBoostersUsed++;
    // The first use creates the entry with 0 before it is raised.
    numUsingBoosters[id]++;
    SendAction(FieldActionType::Booster, int(id));
    OnUseBoosterListeners(id);
}

void FieldStatistics::OnSpawnPreBooster(PrestartBoosterId id) {
    NumPreBoostersUsed++;
    SendAction(FieldActionType::PreBoost, int(id));
    OnSpawnPreBoosterListeners(id);
}

void FieldStatistics::OnFieldWin() {
    // The moves are stored before the action goes out, so listeners already find them.
    MovesSpentOnWin = MovesSpent();
    MovesTotalOnWin = Current().MovesTotal;
    SendAction(FieldActionType::Complete, int(Field->Status()));
}

void FieldStatistics::OnCascade() {
    FillCurrAction();
    if (Debugs->EnabledAdjDebug && currAction) Engine::Log::Info("{0}", currAction->ToStringOnCascade());
}

void FieldStatistics::OnUseBonus(bool united) {
    if (currAction) (united ? currAction->BonusesUsedUnion : currAction->BonusesUsedSimple)++;
}

void FieldStatistics::OnBonusCreated(bool byUser) {
    NumBonusesCreatedTotal++;
    NumBonusesCreatedByUser += byUser;
}

// A booster that was never used has no entry and gives 0, and asking doesn't create one.
int FieldStatistics::GetNumUsingBooster(BoosterId id) const {
    auto found = numUsingBoosters.find(id);
    return found == numUsingBoosters.end() ? 0 : found->second;
}

// Prices every use at the unit price in the current settings: 3 uses at 100 coins make 300.
// Boosters without settings add nothing.
int FieldStatistics::CalcCoinsSpentOnBoosters() const {
    int coins = 0;
    for (auto [id, uses] : numUsingBoosters)
        if (const BoosterSettings* settings = Game::Boosters->Settings.Find(id))
            coins += uses * settings->Buying.UnitPriceInCoins;
    return coins;
}

// The listeners stay subscribed; the record and the counters go back to their start.
void FieldStatistics::Clear() {
    currAction.reset();
    numUsingBoosters.clear();
    MovesSpentOnWin = MovesTotalOnWin = TasksEtalon = ObstaclesTotal = 0;
    NumPreBoostersUsed = NumBoostersUsed = NumBuyingMoves = NumColors = 0;
    NumBonusesCreatedTotal = NumBonusesCreatedByUser = NumBonusesUnionCreated = 0;
    UsedCheats = false;
}

}  // namespace Games
