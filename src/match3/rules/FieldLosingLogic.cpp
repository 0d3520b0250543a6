#include "match3/rules/FieldLosingLogic.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "interface/PopupsManager.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldWinningLogic.h"
#include "popups/LevelLoseNoSwapPopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelReplayPopup.h"
#include <stdexcept>

namespace Games {

void FieldLosingLogic::Start() {
    active = true;
    if (Game::Popups->CountOpened() > 0) {
        if (!std::exchange(waitingCloseAllPopups, true))
            Game::Popups->OnCloseAllListeners.Add(this, &FieldLosingLogic::OnCloseAllPopups);
        return;
    }
    const int level = Field->LevelNumber();
    if (level == 0) {
        Engine::Log::Info("AUTO RESUME AFTER LOSE");
        return Field->AddStepsAndResume(5);
    }
    if (!Field->WinningLogic->Level) return;  // nobody to ask

    auto exit = [this, current = loss] {
        if (current == loss) AcceptLosing();
    };
    switch (Field->Status()) {
        case FieldStatus::NoSwapsAndShuffles:
            return LevelLoseNoSwapPopupController::Open(level, Field->Tasks->List, exit);
        case FieldStatus::NoSteps:
            return LevelLosePopupController::Open(
                level, Field->Tasks->List,
                [this, current = loss](int steps) {
                    if (current == loss) AddStepsAndResume(steps);
                },
                exit);
        default:
            throw std::logic_error(
                Engine::Format("Bad LosingLogic.Start(). Unknown FieldStatus: {0}", Field->Status()));
    }
}

void FieldLosingLogic::OnCloseAllPopups() {
    if (!std::exchange(waitingCloseAllPopups, false)) return;
    Game::Popups->OnCloseAllListeners.Remove(this, &FieldLosingLogic::OnCloseAllPopups);
    Start();
}

void FieldLosingLogic::AddStepsAndResume(int steps) {
    Field->Statistics->OnResumeLevelAfterLose(steps);
    Field->AddStepsAndResume(steps);
}

void FieldLosingLogic::AcceptLosing() {
    Game::Statistics->DfAccumulatorProcess();
    LevelReplayPopupController::Open(
        Field->LevelNumber(), [] { Game::Locations->Goto(LocationId::M3); }, [] { Game::Locations->GotoMap(); });
}

void FieldLosingLogic::Clear() {
    active = false;
    loss++;
    if (std::exchange(waitingCloseAllPopups, false) && Game::Popups)
        Game::Popups->OnCloseAllListeners.Remove(this, &FieldLosingLogic::OnCloseAllPopups);
}

}  // namespace Games
