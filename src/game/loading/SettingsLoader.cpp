#include "game/loading/SettingsLoader.h"
#include "core/Game.h"
#include "core/MigrationsManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Files.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/resources/ResUtils.h"
#include "popups/loot/LootManager.h"
#include "store/PurchasesManager.h"
#include "store/ShopManager.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/GameSettings.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/RewardsManager.h"
#include <span>

namespace Games {

namespace {

struct File {
    std::string_view id;
    void (*read)(std::string_view text);
};
using Text = std::string_view;

}  // namespace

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

static void Add(ResLoader& loader, std::span<const File> files) {
    for (const File& file : files)
        loader.AddTextFileWithReader(file.id, [read = file.read](const std::string& text) { read(text); });
}

// All texts: they are small, and whoever shows one needn't ask for its file.
static void AddTexts(ResLoader& loader) {
    for (const std::string& path : Engine::Files::ListShipped("texts", "_texts.json"))
        loader.AddTextFileWithReader(
            ResUtils::GetFileName(path), [](const std::string& text) { Game::Texts->Read(text); });
}

Engine::Async<> SettingsLoader::Start() {
    ResLoader* first = ResLoader::Create();
    Add(*first, firstBatch);
    co_await first->Load();
    first->Kill();

    loader = ResLoader::Create();
    Add(*loader, secondBatch);
    Game::YarEvents->Settings.FillSettingsLoader(*loader);
    AddTexts(*loader);
    loader->Add(LootManager::GetResIds());
    loader->Add({"GlintmereM3Atlas", "BlackScreen", "TutorialManager", "GrayscaleMaterial"});
    co_await loader->Load();
    Game::YarEvents->Settings.SetLoaded();
    Complete();
}

float SettingsLoader::CalcProgress() const { return loader ? loader->GetProgress() : Preloader::CalcProgress(); }

void SettingsLoader::Clear() {
    if (loader) std::exchange(loader, nullptr)->Kill();
}

}  // namespace Games
