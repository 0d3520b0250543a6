#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// The game couldn't start: says so, and quits when the player has read it. Nothing is saved.
class LoadErrorPopup final : public InformationPopup {
public:
    static void Open();
    void Appear() override;
    void OnBlackScreenClick() override {}

private:
    void OnButton(const std::string& name) override;
};

}  // namespace Games
