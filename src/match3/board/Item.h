#pragma once
#include "engine/Call.h"
#include "engine/Life.h"
#include "engine/Math.h"
#include "match3/board/Cans.h"
#include "match3/board/Hitting.h"
#include "match3/board/ItemType.h"
#include <cstdint>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Games {

class Cell;
class Field;
struct ItemJson;
struct ItemSettings;
class M3View;
struct SpinnerTarget;
class Task;
class OwnTween;

/// Columns and rows.
struct ItemSize {
    int x = 1, y = 1;
    int Count() const { return x * y; }
    bool operator==(const ItemSize&) const = default;
};

/// Base of every piece of the board. Items come from pools by type: Field::Items->Create makes one with an id of its
/// own, Kill gives it back. What may outlive one (a timer, a flight) holds Engine::Life<Item>.
class Item : public Engine::Lived {
public:
    unsigned Id = 0;
    ItemType Type = ItemType::None;
    Games::Field* Field = nullptr;  // none once killed
    Games::Cell* Cell = nullptr;
    Games::Cell* CellHitting = nullptr;  // stays when it leaves its cell: there it books its hit
    M3View* View = nullptr;              // none until drawn
    int Color = 0;                       // 0 none, 1 red, 2 yellow, 3 green, 4 blue, 5 purple
    int Power = 0;
    ItemSize Size;
    std::vector<std::int64_t> HittingIds;  // hits taken; one may stand there as often as the item covers cells
    bool TapEffectLocked = false;
    bool CollectTracked = false;

    Item() = default;
    virtual ~Item() = default;
    Item(const Item&) = delete;

    const ItemSettings& Settings() const;
    const Games::Cans& Cans() const;

    virtual void Kill();
    virtual void Clear();
    /// Forgets the view: somebody else, such as a flight, has it now.
    virtual void ClearViewNoKilling() { View = nullptr; }
    virtual void Read(const ItemJson& json);
    /// False when the kind isn't stored in levels by itself.
    virtual bool CreateJson(ItemJson& json) const;
    virtual void Reborn(Games::Field* field, unsigned id);
    virtual void SetColor(int color) { Color = color; }
    virtual void SetPower(int power) { Power = power; }
    virtual void AddToCell(Games::Cell* cell);
    virtual void AddToCellLift(Games::Cell* cell) { AddToCell(cell); }
    /// Multi-cell items make their parts here.
    virtual void CreateParts(Games::Cell* headCell) {}
    virtual void RemoveFromCell();
    virtual void LockHittingById(std::int64_t id);
    virtual void Draw(Engine::SceneObject* parent, Engine::Vec3 position);
    /// Another view than a plain sprite.
    virtual M3View* CreateView();
    virtual void StartTeleport(int depth) {}
    virtual void StopTeleport() {}
    virtual Item* CreateClone();
    /// The base vanishes at the first hit.
    virtual void Hit();
    virtual bool EnabledMoveOnLift() const;
    /// Carries the view to the task's icon; gives the tween that does.
    virtual void FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete);
    virtual void PlayTapEffect() {}
    /// Adds the places where spinners may strike it.
    virtual void GetSpinnerTarget(std::vector<SpinnerTarget>& targets);
    virtual void GetUsedCells(std::vector<Games::Cell*>& used) const;
    virtual Item* GetHead() { return this; }
    virtual bool IsHead() const { return true; }

    void DecPower(int damage) { Power = Power > damage ? Power - damage : 0; }
    /// Reports the collect to the collect info, once.
    void TrackCollect();
    /// Releases the hitting lock of the cell it was hit in.
    void UnlockHittingCell();
    void ClearView();
    /// On which sides lies an item of the same type (that the filter accepts)?
    DirectionNeighbors CalcNeighbors(Engine::Call<bool(const Item*)> filter = {}) const;
    Corners CalcCorners(Engine::Call<bool(const Item*)> filter = {}) const;

    bool AltarCanHit(const Hitting& hitting) const;
    bool IsSavedHitting(const Hitting& hitting) const;
    void SaveHitting(const Hitting& hitting);

    // For the level editor: may an item of that type and size stand there, or a placed one take the new size?
    static bool CreateSettingsIsRight(const Games::Cell* cell, ItemType type, ItemSize size);
    static bool EditSettingsIsRight(const Item* item, ItemSize oldSize, ItemSize newSize);

    /// Parked or new. Only the board's registry calls it.
    static Item* Create(ItemType type);
    /// Makes some in advance, until so many are parked.
    static void Warm(ItemType type, int count);
};

}  // namespace Games
