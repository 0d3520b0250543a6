/*
 * Turns SlotsData into pooled slots, arranges them in rows and fills a cell with a row's slots
 * when the scroll list asks for it. SlotsData is read in Start, so a changed page is seen only
 * after Start or RedrawSlots. Stop ends the waiting tween before it gives the slots back, or a
 * late Start would fill the list again.
 */
#include "store/shop/ShopContentScroller.h"
#include "foundation/display/GameObjectUtils.h"
#include <ranges>

namespace Games {

ShopContentScroller::~ShopContentScroller() {
    if (list) list->SetSource(nullptr);
}

void ShopContentScroller::SetList(Engine::ScrollList* to) {
    list = to;
    to->SetSource(this);
}

void ShopContentScroller::Start() {
    Clear();
    std::vector<ShopSlotUIType> types;
    for (const ShopPopupSlotData& data : SlotsData) {
        slots.push_back(ShopSlot::Create(data));
        types.push_back(data.SlotType);
    }
    // Types stand in the order of slots, since the rows keep indices into that vector.
    rows = ShopContentRow::Arrange(types);
    list->Reload();
    shineEffect.Start();
    float delay = 0;
    for (ShopSlot* slot : slots)
        if (slot->IsShowed()) slot->PlayAppearAnim(std::exchange(delay, delay + AnimSlotDelay));
}

void ShopContentScroller::Stop() {
    tween.Kill();
    shineEffect.Stop();
    Clear();
}

void ShopContentScroller::RedrawSlots() {
    float delay = 0;
    for (ShopSlot* slot : slots)
        if (slot->IsShowed()) slot->PlayDisappearAnim(std::exchange(delay, delay + AnimSlotDelay));
    // With three shown slots the delays are 0, .05 and .1, delay ends at .15, and Start comes
    // after .15 + .25 = .4. With none shown it comes at once.
    if (delay == 0) return Start();
    tween.Reset();
    tween->DoAfter(delay + ShopSlot::DisappearAnimDuration, {this, &ShopContentScroller::Start});
}

void ShopContentScroller::Clear() {
    rows.clear();
    if (list) list->Reload();
    for (ShopSlot* slot : slots) slot->Kill();
    slots.clear();
}

Engine::SceneObject* ShopContentScroller::GetCellView(Engine::ScrollList& list, int index) {
    const ShopContentRow& row = rows[index];
    Engine::SceneObject* cell = list.TakeCell(row.PrefabName());
    while (cell->GetChildCount() > 0)
        GameObjectUtils::SetNullParent(cell->GetChild(0));  // of the row that it showed before
    cell->GetRect()->SetHeight(row.GetHeight());
    for (int place : row.Slots) slots[place]->Show(cell, shineEffect);
    return cell;
}

}  // namespace Games
