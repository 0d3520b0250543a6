#pragma once
#include "devtools/editor/M3EditorTab.h"
#include "engine/Call.h"
#include "engine/Text.h"
#include "match3/board/FieldJson.h"
#include <string>

namespace Games {

class Cell;
class M3Editor;
class DevPanel;

/// The settings panel: the level's goals, or what can be set of the item or group at hand. Controls change the level's
/// records at once; the tab keeps nothing of its own.
class M3EditorSettings {
public:
    explicit M3EditorSettings(M3Editor& editor) : editor(editor) {}

    /// Of the item in that cell, for the tabs that edit one; it is marked.
    void SetTab(M3EditorTab to, const Cell* ofCell = nullptr);
    /// After the level has changed.
    void Fill();
    void OpenSave(const std::string& name);
    /// A message for the designer, until the next touch.
    void Tell(const std::string& text);
    void ForgetMessage();
    /// What a new carpet of that group is like.
    ItemJson GetCarpet(int group) const;
    /// The basket whose colours a new one takes: the one shown last, or any when that is gone. None on an empty board.
    const ItemJson* GetLastFireflies();

private:
    void FillTasks();
    void FillEmitter();
    void FillEmitterRule();
    void FillLifts();
    void FillLiftStep(const LiftGroupJson& group, std::size_t index);
    void FillLiftSwitch();
    void FillCarpets();
    void FillItem();
    void FillDirection(ItemJson& record);
    void FillFireflies(const ItemJson& record);
    void FillOpen();
    void FillSave();
    void FillConfirmSave();

    ItemJson* FindItem() const;
    LiftGroupJson* FindLiftGroup() const;
    void UpdateTool(const ItemJson& record);
    void Change(Engine::Call<void(ItemJson&)> change, bool refill = false);
    void ChangeAndFill();
    void TakeTask(std::size_t index);
    void TakeQueueItem(std::size_t entry, std::size_t index);
    void ChangeCarpets(Engine::Call<void(ItemJson&)> change);
    bool HasRoom(const ItemJson& record) const;
    int GetDragonRoom(const ItemJson& record, int direction, int wanted) const;

    M3Editor& editor;
    M3EditorTab tab = M3EditorTab::Tasks;
    const Cell* cell = nullptr;
    std::string message, offeredName, savedName;
    Engine::Ref<Engine::Text> shownMessage;
    ItemJson newCarpet;  // of a group that has none yet
    std::pair<int, int> lastFireflies;
};

}  // namespace Games
