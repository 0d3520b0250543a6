#pragma once

namespace Engine {
class RectTransform;
}

namespace Games {

class ABCampaignsManager;
class AlbumsManager;
class AppPauseManager;
class AppRatingManager;
class BoostersManager;
class CoinsManager;
class DownloadContentManager;
class FirstLoader;
class GameSettings;
class GameStateSaver;
class GemsManager;
class IconsManager;
class InterfacesManager;
class KeysManager;
class LayersManager;
class LevelsManager;
class LivesManager;
class Localization;
class LocationsManager;
class LootManager;
class MigrationsManager;
class Mouse;
class MusicManager;
class PlayerManager;
class PopupsManager;
class PrestartBoostersManager;
class PurchasesManager;
class RewardsManager;
class ServerTime;
class ShopManager;
class SoundsManager;
class StatisticsManager;
class TextsManager;
class TimestampsManager;
class TooltipManager;
class TutorialsManager;
class VideoAdvertiseManager;
class YarEventsManager;

/// Where every manager is found. Include the header of the one you call.
class Game {
public:
    static constexpr int Version = 38;
    static constexpr float Width = 1080, Height = 1920, PixelsPerUnit = 100, CameraSize = 9.6f;
    static constexpr const char* BundleVersion = "0.38";
    static constexpr int AndroidBundleVersionCode = 38;
    /// Half of the visible height while a level is shown.
    static float CameraSizeM3();

    /// The main canvas, once play has started.
    static inline Engine::RectTransform* Canvas = nullptr;
    // In the order in which they are made.
    static inline Games::ABCampaignsManager* AbCampaigns = nullptr;
    static inline Games::AppPauseManager* PauseManager = nullptr;
    static inline Games::BoostersManager* Boosters = nullptr;
    static inline Games::CoinsManager* Coins = nullptr;
    static inline Games::DownloadContentManager* DownloadContent = nullptr;
    static inline Games::FirstLoader* FirstLoader = nullptr;
    static inline Games::GameSettings* Settings = nullptr;
    static inline Games::GameStateSaver* Saver = nullptr;
    static inline Games::GemsManager* Gems = nullptr;
    static inline Games::InterfacesManager* Interfaces = nullptr;
    static inline Games::KeysManager* KeysManager = nullptr;
    static inline Games::LayersManager* Layers = nullptr;
    static inline Games::LevelsManager* Levels = nullptr;
    static inline Games::LivesManager* Lives = nullptr;
    static inline Games::LocationsManager* Locations = nullptr;
    static inline Games::Localization* Localization = nullptr;
    static inline Games::YarEventsManager* YarEvents = nullptr;
    static inline Games::Mouse* Mouse = nullptr;
    static inline Games::MusicManager* Music = nullptr;
    static inline Games::PlayerManager* Player = nullptr;
    static inline Games::PopupsManager* Popups = nullptr;
    static inline Games::PrestartBoostersManager* PrestartBoosters = nullptr;
    static inline Games::PurchasesManager* Purchases = nullptr;
    static inline Games::RewardsManager* Rewards = nullptr;
    static inline Games::ServerTime* ServerTime = nullptr;
    static inline Games::ShopManager* Shop = nullptr;
    static inline Games::SoundsManager* Sounds = nullptr;
    static inline Games::StatisticsManager* Statistics = nullptr;
    static inline Games::TextsManager* Texts = nullptr;
    static inline Games::TimestampsManager* Timestamps = nullptr;
    static inline Games::TooltipManager* Tooltip = nullptr;
    static inline Games::TutorialsManager* Tutorial = nullptr;
    static inline Games::MigrationsManager* Migrations = nullptr;
    static inline Games::AlbumsManager* Albums = nullptr;
    static inline Games::IconsManager* Icons = nullptr;
    static inline Games::LootManager* Loot = nullptr;
    static inline Games::VideoAdvertiseManager* VideoAdvertise = nullptr;
    static inline Games::AppRatingManager* AppRating = nullptr;

    /// Makes all managers, without touching a file or the network. Does nothing when they are there.
    static void Create();
    /// Empties the whole game: managers, pools and other statics, scene. The next Create starts afresh.
    static void Clear();

    /// The start of play, after the first load.
    static void Start();
    /// One frame.
    static void Update();
    /// Wipes the player's data and quits.
    static void ClearUser();
};

}  // namespace Games
