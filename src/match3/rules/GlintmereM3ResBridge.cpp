/*
 * Turns a view or item type into the name of its template or settings, built from the enumerator's
 * own spelling, so renaming an enumerator also changes the name that is looked up.
 */
#include "match3/rules/GlintmereM3ResBridge.h"
#include "engine/Log.h"
#include "match3/board/DesignAssets.h"

namespace Games {

std::string GlintmereM3ResBridge::GetViewPrefab(ViewType type) {
    std::string name = Engine::EnumName(type);
    // The prefix is fixed for these five, without asking DesignAssets as the settings do.
    switch (type) {
        case ViewType::M3BombView:
        case ViewType::M3BombView2:
        case ViewType::M3BoosterRakeView:
        case ViewType::M3BoosterRakeVView:
        case ViewType::M3LightEffectView:
            return "Glintmere" + name;
        default:
            return name;
    }
}

/// Our own variant wins.
static std::string OwnOrCommon(std::string name) {
    return DesignAssets::Has("Glintmere" + name) ? "Glintmere" + name : name;
}

std::string GlintmereM3ResBridge::GetItemSettingsResName(ItemType type) {
    return OwnOrCommon("ItemSettings" + Engine::EnumName(type));
}

std::string GlintmereM3ResBridge::GetItemViewSettingsResName(ItemType type) {
    return OwnOrCommon("ItemSettings" + Engine::EnumName(type) + "View");
}

}  // namespace Games
