#include "locations/M3Preload.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Audio.h"
#include "engine/Files.h"
#include "interface/particles/ParticlesManager.h"
#include "locations/GlintmereM3ResBridge.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemTypeExtension.h"

namespace Games {

static bool AddOnce(std::vector<std::string>& to, std::string_view id) {
    if (std::find(to.begin(), to.end(), id) != to.end()) return false;
    to.emplace_back(id);
    return true;
}

std::vector<std::string> M3Preload::GetItemsIds(const FieldJson& level) {
    std::vector<std::string> ids;
    for (const ItemJson& item : level.Items) {
        for (ViewType view : ItemTypeExtension::GetViewTypes(item.TypeParsed)) AddOnce(ids, GlintmereM3ResBridge::GetViewPrefab(view));
        for (std::string_view prefab : ItemTypeExtension::GetAdditionalPrefabs(item.TypeParsed)) AddOnce(ids, prefab);
    }
    static constexpr std::pair<const char*, ViewType> shot[] = {{"Candy", ViewType::M3CandyView}, {"Coconut", ViewType::M3CoconutView},
        {"Snail", ViewType::M3SnailView}, {"Stone", ViewType::M3StoneView}, {"TinCan", ViewType::M3TinCanView}};
    if (level.Emitters)
        for (const EmitterRuleJson& rule : level.Emitters->Rules)
            for (auto [shooter, view] : shot)
                if (rule.Shooters.Has(shooter)) AddOnce(ids, GlintmereM3ResBridge::GetViewPrefab(view));
    return ids;
}

std::vector<std::string> M3Preload::GetCommonItemsIds() {
    return {"M3EmptyView", "M3KeyView", "GlintmereM3BoosterRakeView", "GlintmereM3LightEffectView", "M3SimpleChipView",
            "M3CellBg",    "M3EmitterView", "M3Shadow", "level_task_icon_sun", "match3_tutorials"};
}

void M3Preload::PreloadParticles(const FieldJson& level, ParticlesManager& particles) {
    for (const ItemJson& item : level.Items)
        for (const ParticlesPreloadData& data : ItemTypeExtension::GetParticles(item.TypeParsed))
            if (data.Amount > 0 && AddOnce(preloadedParticles, data.Name)) particles.PreLoadParticles(data);
}

void M3Preload::PreloadSounds() {
    if (soundsPreloaded || !Game::Sounds->EnabledPreloading()) return;
    soundsPreloaded = true;
    for (const std::string& file : Engine::Files::ListShipped("sounds", ".ogg")) {
        const std::string name = file.substr(file.rfind('/') + 1);
        if (name.starts_with("m3_") || name.starts_with("count_score")) Engine::Audio::Prepare(name.substr(0, name.size() - 4));
    }
}

}  // namespace Games
