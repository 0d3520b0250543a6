#pragma once
#include "engine/Math.h"
#include "events/YarEvent.h"
#include "match3/board/ItemType.h"
#include "wealth/levels/LevelHard.h"
#include <map>
#include <string>
#include <vector>

namespace Engine {
class Fields;
}

namespace Games {

/// How a tier's reward is drawn: its only item, or what it is packed in.
enum class PickingRubiesRewardViewType { Simple, BoxLarge, BoxMedium, BoxSmall, ChestBronze, ChestGold, ChestSilver };

/// One step of the ladder.
struct PickingRubiesRewardSettings {
    int Id = 0;
    int Amount = 0;                   // on top of the tiers before it
    int TotalAmount = 0;              // with them
    Games::Reward* Reward = nullptr;  // none for one that pays nothing
    PickingRubiesRewardViewType RewardViewType = PickingRubiesRewardViewType::Simple;
};

struct PickingRubiesM3Settings {
    Games::ItemType ItemType = Games::ItemType::None;
    int ItemColor = 0;
    std::string Icon;
    std::map<LevelHard, int> ScoreScale;
    /// What one item counts in a level that hard.
    int GetScoreScale(LevelHard hard) const;
};

/// What its popups say and show.
struct PickingRubiesPopupSettings {
    std::string Title, Desc, ImagePrefab, BgMaterial;
    Engine::Color Color{0, 0, 0, 0};  // behind the list
    void Describe(Engine::Fields& f);
};

struct PickingRubiesPanelSettings {
    std::string Prefab;      // its template; empty for the one that all share
    std::string BgMaterial;  // empty for none
    void Describe(Engine::Fields& f);
};

struct PickingRubiesSettings final : YarEventSettings {
    /// Throws when two tiers have the same id.
    explicit PickingRubiesSettings(const Engine::Json& json);
    PickingRubiesM3Settings Match3;
    PickingRubiesPanelSettings Panel;
    PickingRubiesPopupSettings Popup;
    std::vector<PickingRubiesRewardSettings> Rewards;
    int TotalAmount = 0;
};

}  // namespace Games
