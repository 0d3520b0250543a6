/*
 * Puts fixed lives, levels and boosters into the managers of the running game, which must have
 * been created before a call. The functions don't depend on each other, so a test calls just those
 * it needs. Booster entries are built as JSON text from small tables and then pass through the
 * same reading as a settings file.
 */
#pragma once
#include "core/Game.h"
#include "engine/Log.h"
#include "wealth/BoostersManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"

/// Lives, prices, rewards and opening levels that tests count on. The shipped ones change with the game's balance.
struct Balance {
    static void ReadLives() {
        Games::Game::Lives->ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 1800, "Buying": {
            "Price": {"Type": "Coins", "Count": 900}, "Reward": {"Items": [{"Type": "LivesRefill"}]}}})");
    }
    static void ReadLevels() {
        Games::Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 45, "UseLevelAdj": true,
            "AdsMoves": {"Count": 3}, "BuyMoves": {"Count": 5, "Price": {"Type": "Coins", "Count": 900}},
            "EachLevelReward": {"Items": [{"Type": "Coins", "Count": 40}]}, "Levels": [
                {"Number": 5, "Reward": {"Items": [{"Type": "Coins", "Count": 100}]}},
                {"Number": 20, "Hard": 1, "Sand": 1}, {"Number": 40, "Hard": 2, "Sand": 1}]}]})");
        // Reading alone leaves the earlier choice in force; the group read above counts once it is
        // chosen.
        Games::Game::Levels->ChooseSettings();
    }
    /// Tools for a level and what is taken along, in packs of three.
    static void ReadBoosters() {
        std::string tools, takenAlong;
        const struct {
            Games::BoosterId id;
            // The level is how many must be completed to open the tool, and the price is for the
            // whole pack: 900 for three makes 300 apiece.
            int level, price;
        } all[] = {{Games::BoosterId::Shovel, 4, 900}, {Games::BoosterId::RakeV, 7, 1500},
            {Games::BoosterId::Rake, 8, 1500}, {Games::BoosterId::Glove, 10, 1900}};
        // The template leaves JSON braces as they stand and fills only those around an index. {1}
        // gets the number of the enum value and {2} its name, so Shovel yields the title
        // Booster_Shovel_Title. AboutPopup asks for one completed level less than Access, 3
        // against 4 for Shovel. The comma goes before an entry, so the first has none.
        for (const auto& [id, level, price] : all)
            tools += Engine::Format(R"({0}{"Id": {1}, "Title": "Booster_{2}_Title", "Desc": "Booster_{2}_Desc",
                "Tutorial": "None", "Access": {"Type": "LevelsCompleted", "Min": "{3}"},
                "AboutPopup": {"Type": "And", "Children": [
                    {"Type": "LevelsCompleted", "Min": "{4}"}, {"Type": "NotHasTimestamp", "Id": "Booster{2}"}]},
                "Buying": {"Price": {"Type": "Coins", "Count": {5}},
                    "Reward": {"Items": [{"Type": "Booster", "Id": "{2}", "Count": 3}]}}})",
                tools.empty() ? "" : ",", int(id), id, level, level - 1, price);
        const struct {
            Games::PrestartBoosterId id;
            int level, price;
        } others[] = {{Games::PrestartBoosterId::Light, 5, 900}, {Games::PrestartBoosterId::Bomb, 6, 1200},
            {Games::PrestartBoosterId::Sun, 8, 1900}};
        for (const auto& [id, level, price] : others)
            takenAlong += Engine::Format(R"({0}{"Id": {1}, "Title": "PrestartBooster_{2}_Title",
                "Desc": "PrestartBooster_{2}_Desc", "Access": {"Type": "LevelsCompleted", "Min": "{3}"},
                "Buying": {"Price": {"Type": "Coins", "Count": {4}},
                    "Reward": {"Items": [{"Type": "PrestartBooster", "Id": "{2}", "Count": 3}]}}})",
                takenAlong.empty() ? "" : ",", int(id), id, level, price);
        // Emptied first, so that tools from settings read earlier don't stay beside the ones
        // listed here.
        Games::Game::Boosters->Settings = {};
        Games::Game::Boosters->Settings.Read(R"({"List": [)" + tools + "]}");
        Games::Game::PrestartBoosters->Settings = {};
        Games::Game::PrestartBoosters->ReadSettings(R"({"List": [)" + takenAlong + "]}");
    }
};
