#pragma once
#include "interface/popups/InformationPopups.h"

namespace Games {

/// Says that this needs the internet.
class LostConnectionPopup final : public InformationPopup {
public:
    /// A popup that couldn't load hands over its dark screen and loading icon. The callback comes once it has closed.
    static void Open(
        BlackScreen* blackScreen = nullptr, LoadingIcon* loadingIcon = nullptr, Engine::Call<void()> callback = {});
    void Appear() override;
};

}  // namespace Games
