#pragma once
#include "foundation/tweens/OwnTween.h"
#include "locations/LoadScreen.h"

namespace Games {

/// Shown from the first frame until the game is ready.
class FirstLoadScreen : public LoadScreen {
public:
    /// The bar is full: play may begin.
    Engine::Event<> OnPlayClickListeners;

    using LoadScreen::LoadScreen;
    void CreateSceneObject() override;
    /// Leaves only the scenery: name and raccoon would look out from behind a popup.
    void FadeFigures();

protected:
    void OnShowLoadingComplete() override;

private:
    OwnTween fading;
};

}  // namespace Games
