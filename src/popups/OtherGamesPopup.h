#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// Shows another game of the house, and the way to its page in the store.
class OtherGamesPopup final : public InformationPopup {
public:
    static void Open(Engine::Call<void()> onComplete = {});
    void Appear() override;

private:
    void OnButton(const std::string& name) override;
};

}  // namespace Games
