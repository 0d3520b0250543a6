#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldPart.h"
#include "match3/board/ItemType.h"
#include "match3/rules/M3CollectViewEffects.h"
#include <string>
#include <vector>

namespace Games {

class Cell;
class Item;

/// What an event wants counted in a level: items of a type and colour; colour 0 for kinds without one.
struct FieldCollectItem {
    Games::ItemType ItemType = Games::ItemType::None;
    int Color = 0;
    std::string Icon;
    int Scale = 0;
};

struct FieldCollectItemInfo {
    Games::ItemType ItemType = Games::ItemType::None;
    int Color = 0;
    std::string Icon;
    int Count = 0;
};

/// Counts what the collecting event asks for, and shows a "+3" where it was collected. The last blast doesn't count.
class FieldCollectInfo : public FieldPart {
public:
    static constexpr float EffectsDelay = .05f;  // what comes together shows as one number

    using FieldPart::FieldPart;
    ~FieldCollectInfo() { Clear(); }

    void BindToCollect(const std::vector<FieldCollectItem>& items);
    void TryTrackCollect(Cell* cell, Item* item);
    void TryTrackCollect(Cell* cell, ItemType type, int amount, int color);
    const std::vector<FieldCollectItemInfo>& GetAll() const { return counters; }
    void Clear() override;

private:
    struct EffectOrder {
        Cell* cell;
        std::size_t counter;
        int amount;
    };
    void ExecuteEffectOrders();

    std::vector<FieldCollectItemInfo> counters;
    std::vector<EffectOrder> effectOrders;
    M3CollectViewEffects effects;
    OwnTween waitTween;
};

}  // namespace Games
