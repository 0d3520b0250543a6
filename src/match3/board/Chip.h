#pragma once
#include "match3/board/ChipPath.h"
#include "match3/board/Item.h"
#include "match3/board/ItemsContainer.h"
#include <memory>

namespace Games {

class ChipDeform;
struct ChipDeformByBlowSettings;

/// Every item that can fall, with what rides on it and its motion along the path that the faller has planned.
class Chip : public Item {
public:
    ItemsContainer Items;  // riders, while the chip is in no cell or moves
    bool Moving = false;
    Games::Cell* CellPrev = nullptr;  // it is leaving this one, whose ChipPrev it is
    std::unique_ptr<ChipPath> Path;   // an object of its own: cells hold it, and SwapPaths hands it on
    float TimeFallingComplete = 0;
    std::unique_ptr<ChipDeform> Deformation;
    bool Teleporting = false;
    Games::Teleport* Teleport = nullptr;  // the exit it passes
    Chip* Clone = nullptr;                // seen at the entry meanwhile
    float Time = 0;                       // since the fall began; negative while it waits
    float Speed = 0;                      // world units a second
    float ScaleOffset = 0;
    float Dist = 0;  // way inside the current cell, up to Cell::Size

    Chip();
    ~Chip() override;

    void Clear() override;
    void AddToCell(Games::Cell* cell) override;
    void RemoveFromCell() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void StartTeleport(int depth) override;
    void StopTeleport() override;
    Item* CreateClone() override;
    void FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete) override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;

    // With what rides on it:
    void AddItemsToCell();
    void RemoveItemsFromCell();
    void AddToCellWithItems(Games::Cell* cell);
    void RemoveFromCellWithItems();
    /// It breaks: what still lies on it in its cell goes, too.
    void HitItemsInCell();
    /// Takes over the other's riders.
    void RemoveItemsFromChip(Chip* other);

    /// Waits a random time before it falls.
    void SetDelay(float min, float max);
    bool TryStartMoving();
    /// One frame; false when it was held back.
    bool Move(float dt);
    void UpdateDelay(float min, float max);
    bool CanGoToNextCell() const;
    /// Puts it to the end of its path at once, while the board is built.
    void MoveToLastCell(Games::Cell* cell);
    virtual void CompleteMoving();
    /// Takes the other's place in the traffic; the other is killed next.
    void SwapPaths(Chip* other);
    void PlayNearBlowEffect(float centerX, float centerY, const ChipDeformByBlowSettings& settings);

private:
    void UpdateSpeed();
    float BehindAhead(float way) const;
    // What Move does, by where it is:
    bool ComeOut(float dt);
    bool LeavePlace(float way);
    bool Advance(float way);
    bool PassMiddle();
    bool TryGotoNextCell();
    void RemoveFromCellPrev();
    void StopEmitting();
    void ShowEmerged(float part);  // with its riders, while it comes out of an emitter
    void UpdatePos();
    void StartTeleporting(Games::Cell* cell);
    void StopTeleporting();

    Engine::Vec2 pushedBy;  // a blast had moved it aside when it left its place; gone by the next one
};

}  // namespace Games
