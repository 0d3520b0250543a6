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
    static inline ABCampaignsManager* AbCampaigns = nullptr;
    static inline AppPauseManager* PauseManager = nullptr;
    static inline BoostersManager* Boosters = nullptr;
    static inline CoinsManager* Coins = nullptr;
    static inline DownloadContentManager* DownloadContent = nullptr;
    static inline Games::FirstLoader* FirstLoader = nullptr;
    static inline GameSettings* Settings = nullptr;
    static inline GameStateSaver* Saver = nullptr;
    static inline GemsManager* Gems = nullptr;
    static inline InterfacesManager* Interfaces = nullptr;
    static inline Games::KeysManager* KeysManager = nullptr;
    static inline LayersManager* Layers = nullptr;
    static inline LevelsManager* Levels = nullptr;
    static inline LivesManager* Lives = nullptr;
    static inline LocationsManager* Locations = nullptr;
    static inline Games::Localization* Localization = nullptr;
    static inline YarEventsManager* YarEvents = nullptr;
    static inline Games::Mouse* Mouse = nullptr;
    static inline MusicManager* Music = nullptr;
    static inline PlayerManager* Player = nullptr;
    static inline PopupsManager* Popups = nullptr;
    static inline PrestartBoostersManager* PrestartBoosters = nullptr;
    static inline PurchasesManager* Purchases = nullptr;
    static inline RewardsManager* Rewards = nullptr;
    static inline Games::ServerTime* ServerTime = nullptr;
    static inline ShopManager* Shop = nullptr;
    static inline SoundsManager* Sounds = nullptr;
    static inline StatisticsManager* Statistics = nullptr;
    static inline TextsManager* Texts = nullptr;
    static inline TimestampsManager* Timestamps = nullptr;
    static inline TooltipManager* Tooltip = nullptr;
    static inline TutorialsManager* Tutorial = nullptr;
    static inline MigrationsManager* Migrations = nullptr;
    static inline AlbumsManager* Albums = nullptr;
    static inline IconsManager* Icons = nullptr;
    static inline LootManager* Loot = nullptr;
    static inline VideoAdvertiseManager* VideoAdvertise = nullptr;
    static inline AppRatingManager* AppRating = nullptr;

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
