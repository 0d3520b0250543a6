#pragma once
#include "match3/board/Cans.h"
#include "match3/board/ItemType.h"
#include <climits>
#include <string>
#include <vector>

namespace Games {

/// What a type may do and how heavy it counts: "ItemSettings{Type}" in settings/board/items.json.
struct ItemSettings {
    int ObstacleMass = 0;                            // in the statistics; 0 is no obstacle
    int TargetMass = 0;                              // for spinners; 0 is no target
    int TaskMass = 1000;                             // the same while a goal asks for it
    int PowerMin = 0, PowerMax = 999, ColorMax = 5;  // what a level file may ask for
    ItemBehaviourType Behaviour = ItemBehaviourType::None;
    AltarBehaviourType AltarBehaviour = AltarBehaviourType::None;
    CansSettings Cans;

    bool IsChip() const { return Behaviour == ItemBehaviourType::IsChip; }
    bool OnChip() const { return Behaviour == ItemBehaviourType::OnChip; }
    bool OnLift() const { return Behaviour != ItemBehaviourType::None; }
    Games::Cans CreateCans(FlagType type) const;
    void Describe(Engine::Fields& f);
};

/// What a type's views need: "ItemSettings{Type}View" in settings/board/item_views.json. Each kind knows its strings by
/// index.
struct ItemViewSettings {
    std::string TaskIcon;
    std::vector<std::string> Strings;

    /// Empty when there is none.
    const std::string& GetString(int index) const {
        static const std::string none;
        return index < int(Strings.size()) ? Strings[index] : none;
    }
    void Describe(Engine::Fields& f) { f("TaskIcon", TaskIcon)("Strings", Strings); }
};

}  // namespace Games
