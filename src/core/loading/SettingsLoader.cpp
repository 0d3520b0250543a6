/*
 * Reads the shipped settings and then the texts, and hands the text of each file to the manager
 * that owns it. Two tables pair a file's id with the function that takes its text; Start goes
 * through them in order, and Read keeps a faulty file from stopping the rest. The managers behind
 * Game must exist before Start runs. Progress counts the second batch alone.
 */
#include "core/loading/SettingsLoader.h"
#include "core/Game.h"
#include "core/GameSettings.h"
#include "core/Localization.h"
#include "core/MigrationsManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "store/PurchasesManager.h"
#include "store/ShopManager.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/RewardsManager.h"

namespace Games {

namespace {

// The id is the name without folder and ending: "shop_settings" is read from
// "settings/shop_settings.json". A plain function pointer keeps the tables constexpr, so the
// lambdas can't capture anything.
struct File {
    std::string_view id;
    void (*read)(std::string_view text);
};
using Text = std::string_view;

// Others refer to these.
constexpr File firstBatch[] = {
    {"rewards_settings", [](Text text) { Game::Rewards->Read(text); }},
    {"purchases_settings", [](Text text) { Game::Purchases->ReadSettings(text); }},
};
constexpr File secondBatch[] = {
    {"game_settings", [](Text text) { Game::Settings->Read(text); }},
    {"prestart_boosters_settings", [](Text text) { Game::PrestartBoosters->ReadSettings(text); }},
    {"boosters_settings", [](Text text) { Game::Boosters->Settings.Read(text); }},
    {"levels_settings", [](Text text) { Game::Levels->ReadSettings(text); }},
    {"album_photos_settings", [](Text text) { Game::Albums->ReadSettings(text); }},
    {"lives_settings", [](Text text) { Game::Lives->ReadSettings(text); }},
    {"shop_settings", [](Text text) { Game::Shop->ReadSettings(text); }},
    {"shop_ui_settings", [](Text text) { Game::Shop->ReadUISettings(text); }},
    {"tracks_settings", [](Text text) { Game::Sounds->Settings.Read(text); }},
    {"video_advertise", [](Text text) { Game::VideoAdvertise->ReadSettings(text); }},
    {"migrations_settings", [](Text text) { Game::Migrations->ReadSettings(text); }},
};

// Returns without calling the owner when there is no text. An exception from the owner ends here,
// with the path in the log, and the next file is still read.
void Read(const File& file, const std::string& path)
{
    auto text = Engine::Files::ReadShipped(path);
    if (!text) return;
    try {
        file.read(*text);
    } catch (const std::exception& e) {
        Engine::Log::Error("{0}: {1}", path, e.what());
    }
}

void ReadTexts()
{
    for (const std::string& path : Engine::Files::ListShipped("texts", "_texts.json")) {
        // The localized file is read in place of the listed one when it is shipped; otherwise the
        // listed one serves. The id stays empty because Read works with the path it is given.
        std::string localized = Game::Localization->PreparePath(path, true);
        Read({"", [](Text text) { Game::Texts->Read(text); }}, Engine::Files::HasShipped(localized) ? localized : path);
    }
}

}  // namespace

Engine::Async<> SettingsLoader::Start()
{
    for (const File& file : firstBatch) Read(file, "settings/" + std::string(file.id) + ".json");
    for (const File& file : secondBatch) {
        Read(file, "settings/" + std::string(file.id) + ".json");
        // Eleven files add about 0.09 each. Such a sum of floats may miss 1 by a little, so
        // progress is set to exactly 1 after the texts.
        progress += 1.f / std::size(secondBatch);
    }
    ReadTexts();
    progress = 1;
    Complete();
    co_return;
}

}  // namespace Games
