#include "match3/rules/FieldLosingLogic.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "interface/PopupsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/IM3Level.h"
#include <stdexcept>

namespace Games {

void FieldLosingLogic::Start() {
    active = true;
    if (Game::Popups->CountOpened() > 0) {
        if (!std::exchange(waitingCloseAllPopups, true))
            Game::Popups->OnCloseAllListeners.Add(this, &FieldLosingLogic::OnCloseAllPopups);
        return;
    }
    if (Field->LevelNumber() == 0) {
        Engine::Log::Info("AUTO RESUME AFTER LOSE");
        return Field->AddStepsAndResume(5);
    }
    const FieldStatus why = Field->Status();
    if (why != FieldStatus::NoSteps && why != FieldStatus::NoSwapsAndShuffles)
        throw std::logic_error(Engine::Format("Bad LosingLogic.Start(). Unknown FieldStatus: {0}", why));
    if (!Field->Level) return;
    Field->Level->OnLevelLose(
        why,
        [this, current = loss](int steps) {
            if (current == loss) AddStepsAndResume(steps);
        },
        [this, current = loss] {
            if (current == loss) AcceptLosing();
        });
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

void FieldLosingLogic::AcceptLosing() { Field->Level->OnLevelGivenUp(); }

void FieldLosingLogic::Clear() {
    active = false;
    loss++;
    if (std::exchange(waitingCloseAllPopups, false) && Game::Popups)
        Game::Popups->OnCloseAllListeners.Remove(this, &FieldLosingLogic::OnCloseAllPopups);
}

}  // namespace Games
