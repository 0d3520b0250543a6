/*
 * Reads the shipped texts and track settings, switches sound and music on, then announces the end
 * of loading and the start of play. It all happens within Start, so listeners must be attached
 * before it.
 */
#include "core/FirstLoader.h"
#include "core/Game.h"
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "core/Localization.h"

namespace Games {

// Reads every text and the track settings at once: they are small, and nothing is downloaded yet.
static void ReadShippedSettings()
{
    for (const std::string& path : Engine::Files::ListShipped("texts", "_texts.json")) {
        std::string localized = Game::Localization->PreparePath(path, true);
        // The localized file wins if it was shipped; otherwise the plain path is read.
        auto text = Engine::Files::ReadShipped(Engine::Files::HasShipped(localized) ? localized : path);
        try {
            if (text) Game::Texts->Read(*text);
        } catch (const std::exception& e) {
            // A text file that can't be parsed is logged, and the loop goes on with the rest.
            Engine::Log::Error("{0}: {1}", path, e.what());
        }
    }
    if (auto tracks = Engine::Files::ReadShipped("settings/tracks_settings.json")) Game::Sounds->Settings.Read(*tracks);
}

void FirstLoader::Start(LocationId firstLocation)
{
    ReadShippedSettings();
    Game::Sounds->SetEnabled(true);
    Game::Music->SetEnabled(true);
    // Set before the listeners run, so they can ask NextLocationId. None becomes M3.
    nextLocationId = firstLocation == LocationId::None ? LocationId::M3 : firstLocation;
    OnLoadCompleteListeners();
    OnPlayListeners();
}

}  // namespace Games
