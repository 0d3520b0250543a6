#pragma once
#include "devtools/DevPanel.h"
#include "interface/panels/PanelsList.h"
#include "match3/rules/FieldUserListenerLocker.h"
#include <string>
#include <vector>

namespace Games {

/// The console and the debug options, over any screen of a debug build with --cheats: a level's "Debugs" button or the
/// key ` opens and closes them.
class GameCheatsPanel {
public:
    GameCheatsPanel();
    static void Flip();

private:
    void Open();
    void Close();
    void Fill();
    void FillConsole();
    void FillCommon();
    void FillBoosters();
    void FillRewards();
    void FillAmulets();
    void FillEvents();
    void FillDebugs();
    void FillStatistics();
    void FillPopups();
    void FillCache();
    void Run();
    void AddCategory(std::string_view name);
    /// Closes the panel: the option shows something else.
    void AddOption(std::string_view name, Engine::Call<void()> run);

    DevPanel panel{"GameCheatsPanel", PanelHidingAlign::Bottom};
    PanelsList panels{"GameCheats", false};
    FieldUserListenerLocker boardLocker;  // touches here mustn't move the chips below
    std::string line;                     // being typed
    std::vector<std::string> log;
    int eventType = 1, eventId = 1, campaign = 1, group = 1;
};

}  // namespace Games
