/*
 * Reads the settings of each type from design assets, under names given by the current bridge,
 * into static tables indexed by type. The item tables also derive permissions and the chip and
 * lift sets, so later queries are plain lookups. TryInit has to run before the getters give
 * anything useful.
 */
#include "match3/board/ItemsSettings.h"
#include "engine/Log.h"
#include "match3/board/DesignAssets.h"
#include "match3/board/M3ResBridge.h"

namespace Games {

Engine::Static<ItemsSettings::Tables> ItemsSettings::tables;
Engine::Static<std::array<ItemViewSettings, ItemTypesCount>> ItemsViewsSettings::settings;

Cans ItemSettings::CreateCans(FlagType type) const {
    Games::Cans cans;
    // Cans here is the settings field, which hides the type of that name; hence Games::Cans above.
    cans.Init(Cans, type);
    return cans;
}

void ItemSettings::Describe(Engine::Fields& f) {
    f("ObstacleMass", ObstacleMass)("TargetMass", TargetMass)("TaskMass", TaskMass);
    f("PowerMin", PowerMin)("PowerMax", PowerMax)("ColorMax", ColorMax);
    f("Behaviour", Behaviour)("AltarBehaviour", AltarBehaviour)("Cans", Cans);
}

// Relies on enum order: whatever is placed from Shovel on is skipped.
static bool HasNoSettings(ItemType type) {
    return type == ItemType::None || type == ItemType::Moves || type >= ItemType::Shovel;
}

void ItemsSettings::TryInit() {
    // A filled OnChip set serves as the mark that the tables were read.
    if (!tables->OnChip.IsEmpty()) return;
    for (int i = 0; i < ItemTypesCount; i++) {
        ItemType type = ItemType(i);
        if (HasNoSettings(type)) continue;
        if (!DesignAssets::Read(IM3ResBridge::Current().GetItemSettingsResName(type), tables->Settings[i])) {
            Engine::Log::Error("No item settings for: {0}", type);
            // The type then gets no permissions and joins neither set, but the others still load.
            continue;
        }
        const ItemSettings& settings = tables->Settings[i];
        tables->Cans[i] = settings.CreateCans(FlagType::Enabled);
        tables->CansLegacy[i] = settings.CreateCans(FlagType::Legacy);
        if (settings.OnChip()) tables->OnChip.Add(type);
        if (settings.OnLift()) tables->OnLift.Add(type);
    }
}

// Has no such mark, so each call reads everything again. It skips both teleports, but not the
// types from Shovel on.
void ItemsViewsSettings::TryInit() {
    for (int i = 0; i < ItemTypesCount; i++) {
        ItemType type = ItemType(i);
        if (type == ItemType::None || type == ItemType::Moves || type == ItemType::TeleportIn ||
            type == ItemType::TeleportOut)
            continue;
        // A new object per type, so nothing carries over from the one before.
        ItemViewSettings read;
        if (!DesignAssets::Read(IM3ResBridge::Current().GetItemViewSettingsResName(type), read))
            Engine::Log::Error("No item view settings for: {0}", type);
        (*settings)[i] = std::move(read);
    }
}

}  // namespace Games
