#pragma once
#include "match3/board/ItemType.h"
#include "match3/board/ViewType.h"
#include <string>

namespace Games {

/// What the board's templates, settings and sprites are called. Another set of assets comes by another bridge.
class IM3ResBridge {
public:
    const char *FieldSettingsFile, *FieldViewPrefab, *EditorBgSprite, *CoinsTaskIcon;

    virtual std::string GetItemSettingsResName(ItemType type) const = 0;
    virtual std::string GetItemViewSettingsResName(ItemType type) const = 0;
    virtual std::string GetViewPrefab(ViewType type) const = 0;

    /// That of the location whose levels are played.
    static const IM3ResBridge& Current();
    /// Before the first board is made: what was read and drawn for boards is kept.
    static void Use(const IM3ResBridge& bridge);

    virtual ~IM3ResBridge() = default;

protected:
    IM3ResBridge(const char* settings, const char* view, const char* editorBg, const char* coinsIcon)
        : FieldSettingsFile(settings), FieldViewPrefab(view), EditorBgSprite(editorBg), CoinsTaskIcon(coinsIcon) {}
};

/// The assets that any such game has.
class M3ResBridge : public IM3ResBridge {
public:
    M3ResBridge() : M3ResBridge("M3FieldView", "m3_bg", "level_task_icon_coins") {}
    std::string GetItemSettingsResName(ItemType type) const override;
    std::string GetItemViewSettingsResName(ItemType type) const override;
    std::string GetViewPrefab(ViewType type) const override;

protected:
    M3ResBridge(const char* view, const char* editorBg, const char* coinsIcon)
        : IM3ResBridge("FieldSettings", view, editorBg, coinsIcon) {}
};

/// This game's own variants, where it has them.
class GlintmereM3ResBridge final : public M3ResBridge {
public:
    GlintmereM3ResBridge() : M3ResBridge("GlintmereM3FieldView", "window_wood_bg", "icon_coin") {}
    std::string GetItemSettingsResName(ItemType type) const override;
    std::string GetItemViewSettingsResName(ItemType type) const override;
    std::string GetViewPrefab(ViewType type) const override;
};

}  // namespace Games
