#include "match3/rules/FieldExitLogic.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/IM3Level.h"
#include "match3/rules/IM3Panels.h"

namespace Games {

void FieldExitLogic::SetPanel(IM3OptionsPanel* panel) {
    optionsPanel = panel;
    panel->OnChangeOpenedListeners.Add(this, &FieldExitLogic::OnChangeOpened);
    panel->OnExitClickListeners.Add(this, &FieldExitLogic::OnExitClick);
}

void FieldExitLogic::OnChangeOpened() {
    if (!optionsPanel->Opened()) {
        activityByPanel.TryStop(Field);
        userLockerByPanel.TryStop(Field);
    } else if (Field->UserPlaying()) {
        activityByPanel.TryStart(Field);
        userLockerByPanel.TryStart(Field);
    }
}

void FieldExitLogic::OnExitClick() {
    Engine::Log::Info("OnExitClick");
    if (active || !Field->UserPlaying() || !Field->Level) return;
    active = true;
    activityByPopup.TryStart(Field);
    userLockerByPopup.TryStart(Field);
    Field->Boosters->TryCompleteFaster();
    // The answer comes when the popup has closed; by then the level may be over.
    Field->Level->AskToExit(
        [this] {
            if (active) OnContinue();
        },
        [this] {
            if (active) OnExit();
        });
}

void FieldExitLogic::OnContinue() {
    active = false;
    activityByPopup.TryStop(Field);
    userLockerByPopup.TryStop(Field);
}

void FieldExitLogic::OnExit() { Field->Level->Exit(); }

void FieldExitLogic::Stop() {
    Clear();
    if (optionsPanel && optionsPanel->Opened()) optionsPanel->Close();
}

void FieldExitLogic::Clear() {
    if (std::exchange(active, false) && Field->Level) Field->Level->StopAskingToExit();
    activityByPanel.TryStop(Field);
    activityByPopup.TryStop(Field);
    userLockerByPanel.TryStop(Field);
    userLockerByPopup.TryStop(Field);
}

}  // namespace Games
