/*
 * Holds the board while the options are open and while the player is asked about leaving. Each
 * cause has its own activity and input lock, so that one can end while the other lasts. An exit
 * click asks the level; the answer either releases the popup's pair or exits through the level.
 */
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
    // Closing releases the holds whatever the state of play, which may have changed since the
    // options opened.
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
    if (Active() || !Field->UserPlaying() || !Field->Level) return;
    activityByPopup.TryStart(Field);
    userLockerByPopup.TryStart(Field);
    Field->Boosters->TryCompleteFaster();
    // The answer comes when the popup has closed; by then the level may be over.
    Field->Level->AskToExit(
        [this] {
            if (Active()) OnContinue();
        },
        [this] {
            if (Active()) OnExit();
        });
}

void FieldExitLogic::OnContinue() {
    activityByPopup.TryStop(Field);
    userLockerByPopup.TryStop(Field);
}

void FieldExitLogic::OnExit() { Field->Level->Exit(); }

void FieldExitLogic::Stop() {
    Clear();
    if (optionsPanel && optionsPanel->Opened()) optionsPanel->Close();
}

void FieldExitLogic::Clear() {
    // Read before the stops below, which end Active(). An answer that comes after them is ignored
    // by the checks in OnExitClick.
    const bool asks = Active();
    activityByPanel.TryStop(Field);
    activityByPopup.TryStop(Field);
    userLockerByPanel.TryStop(Field);
    userLockerByPopup.TryStop(Field);
    if (asks && Field->Level) Field->Level->StopAskingToExit();
}

}  // namespace Games
