#include "events/mini_event/PickingRubiesSettings.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "wealth/rewards/Reward.h"
#include <algorithm>

namespace Games {

using Engine::Json;

int PickingRubiesM3Settings::GetScoreScale(LevelHard hard) const {
    auto found = ScoreScale.find(hard);
    return found == ScoreScale.end() ? 1 : found->second;
}

void PickingRubiesPopupSettings::Describe(Engine::Fields& f) {
    f("Title", Title)("Desc", Desc)("ImagePrefab", ImagePrefab)("BgMaterial", BgMaterial)("Color", Color);
}
void PickingRubiesPanelSettings::Describe(Engine::Fields& f) { f("Prefab", Prefab)("BgMaterial", BgMaterial); }

PickingRubiesSettings::PickingRubiesSettings(const Json& json) {
    const Json& m3 = json["Match3"];
    if (const std::string& type = m3["ItemType"].Text(); !type.empty())
        Match3.ItemType = EnumUtils::ToEnum<ItemType>(type);
    Match3.ItemColor = m3["ItemColor"].Int();
    Match3.Icon = m3["Icon"].Text();
    for (const Json& scale : m3["ScoreScale"].Items())
        Match3.ScoreScale[EnumUtils::ToEnum<LevelHard>(scale["LevelHard"].Text())] = scale["Scale"].Int();
    Engine::Fields::Read(json["Popup"], Popup);
    Engine::Fields::Read(json["Panel"], Panel);
    for (const Json& tier : json["Rewards"].Items()) {
        int id = tier["Id"].Int();
        if (std::ranges::count(Rewards, id, &PickingRubiesRewardSettings::Id))
            throw std::invalid_argument(Engine::Format("reward {0} stands twice", id));
        TotalAmount += tier["Amount"].Int();
        auto& added = Rewards.emplace_back(id, tier["Amount"].Int(), TotalAmount, Reward::TryCreate(tier["Reward"]));
        if (const std::string& view = tier["RewardViewType"].Text(); !view.empty())
            added.RewardViewType = EnumUtils::ToEnum<PickingRubiesRewardViewType>(view);
    }
}

}  // namespace Games
