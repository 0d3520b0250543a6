#include "game/SavedManagers.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/MigrationsManager.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/SoundsManager.h"
#include "events/YarEventsManager.h"
#include "store/PurchasesManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"

namespace Games {

using Engine::Json;

template <auto* Manager> static constexpr SavedManager Quiet(std::string_view key) {
    return {key, [] { return (*Manager)->GetStates(); }, [](const Json& states) { (*Manager)->ReadStates(states); }};
}

template <class... A> static void Listen(Engine::Event<A...>& changes, GameStateWatcher& watcher, bool on) {
    if (on) changes.Add(&watcher, &GameStateWatcher::OnChange<A...>);
    else changes.Remove(&watcher, &GameStateWatcher::OnChange<A...>);
}
template <auto* Manager> static constexpr SavedManager Watched(std::string_view key) {
    SavedManager manager = Quiet<Manager>(key);
    manager.listen = [](GameStateWatcher& watcher, bool on) { Listen((*Manager)->OnChangeListeners, watcher, on); };
    return manager;
}

static constexpr SavedManager Cleared(SavedManager manager, void (*clear)()) {
    manager.clear = clear;
    return manager;
}

constexpr SavedManager managers[] = {
    Watched<&Game::Player>("player"),
    Watched<&Game::Lives>("lives"),
    Quiet<&Game::Levels>("levels"),  // a level begins and ends together with a life
    Watched<&Game::Coins>("diamonds"),
    Watched<&Game::Boosters>("boosters"),
    Watched<&Game::PrestartBoosters>("prestart_boosters"),
    Watched<&Game::Gems>("gems"),
    Watched<&Game::Tutorial>("tutorials"),
    Watched<&Game::Timestamps>("timestamps"),
    Watched<&Game::Music>("music"),
    Watched<&Game::Sounds>("sounds"),
    Watched<&Game::AbCampaigns>("abcampaigns"),
    Watched<&Game::Purchases>("purchases"),
    Quiet<&Game::Migrations>("migrations"),
    Cleared(Watched<&Game::VideoAdvertise>("video_advertise"), [] { Game::VideoAdvertise->Clear(); }),
    Watched<&Game::Albums>("albums"),
    // They mark what they change themselves. Older records kept theirs elsewhere, so they read the whole.
    {"yar_events", [] { return Game::YarEvents->States.GetStates(); },
        [](const Json& record) { Game::YarEvents->States.ReadStates(record); }, nullptr,
        [] { Game::YarEvents->Clear(); }, true},
};

std::span<const SavedManager> SavedManagers() { return managers; }

}  // namespace Games
