#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"
#include "match3/rules/FieldUserListenerLocker.h"

namespace Games {

class IM3OptionsPanel;

/// Leaving a level by the player's wish. The board waits while the options or the question are open.
class FieldExitLogic : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// The question is open.
    bool Active() const { return activityByPopup.Active(); }
    void SetPanel(IM3OptionsPanel* panel);
    /// The exit button of the options, or the back key.
    void OnExitClick();
    void Stop();
    void Clear() override;

private:
    void OnChangeOpened();
    void OnContinue();
    void OnExit();

    FieldActivity activityByPanel, activityByPopup;
    FieldUserListenerLocker userLockerByPanel, userLockerByPopup;
    IM3OptionsPanel* optionsPanel = nullptr;
};

}  // namespace Games
