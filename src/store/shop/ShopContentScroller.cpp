#include "store/shop/ShopContentScroller.h"
#include "foundation/display/GameObjectUtils.h"
#include <ranges>

namespace Games {

ShopContentScroller::~ShopContentScroller() {
    if (List) List->SetSource(nullptr);
}

void ShopContentScroller::SetList(Engine::ScrollList* to) {
    List = to;
    to->SetSource(this);
}

void ShopContentScroller::Start() {
    Clear();
    std::vector<ShopSlotUIType> types;
    for (const ShopPopupSlotData& data : SlotsData) {
        Slots.push_back(ShopSlot::Create(data));
        types.push_back(data.SlotType);
    }
    Rows = ShopContentRow::Arrange(types);
    List->Reload();
    ShineEffect.Start();
    float delay = 0;
    for (ShopSlot* slot : Slots)
        if (slot->IsShowed()) slot->PlayAppearAnim(std::exchange(delay, delay + AnimSlotDelay));
}

void ShopContentScroller::Stop() {
    Tween.Kill();
    ShineEffect.Stop();
    Clear();
}

void ShopContentScroller::RedrawSlots() {
    float delay = 0;
    for (ShopSlot* slot : Slots)
        if (slot->IsShowed()) slot->PlayDisappearAnim(std::exchange(delay, delay + AnimSlotDelay));
    if (delay == 0) return Start();
    Tween.Reset();
    Tween->DoAfter(delay + ShopSlot::DisappearAnimDuration, {this, &ShopContentScroller::Start});
}

void ShopContentScroller::Clear() {
    Rows.clear();
    if (List) List->Reload();
    for (ShopSlot* slot : Slots) slot->Kill();
    Slots.clear();
}

Engine::SceneObject* ShopContentScroller::GetCellView(Engine::ScrollList& list, int index) {
    const ShopContentRow& row = Rows[index];
    Engine::SceneObject* cell = list.TakeCell(row.PrefabName());
    while (cell->GetChildCount() > 0)
        GameObjectUtils::SetNullParent(cell->GetChild(0));  // of the row that it showed before
    cell->GetRect()->SetHeight(row.GetHeight());
    for (int place : row.Slots) Slots[place]->Show(cell, ShineEffect);
    return cell;
}

}  // namespace Games
