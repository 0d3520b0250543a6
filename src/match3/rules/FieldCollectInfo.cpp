/*
 * Adds collected items to the counters bound for the level and gathers the amounts into effect
 * orders, one for each pair of cell and counter. The first order starts a short wait, and the
 * orders that come before its end play together with it.
 */
#include "match3/rules/FieldCollectInfo.h"
#include "match3/board/Field.h"
#include "match3/board/Item.h"
#include "match3/rules/FieldWinningLogic.h"

namespace Games {

void FieldCollectInfo::BindToCollect(const std::vector<FieldCollectItem>& items) {
    for (const FieldCollectItem& item : items)
        if (item.ItemType != ItemType::None) counters.push_back({item.ItemType, item.Color, item.Icon, 0});
}

void FieldCollectInfo::TryTrackCollect(Cell* cell, Item* item) { TryTrackCollect(cell, item->Type, 1, item->Color); }

void FieldCollectInfo::TryTrackCollect(Cell* cell, ItemType type, int amount, int color) {
    if (!cell || counters.empty() || Field->WinningLogic->LastBlastActive()) return;
    for (std::size_t i = 0; i < counters.size(); i++) {
        if (counters[i].ItemType != type || counters[i].Color != color) continue;
        counters[i].Count += amount;
        auto same = [=](const EffectOrder& order) { return order.cell == cell && order.counter == i; };
        auto order = std::ranges::find_if(effectOrders, same);
        // Two items of one counter from the same cell within the wait make one order with amount
        // 2, not two with 1.
        if (order != effectOrders.end()) order->amount += amount;
        else effectOrders.push_back({cell, i, amount});
    }
    // A wait that already runs will play these orders too; restarting it would put them off with
    // each new item.
    if (effectOrders.empty() || waitTween) return;
    waitTween.Reset();
    waitTween->DoAfter(EffectsDelay, {this, &FieldCollectInfo::ExecuteEffectOrders});
}

void FieldCollectInfo::ExecuteEffectOrders() {
    waitTween.Kill();
    for (const EffectOrder& order : effectOrders)
        effects.Play(Field, order.cell, counters[order.counter].Icon, order.amount);
    effectOrders.clear();
}

void FieldCollectInfo::Clear() {
    waitTween.Kill();
    // Orders point into counters by position, so they can't outlive them.
    effectOrders.clear();
    effects.Clear();
    counters.clear();
}

}  // namespace Games
