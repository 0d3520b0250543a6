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
    static Engine::RectTransform* Canvas;
    // In the order in which they are made.
    static Games::ABCampaignsManager* AbCampaigns;
    static Games::AppPauseManager* PauseManager;
    static Games::BoostersManager* Boosters;
    static Games::CoinsManager* Coins;
    static Games::DownloadContentManager* DownloadContent;
    static Games::FirstLoader* FirstLoader;
    static Games::GameSettings* Settings;
    static Games::GameStateSaver* Saver;
    static Games::GemsManager* Gems;
    static Games::InterfacesManager* Interfaces;
    static Games::KeysManager* KeysManager;
    static Games::LayersManager* Layers;
    static Games::LevelsManager* Levels;
    static Games::LivesManager* Lives;
    static Games::LocationsManager* Locations;
    static Games::Localization* Localization;
    static Games::YarEventsManager* YarEvents;
    static Games::Mouse* Mouse;
    static Games::MusicManager* Music;
    static Games::PlayerManager* Player;
    static Games::PopupsManager* Popups;
    static Games::PrestartBoostersManager* PrestartBoosters;
    static Games::PurchasesManager* Purchases;
    static Games::RewardsManager* Rewards;
    static Games::ServerTime* ServerTime;
    static Games::ShopManager* Shop;
    static Games::SoundsManager* Sounds;
    static Games::StatisticsManager* Statistics;
    static Games::TextsManager* Texts;
    static Games::TimestampsManager* Timestamps;
    static Games::TooltipManager* Tooltip;
    static Games::TutorialsManager* Tutorial;
    static Games::MigrationsManager* Migrations;
    static Games::AlbumsManager* Albums;
    static Games::IconsManager* Icons;
    static Games::LootManager* Loot;
    static Games::VideoAdvertiseManager* VideoAdvertise;
    static Games::AppRatingManager* AppRating;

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
