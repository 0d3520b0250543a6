/*
 * Acts as the source of a scroll list, which asks it for the number of rows, their heights and
 * their cells. Rows refer to slots by index, so the two vectors have to be filled and emptied
 * together. SetList must come before Start, which reloads the list without a check.
 */
#pragma once
#include "engine/ScrollList.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/effects/ShineEffect.h"
#include "store/shop/ShopContentRow.h"
#include "store/shop/ShopSlot.h"

namespace Games {

/// The list of offers. They grow in one after another, and shrink away when another page comes.
class ShopContentScroller final : Engine::ScrollList::Source {
public:
    static constexpr float AnimSlotDelay = .05f;
    std::vector<ShopPopupSlotData> SlotsData;

    ShopContentScroller() = default;
    ShopContentScroller(const ShopContentScroller&) = delete;
    ~ShopContentScroller();

    void SetList(Engine::ScrollList* to);
    static std::vector<std::string> GetIdsToLoad() { return {"ShopContentRowLinesView", "ShopContentRowCubesView"}; }
    void Start();
    void Stop();
    /// To the present SlotsData.
    void RedrawSlots();

private:
    int GetNumberOfCells() override { return int(rows.size()); }
    float GetCellViewSize(int index) override { return rows[index].GetHeight(); }
    Engine::SceneObject* GetCellView(Engine::ScrollList& list, int index) override;
    void Clear();

    Engine::Ref<Engine::ScrollList> list;
    // Borrowed from the pool of ShopSlot, which owns them; Clear gives them back with Kill.
    std::vector<ShopSlot*> slots;
    std::vector<ShopContentRow> rows;
    ShineEffect shineEffect;
    OwnTween tween;
};

}  // namespace Games
