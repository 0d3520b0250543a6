#pragma once
#include "engine/Call.h"
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"
#include <memory>
#include <vector>

namespace Games {

class Cell;
class Item;

/// What one pool hides. It fades in again when the pool has gone.
class M3CamouflagedEffect {
public:
    const Item* Head;  // only compared once it is gone

    explicit M3CamouflagedEffect(const Item* head) : Head(head) { RefillItems(); }
    M3CamouflagedEffect(const M3CamouflagedEffect&) = delete;

    void RefillItems();
    void Hide() { SetAlpha(0); }
    void Reveal(float duration, Engine::Call<void()> onComplete);
    void SetAlpha(float alpha);

private:
    void Collect(const Cell* cell, const Item* above, const std::vector<Cell*>& covered);

    std::vector<Engine::Life<Item>> items;
    OwnTween tween{YarTweenGroup::Match3};
};

/// Hides what lies under pools until they leave.
class FieldCamouflagedEffect : public FieldPart {
public:
    using FieldPart::FieldPart;

    void InitAll();
    void HideAll();
    void OnKill(const Item* item);
    /// Looks again at what lies in a cell below a camouflaging item.
    void RefreshCell(Cell* cell);
    void Clear() override;

private:
    M3CamouflagedEffect* Find(const Item* head) const;
    std::vector<std::unique_ptr<M3CamouflagedEffect>> effects;
    FieldActivity revealing;
    int revealed = 0;  // under way
};

}  // namespace Games
