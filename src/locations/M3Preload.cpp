/*
 * Makes ready what a match-3 level shows and plays, so that less has to be made during play.
 * EachKind walks through the item types that a level can bring, and the prefab list and the
 * particles are both drawn from it. Chips and views are warmed in fixed numbers whatever the
 * level. Particle names and the sounds flag are remembered, so a later call adds only what is new.
 */
#include "locations/M3Preload.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Audio.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/AnimFramesView.h"
#include "match3/board/FieldJson.h"
#include "match3/board/Item.h"
#include "match3/board/ItemTypeExtension.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3ResBridge.h"
#include "match3/items/bonuses/BombView.h"
#include "match3/items/bonuses/LightEffect.h"
#include "match3/items/bonuses/LightView.h"
#include "match3/items/simplechips/SimpleChipView.h"
#include "match3/items/spinners/SpinnerView.h"
#include "match3/items/suns/SunLeaf.h"
#include "match3/items/suns/SunView.h"

namespace Games {

// Keeps the order of first appearance and tells whether the id was new, which PreloadParticles
// uses to decide if there is work to do.
static bool AddOnce(std::vector<std::string>& to, std::string_view id) {
    if (std::ranges::find(to, id) != to.end()) return false;
    to.emplace_back(id);
    return true;
}

/// What stands on the board at first, and what emitters may bring.
template <class F> static void EachKind(const FieldJson& level, F&& visit) {
    // A type is visited once for each item, so ten stones give ten visits, and visitors have to
    // cope with repeats.
    for (const ItemJson& item : level.Items) visit(item.TypeParsed);
    if (!level.Emitters) return;
    // Links the shooter names in emitter rules to item types. A shooter without an entry here is
    // passed over, so its prefabs and particles are not prepared by way of the rules.
    static constexpr std::pair<const char*, ItemType> shot[] = {{"Candy", ItemType::Candy},
        {"Coconut", ItemType::Coconut}, {"Snail", ItemType::Snail}, {"Stone", ItemType::Stone},
        {"TinCan", ItemType::TinCan}};
    for (const EmitterRuleJson& rule : level.Emitters->Rules)
        for (auto [shooter, type] : shot)
            if (rule.Shooters.Has(shooter)) visit(type);
    // Queued items carry their type themselves and need no table.
    for (const EmitterJson& emitter : level.Emitters->Items)
        for (const ItemJsonList& entry : emitter.Queue)
            for (const ItemJson& item : entry.Items) visit(item.TypeParsed);
}

std::vector<std::string> M3Preload::GetItemsIds(const FieldJson& level) {
    std::vector<std::string> ids;
    // One type may have several views and further prefabs, and types may share them, hence
    // AddOnce.
    EachKind(level, [&ids](ItemType type) {
        for (ViewType view : ItemTypeExtension::GetViewTypes(type))
            AddOnce(ids, IM3ResBridge::Current().GetViewPrefab(view));
        for (std::string_view prefab : ItemTypeExtension::GetAdditionalPrefabs(type)) AddOnce(ids, prefab);
    });
    return ids;
}

// Needed whatever the level holds. The list is not compared with that of GetItemsIds, so an id can
// be in both.
std::vector<std::string> M3Preload::GetCommonItemsIds() {
    return {"M3EmptyView", "M3KeyView", "GlintmereM3BoosterRakeView", "GlintmereM3LightEffectView", "M3SimpleChipView",
        "M3CellBg", "M3EmitterView", "M3Shadow", "level_task_icon_sun", "match3_tutorials"};
}

void M3Preload::PreloadParticles(const FieldJson& level, ParticlesManager& particles) {
    EachKind(level, [&](ItemType type) {
        // The amount is tested first. An entry with 0 would otherwise mark its name as done and
        // keep a later one with a real amount from loading.
        for (const ParticlesPreloadData& data : ItemTypeExtension::GetParticles(type))
            if (data.Amount > 0 && AddOnce(preloadedParticles, data.Name)) particles.PreLoadParticles(data);
    });
    // Bonuses come in any level; the manager itself has made what a few of them need, this is for long cascades.
    static const ParticlesPreloadData cascades[] = {{"m3_chip_destroy_1", 10}, {"m3_chip_destroy_2", 10},
        {"m3_chip_destroy_3", 10}, {"m3_chip_destroy_4", 10}, {"m3_chip_destroy_5", 25}, {"m3_spinner_exp1", 5},
        {"m3_spinner_exp2", 5}, {"m3_light_trail", 20}, {"m3_sun_leaf", 25}, {"m3_sun_leaf_target", 15},
        {"m3_sun_leaf_target_disappear", 10}, {"m3_into_bonus_1", 12}, {"m3_into_bonus_2", 12}, {"m3_into_bonus_3", 12},
        {"m3_into_bonus_4", 12}, {"m3_into_bonus_5", 12}, {"m3_bonus_born", 2}};
    // Names that an item has brought already are skipped, and the item's amount stands. If one
    // asked for 4 of m3_chip_destroy_1, the 10 listed here are not added.
    for (const ParticlesPreloadData& data : cascades)
        if (AddOnce(preloadedParticles, data.Name)) particles.PreLoadParticles(data);
}

void M3Preload::PreloadChips() {
    // The numbers of items agree with those of their views below: 100 chips, 10 of each bonus and
    // 3 suns. A change to one calls for the other.
    Item::Warm(ItemType::SimpleChip, 100);
    for (ItemType type : {ItemType::Bomb, ItemType::LightH, ItemType::LightV, ItemType::Spinner, ItemType::Sun}) {
        Item::Warm(type, type == ItemType::Sun ? 3 : 10);
        // Looks up the clips among a type's view names now, not when the first is played. The
        // result itself is not needed.
        for (const std::string& shown : ItemsViewsSettings::Get(type).Strings)
            if (shown.ends_with("_anim")) Engine::Clip::Find(shown);
    }
    M3View::Warm<SimpleChipView>(ViewType::M3SimpleChipView, 100);
    M3View::Warm<BombView>(ViewType::M3BombView2, 10);
    M3View::Warm<AnimFramesView>(ViewType::M3BombExplosionEffectView, 5);
    M3View::Warm<LightView>(ViewType::M3LightHView, 10);
    M3View::Warm<LightView>(ViewType::M3LightVView, 10);
    M3View::Warm<LightEffect>(ViewType::M3LightEffectView, 20);
    M3View::Warm<SpinnerView>(ViewType::M3SpinnerView, 10);
    M3View::Warm<SunView>(ViewType::M3SunView, 3);
    M3View::Warm<SunLeaf>(ViewType::M3SunLeaf, 25);
}

void M3Preload::PreloadSounds() {
    // The flag is set only past this test, so a call made while preloading is off does not use up
    // the single run.
    if (soundsPreloaded || !Game::Sounds->EnabledPreloading()) return;
    soundsPreloaded = true;
    for (const std::string& file : Engine::Files::ListShipped("sounds", ".ogg")) {
        // Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole name is kept.
        const std::string name = file.substr(file.rfind('/') + 1);
        // Cuts the four characters of ".ogg": a file m3_pop.ogg is prepared as m3_pop, without its
        // folder.
        if (name.starts_with("m3_") || name.starts_with("count_score"))
            Engine::Audio::Prepare(name.substr(0, name.size() - 4));
    }
}

}  // namespace Games
