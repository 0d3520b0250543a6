/*
 * Turns item and view types into asset names built from their enum names. The game's own bridge
 * answers until Use sets another, and it prefers a prefixed variant of a name over the common one.
 */
#include "match3/board/M3ResBridge.h"
#include "engine/Static.h"
#include "match3/board/DesignAssets.h"

namespace Games {

// Built on the first call, so it is ready whenever Current first needs it.
static const IM3ResBridge& Own() {
    static const GlintmereM3ResBridge own;
    return own;
}
static Engine::Static<const IM3ResBridge*> current;

const IM3ResBridge& IM3ResBridge::Current() { return *current ? **current : Own(); }
// Keeps only the address, so the bridge must outlive all later calls of Current.
void IM3ResBridge::Use(const IM3ResBridge& bridge) { *current = &bridge; }

std::string M3ResBridge::GetItemSettingsResName(ItemType type) const { return "ItemSettings" + Engine::EnumName(type); }
std::string M3ResBridge::GetItemViewSettingsResName(ItemType type) const {
    return GetItemSettingsResName(type) + "View";
}
std::string M3ResBridge::GetViewPrefab(ViewType type) const { return Engine::EnumName(type); }

// For Box, the prefixed form of ItemSettingsBox is returned if that asset exists, else
// ItemSettingsBox itself.
static std::string OwnOrCommon(std::string name) {
    return DesignAssets::Has("Glintmere" + name) ? "Glintmere" + name : name;
}
std::string GlintmereM3ResBridge::GetItemSettingsResName(ItemType type) const {
    return OwnOrCommon(M3ResBridge::GetItemSettingsResName(type));
}
std::string GlintmereM3ResBridge::GetItemViewSettingsResName(ItemType type) const {
    // Starts from the common settings name. The base view method would call the override above,
    // whose result may already have the prefix.
    return OwnOrCommon(M3ResBridge::GetItemSettingsResName(type) + "View");
}

std::string GlintmereM3ResBridge::GetViewPrefab(ViewType type) const {
    std::string name = M3ResBridge::GetViewPrefab(type);
    // Unlike settings, these views get the prefix without a lookup, so their prefixed prefabs must
    // exist.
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

}  // namespace Games
