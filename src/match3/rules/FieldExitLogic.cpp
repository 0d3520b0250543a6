#include "match3/rules/FieldExitLogic.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "locations/LocationsManager.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/IM3Panels.h"
#include "popups/LevelExitPopup.h"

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
    if (active || !Field->UserPlaying()) return;
    active = true;
    activityByPopup.TryStart(Field);
    userLockerByPopup.TryStart(Field);
    Field->Boosters->TryCompleteFaster();
    // They answer when the popup has closed; by then the level may be over.
    popup = LevelExitPopupController::Open(
        Field->LevelNumber(), Field->Tasks->List,
        [this] {
            if (active) OnContinue();
        },
        [this] {
            if (active) OnExit();
        });
}

void FieldExitLogic::OnContinue() {
    popup = nullptr;
    active = false;
    activityByPopup.TryStop(Field);
    userLockerByPopup.TryStop(Field);
}

void FieldExitLogic::OnExit() {
    popup = nullptr;
    Game::Locations->GotoMap();
}

void FieldExitLogic::Stop() {
    Clear();
    if (optionsPanel && optionsPanel->Opened()) optionsPanel->Close();
}

void FieldExitLogic::Clear() {
    active = false;
    activityByPanel.TryStop(Field);
    activityByPopup.TryStop(Field);
    userLockerByPanel.TryStop(Field);
    userLockerByPopup.TryStop(Field);
    if (std::exchange(popup, nullptr)) LevelExitPopupController::OnHardClose();  // it may have gone before
}

}  // namespace Games
