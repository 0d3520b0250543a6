#pragma once
#include "engine/Event.h"
#include "foundation/tweens/OwnTween.h"
#include "game/loading/NextLocationLoader.h"
#include "game/loading/PlayerLoader.h"
#include "game/loading/SettingsLoader.h"
#include "game/loading/UnityGameServicesLoader.h"

namespace Games {

class FirstLoadScreen;

/// Brings the app from a cold start to its first location, behind a bar that never falls back.
class FirstLoader {
public:
    /// The player's state is applied and the next location loaded.
    Engine::Event<> OnLoadCompleteListeners;
    /// Play may begin.
    Engine::Event<> OnPlayClickListeners;
    Games::UnityGameServicesLoader UnityGameServicesLoader;

    ~FirstLoader() { StopProgress(); }
    void Start(LocationId nextLocation);
    LocationId NextLocationId() const { return nextLocationId; }

private:
    Engine::Async<> Run();
    void ShowLoadScreen();
    static void InitServerConnection();
    Engine::Async<> Load();
    void ChooseNextLocation();
    void UpdateProgress();
    void StopProgress();
    float CalcProgress() const;
    void CompleteProgress();
    void OnPlay();

    FirstLoadScreen* loadScreen = nullptr;
    OwnTween progressUpdater;
    float progress = 0;
    LocationId nextLocationId = LocationId::None;
    bool skipsScreens = false;  // a level was asked for on the command line

    SettingsLoader settingsLoader;
    PlayerLoader playerLoader;
    NextLocationLoader nextLocationLoader;
};

}  // namespace Games
