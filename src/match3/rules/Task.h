#pragma once
#include "engine/Life.h"
#include "engine/Math.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ItemType.h"
#include "match3/rules/TaskType.h"
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Games {

class Item;
class LevelTaskView;
struct SpinnerTarget;
struct TaskJson;

/// Which goal the debug button leaves for last.
enum class TaskCheatPriority { CandyGenerator, Candy, FromCreator, TinCan, ItemXN, ItemX4, Beet, Other };

/// Base of every goal. What kind of goal an item counts for is asked of the board's list
/// (FieldTasks::FindEnabledToCollect); the item then calls DecCount, or, when it flies to the panel, DecCountWithEffect
/// at the start and StopCollectingEffect at the end of the flight: the goal counts at once, its number on the panel
/// falls when the item arrives.
class Task : public Engine::Lived {
public:
    int Count = 0;       // still to reach
    int CountTotal = 0;  // set by the level, or 0 for all that the board holds
    int Asked = 0;       // what there was to do, also where the level says "all that the board holds"
    bool Completed = false;
    TaskType Type{};
    Games::ItemType ItemType{};
    Games::Field* Field = nullptr;
    LevelTaskView* View = nullptr;
    std::vector<int> Items;  // ids of what flies to the panel
    bool Killed = false;

    virtual ~Task() = default;

    static Task* Create(const TaskJson& json);
    void Kill();

    virtual void Clear();
    virtual void Read(const TaskJson& json);
    virtual void Prepare();
    virtual int CalcCountOnField() const { return 0; }
    virtual bool EnabledToCollect(const Item* item) const { return false; }
    virtual bool EnabledToCollect(Games::ItemType type) const { return false; }
    virtual bool EnabledToHit(const Cell* cell) const { return false; }
    virtual void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {}
    virtual void FillTargetsMap(Grid<int>& grid, int mass) const;
    virtual void DecCount();
    virtual void UpdateView(bool withEffect);
    virtual std::string GetIcon() const { return {}; }
    virtual bool GetMarkAndCountVisible() const { return true; }
    virtual TaskCheatPriority CheatGetPriority() const { return TaskCheatPriority::Other; }

    void SetView(LevelTaskView* view);
    void IncCount();
    /// Gives an id for StopCollectingEffect.
    int DecCountWithEffect();
    void StopCollectingEffect(int id);
    /// Where flying items aim; a view must be bound.
    Engine::Vec3 GetGlobalPos() const;
    void TryComplete();
    void TryUpdateView(bool withEffect);

protected:
    /// When its tick appears; for the last goal the whole board rings.
    void TryChime() const;
    /// Where the items that it counts may be struck. Mass 0 stands for what their type weighs for a goal.
    void AddTargets(std::span<Item* const> items, int mass, std::vector<SpinnerTarget>& targets) const;
    int CountCells() const;  // that are worth a hit
};

}  // namespace Games
