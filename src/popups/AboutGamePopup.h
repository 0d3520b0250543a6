#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// A word about the game, and the way to its policy and terms.
class AboutGamePopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onComplete = {});
    void Appear() override;

private:
    void OnButton(const std::string& name) override;
};

}  // namespace Games
