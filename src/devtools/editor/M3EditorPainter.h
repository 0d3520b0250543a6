#pragma once
#include "devtools/editor/M3EditorTool.h"
#include <vector>

namespace Games {

class Cell;
class M3Editor;

/// What the chosen tool does to a cell that is pressed or passed.
class M3EditorPainter {
public:
    std::vector<M3EditorTool> Tools;  // settings tabs change what they lay
    int Selected = 0;
    bool Removing = false;                                                   // takes the topmost layer off instead
    int LiftGroup = 0, CarpetsGroup = 0, ButterflyGroup = -1, BlowZone = 0;  // chosen in the tabs
    int EmitterRule = 0;                                                     // shown in its tab, whatever tool follows

    explicit M3EditorPainter(M3Editor& editor);
    M3EditorTool& GetTool() { return Tools[std::size_t(Selected)]; }
    /// The first of that type.
    M3EditorTool* FindTool(ItemType type);
    void Select(int tool);
    /// Control, or the remove button, turns clicks in the tabs into removals too.
    bool IsRemoving() const;

    void Press(const Cell* cell);
    void Move(const Cell* cell);
    void Release() { last = nullptr; }
    /// Forgets the end of a teleport that waits for its other one.
    void ForgetTeleport() { teleport = nullptr; }

private:
    void Use(const Cell* cell, bool pressed);
    void Remove(const Cell* cell);
    void Lay(const Cell* cell);
    void PaintColor(const Cell* cell);
    void PaintRule(const Cell* cell, int rule);
    void LayTeleport(const Cell* cell);
    void LayLift(const Cell* cell);
    void LayCarpet(const Cell* cell);

    M3Editor& editor;
    const Cell *last = nullptr, *teleport = nullptr;
};

}  // namespace Games
