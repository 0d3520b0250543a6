/*
 * Ties the level's data to the views at the top of the board: goals, moves, the hand with its
 * offers, and the debug tools. CreateSceneObject finds the views and Appear fills them, so the
 * field, the tasks and the level name are to be set before Appear. The hand follows the panel's
 * own Appear, OnAppearComplete and Disappear. Debug buttons are looked up in any case but shown
 * and wired just for a cheater, and all but the editor's mark the statistics as cheated.
 */
#include "locations/panels/GlintmereM3TasksPanel.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/TextsManager.h"
#include "engine/Log.h"
#include "foundation/display/GameObjectUtils.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/CellBg.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"
#include "wealth/LivesManager.h"

namespace Games {

// The index links a row to its place in debugButtons, so both arrays must keep the same size. Each
// row gives the child's name, the caption and the handler.
const std::array<GlintmereM3TasksPanel::DebugButton, 6> GlintmereM3TasksPanel::debugButtonKinds{{
    {"BtnEditor", "Edit", &GlintmereM3TasksPanel::OnEditor},
    {"BtnReplay", "Replay", &GlintmereM3TasksPanel::OnReplay},
    {"Btn1Step", "1 Step", &GlintmereM3TasksPanel::OnOneStep},
    {"Btn1Task", "1 Task", &GlintmereM3TasksPanel::OnOneTask},
    {"BtnBg", "Bg", &GlintmereM3TasksPanel::OnBg},
    {"BtnCells", "Cells", &GlintmereM3TasksPanel::OnCells},
}};

GlintmereM3TasksPanel::GlintmereM3TasksPanel(std::string_view prefabName) : Panel(prefabName) {
    SetTextsFile("m3_tasks_panel_texts");
}

void GlintmereM3TasksPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    Engine::SceneObject* container = SceneObject()->Need("Container");
    auto text = [container](std::string_view path) {
        Engine::SceneObject* object = container->Find(path);
        return object ? object->Get<Engine::Text>() : nullptr;
    };
    auto header = [&](std::string_view path, std::string_view id) {
        // Without a text for the id the template's own words stay.
        if (auto* found = text(path); found && Game::Texts->Has(id)) found->SetText(Game::Texts->Get(id));
    };
    numActivities = text("NumActivities");
    levelNumberView = text("LevelNumberText");
    header("Moves/Header/Text", "M3TasksPanel_Moves");
    movesView = text("Moves/Counter");
    header("Tasks/Header/Text", "M3TasksPanel_Tasks");
    tasksViews = container->Need<LevelTasksViews>("Tasks/LevelTasksViews");

    if (Engine::SceneObject* hand = container->Find("Hand")) {
        this->hand = std::make_unique<GlintmereM3Hand>();
        this->hand->CreateSceneObject(hand);
    }

    bool debug = Game::Player->Cheater();
    for (std::size_t i = 0; i < debugButtonKinds.size(); i++) {
        debugButtons[i] = GameObjectUtils::Find<YarButton>(container, debugButtonKinds[i].name);
        if (debug) debugButtons[i]->SetText(debugButtonKinds[i].caption);
        else debugButtons[i]->GetObject().SetActive(false);
    }
    numActivities->GetObject().SetActive(debug);
    levelNumberView->GetObject().SetActive(debug);
}

Engine::Vec3 GlintmereM3TasksPanel::GetStepsPosGlobal() const { return movesView->GetTransform().GetPosition(); }

void GlintmereM3TasksPanel::Appear(float duration) {
    levelNumberView->SetText(levelName);
    RedrawTasks();
    if (field) field->Steps->SetView(movesView.Get());
    if (hand) hand->Appear();
    Panel::Appear(duration);
}
void GlintmereM3TasksPanel::OnAppearComplete() {
    // The hand's countdown starts when the panel has arrived, not in Appear.
    if (hand) hand->OnAppearComplete();
    Panel::OnAppearComplete();
}
void GlintmereM3TasksPanel::Disappear(float duration) {
    if (hand) hand->Disappear();
    Panel::Disappear(duration);
}

std::vector<std::string> GlintmereM3TasksPanel::GetIdsToLoad() {
    // Asked of the class, not of the hand, so the clips are named even where the template has
    // none.
    auto ids = GlintmereM3HandAnim::GetIdsToLoad();
    for (std::string& id : Panel::GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}

void GlintmereM3TasksPanel::RedrawTasks() {
    if (!tasksViews) return;
    // With 3 goals, 3 views are asked to show and goals 0 to 2 get the views of the same index.
    tasksViews->SetCountVisible(int(tasks.size()));
    for (std::size_t i = 0; i < tasks.size(); i++) tasks[i]->SetView(tasksViews->FindTaskView(int(i)));
}

void GlintmereM3TasksPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    // The same field must be in place for on and off: Remove works on the current one, so a field
    // swapped in between would leave the old one with a listener. The debug handlers use field
    // unchecked, hence the test here.
    if (!Game::Player->Cheater() || !field) return;
    for (std::size_t i = 0; i < debugButtonKinds.size(); i++) {
        auto& clicks = debugButtons[i]->OnClickListeners;
        on ? clicks.Add(this, debugButtonKinds[i].click) : clicks.Remove(this, debugButtonKinds[i].click);
    }
    auto& activities = field->OnDebugActivitiesListeners;
    on ? activities.Add(this, &GlintmereM3TasksPanel::OnActivities)
       : activities.Remove(this, &GlintmereM3TasksPanel::OnActivities);
    // Stands until the first report comes; 4 and 2 then read "Acts: 4-2".
    if (on) numActivities->SetText("Acts: --");
}

// ---- What the debug buttons do

void GlintmereM3TasksPanel::OnActivities(int activities, int delayed) {
    numActivities->SetText(Engine::Format("Acts: {0}-{1}", activities, delayed));
}

void GlintmereM3TasksPanel::OnReplay() {
    Location* location = Game::Locations->Current();
    location->Stop();
    location->Start();
    // After Start, so the mark falls on the new attempt rather than the one just stopped.
    field->Statistics->SetUsedCheats(true);
}
void GlintmereM3TasksPanel::OnOneStep() {
    field->Statistics->SetUsedCheats(true);
    field->Steps->SetLeft(1);
}
void GlintmereM3TasksPanel::OnOneTask() {
    field->Statistics->SetUsedCheats(true);
    field->Tasks->CheatSetLastTask();
}
void GlintmereM3TasksPanel::OnBg() {
    field->Statistics->SetUsedCheats(true);
    if (auto* location = dynamic_cast<GlintmereM3Location*>(Game::Locations->Current())) location->ChangeBgVisability();
}
void GlintmereM3TasksPanel::OnCells() {
    field->Statistics->SetUsedCheats(true);
    // True at first, so the first click hides the cells and the borders, and the next brings them
    // back.
    bgVisability = !bgVisability;
    for (CellBg* bg : field->Items->Find<CellBg>(ItemType::Bg)) bg->SetVisability(bgVisability);
    field->CellsBorders->SetBordersVisability(bgVisability);
}
/// The editor takes the level from the location itself. The attempt ends without costing anything.
void GlintmereM3TasksPanel::OnEditor() {
    // Asked first, as an attempt no longer open has nothing to give back, and done before the
    // location changes.
    if (Game::Lives->LevelWasStartedButNotCompleted()) Game::Lives->ReturnOccupied();
    Game::Locations->Goto(LocationId::M3Editor);
}

}  // namespace Games
