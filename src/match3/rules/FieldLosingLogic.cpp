/*
 * Leads a lost level to its outcome by asking the level and acting on the answer. Start waits
 * until open popups are closed, then hands OnLevelLose two callbacks, one that adds steps and
 * resumes and one that gives up. Both carry the value of loss from that moment, and Clear raises
 * it, so late answers are ignored.
 */
#include "match3/rules/FieldLosingLogic.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "interface/PopupsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/IM3Level.h"
#include <stdexcept>

namespace Games {

bool FieldLosingLogic::Active() const {
    return Field->Status() == FieldStatus::NoSteps || Field->Status() == FieldStatus::NoSwapsAndShuffles;
}

void FieldLosingLogic::Start() {
    // OnCloseAllPopups removes this listener and calls Start again, which repeats the check in
    // case another popup has opened.
    if (Game::Popups->CountOpened() > 0)
        return Game::Popups->OnCloseAllListeners.Add(this, &FieldLosingLogic::OnCloseAllPopups);
    // Level number 0 asks nobody and goes on with 5 more steps.
    if (Field->LevelNumber() == 0) {
        Engine::Log::Info("AUTO RESUME AFTER LOSE");
        return Field->AddStepsAndResume(5);
    }
    if (!Active())
        throw std::logic_error(Engine::Format("Bad LosingLogic.Start(). Unknown FieldStatus: {0}", Field->Status()));
    if (!Field->Level) return;
    Field->Level->OnLevelLose(
        Field->Status(),
        [this, current = loss](int steps) {
            if (current == loss) AddStepsAndResume(steps);
        },
        [this, current = loss] {
            if (current == loss) AcceptLosing();
        });
}

void FieldLosingLogic::OnCloseAllPopups() {
    Game::Popups->OnCloseAllListeners.Remove(this, &FieldLosingLogic::OnCloseAllPopups);
    Start();
}

void FieldLosingLogic::AddStepsAndResume(int steps) {
    Field->Statistics->OnResumeLevelAfterLose(steps);
    Field->AddStepsAndResume(steps);
}

void FieldLosingLogic::AcceptLosing() { Field->Level->OnLevelGivenUp(); }

void FieldLosingLogic::Clear() {
    loss++;
    // The destructor calls Clear too, and the popups manager may be gone by then.
    if (Game::Popups) Game::Popups->OnCloseAllListeners.Remove(this, &FieldLosingLogic::OnCloseAllPopups);
}

}  // namespace Games
