#pragma once
#include "foundation/utils/Publisher.h"
#include "match3/rules/tasks/TaskDestroyItems.h"

namespace Games {

/// Stones or sand. While that which makes them is on the board nobody knows how many there will be: unless the level
/// gives a number, the panel shows none and nothing counts until the last maker is gone.
class TaskDestroyItemsWithCreatorsX4 : public TaskDestroyItems {
public:
    void Clear() override;
    void Prepare() override;
    void DecCount() override { Update(true); }
    bool GetMarkAndCountVisible() const override { return markAndCountVisible; }
    TaskCheatPriority CheatGetPriority() const override { return TaskCheatPriority::FromCreator; }

    /// Looks again whether the number may be shown.
    void UpdateMarkAndCountVisible() { Update(false); }
    void ShowMarkAndCount() {
        markAndCountVisible = true;
        TryUpdateView(false);
    }
    /// Counts anew what lies on the board.
    void ForceUpdateCount();

private:
    void OnCreatorsChange(Games::ItemType type);
    bool CalcMarkAndCountVisible() const;
    void Update(bool decCount);
    void Recount();

    Subscriber<Games::ItemType> creatorsChange{{this, &TaskDestroyItemsWithCreatorsX4::OnCreatorsChange}};
    ItemTypeSet creatorsTypes;
    std::vector<Task*> creatorsTasks;
    bool countTotalWasSet = false, markAndCountVisible = false;
};

}  // namespace Games
