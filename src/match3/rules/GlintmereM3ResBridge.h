/*
 * Fixed names and stateless lookups: views go by a fixed list of types, item settings by what
 * DesignAssets holds.
 */
#pragma once
#include "match3/board/ItemType.h"
#include "match3/board/ViewType.h"
#include <string>

namespace Games {

/// Names of the match-3 location's templates and settings.
class GlintmereM3ResBridge {
public:
    static constexpr const char* FieldSettingsFile = "FieldSettings";
    static constexpr const char* FieldViewPrefab = "GlintmereM3FieldView";
    static constexpr const char* CoinsTaskIcon = "icon_coin";

    static std::string GetViewPrefab(ViewType type);
    static std::string GetItemSettingsResName(ItemType type);
    // A type spelled Bomb gives ItemSettingsBombView, with the prefix in front if that variant
    // exists.
    static std::string GetItemViewSettingsResName(ItemType type);
};

}  // namespace Games
