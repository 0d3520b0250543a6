#pragma once
#include "engine/Life.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/FieldPart.h"
#include "match3/rules/CellSelectorView.h"

namespace Games {

class IM3OptionsPanel;
class Item;

/// Turns touches on the board into moves: a drag into a neighbouring cell, a tap on a cell and then on its neighbour,
/// or a tap on what fires by a tap.
class FieldUserListener : public FieldPart {
public:
    using FieldPart::FieldPart;
    ~FieldUserListener() { Clear(); }

    void Start();
    void Stop();
    /// Its menu keeps touches from the board while it is open.
    void SetPanel(const IM3OptionsPanel* panel) { optionsPanel = panel; }
    /// Touches count where the playable cells are.
    void UpdateArea();
    /// The same with width and height reduced by one: from centre to centre.
    IntRect GetCellsAreaForView() const;
    /// None outside that area.
    Cell* FindEnabledCellByMousePos(Engine::Vec2 point) const;
    /// What a drag from one cell into its neighbour does.
    void TrySwap(Cell* from, Cell* to);
    /// What a tap does on a cell that fires by it.
    void HitCellByDoubleClick(Cell* cell);
    /// One move is spent; all that goes on with moves hears of it.
    void DoStep();
    void Clear() override;

    // For FieldUserListenerLocker.
    void Lock();
    void Unlock();

private:
    bool Disabled() const;
    bool IsEnabled(const Cell* cell) const;
    bool FiresByTap(const Cell* cell) const;
    void OnMouseDown(Engine::Vec2 point);
    void OnMouseMove(Engine::Vec2 point);
    void OnMouseUp(Engine::Vec2 point);
    void OnMouseLock();
    void StartPress(Cell* cell);
    void StopPress();
    void Select(Cell* cell);
    void Deselect();

    bool active = false;
    IntRect enabledArea;
    Cell* mouseDownCell = nullptr;  // while a press goes on
    Cell* cellSelected = nullptr;
    OwnTween cellSelectedTimer{YarTweenGroup::Match3};
    CellSelectorView selectorView, pressView;
    Engine::Life<Item> pressedChip, selectedChip;
    int locks = 0;
    const IM3OptionsPanel* optionsPanel = nullptr;
};

}  // namespace Games
