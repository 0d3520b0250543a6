#pragma once
#include "engine/Static.h"
#include "match3/board/ItemSettings.h"
#include <array>
#include <vector>

namespace Games {

/// The settings of all types, by type. Filled when the first board is made.
class ItemsSettings {
public:
    struct Tables {
        std::array<ItemSettings, ItemTypesCount> Settings;
        std::array<Games::Cans, ItemTypesCount> Cans;        // what a type allows
        std::array<Games::Cans, ItemTypesCount> CansLegacy;  // what it lets through from below
        ItemTypeSet OnChip;                                  // ride on the chip in their cell
        ItemTypeSet OnLift;
    };
    static void TryInit();

    static const ItemSettings& Get(ItemType type) { return tables->Settings[int(type)]; }
    static const Games::Cans& Cans(ItemType type) { return tables->Cans[int(type)]; }
    static const Games::Cans& CansLegacy(ItemType type) { return tables->CansLegacy[int(type)]; }
    static ItemTypeSet OnChip() { return tables->OnChip; }
    static ItemTypeSet OnLift() { return tables->OnLift; }

private:
    static Engine::Static<Tables> tables;
};

/// The same for views. A type without settings has empty ones.
class ItemsViewsSettings {
public:
    static void TryInit();
    static const ItemViewSettings& Get(ItemType type) { return (*settings)[int(type)]; }

private:
    static Engine::Static<std::array<ItemViewSettings, ItemTypesCount>> settings;
};

}  // namespace Games
