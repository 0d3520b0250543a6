#pragma once
#include "locations/LoadScreen.h"

namespace Games {

/// Shown from the first frame until the game is ready.
class FirstLoadScreen : public LoadScreen {
public:
    /// The bar is full: play may begin.
    Engine::Event<> OnPlayClickListeners;

    using LoadScreen::LoadScreen;
    void CreateSceneObject() override;

protected:
    void OnShowLoadingComplete() override;
};

}  // namespace Games
