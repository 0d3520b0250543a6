/*
 * Declares the goals panel with its data and views kept apart: the setters merely store what they
 * are given, and the views are filled by Appear, or by RedrawTasks for the goals alone. The hand,
 * where there is one, is owned here, while the field and the tasks are borrowed pointers.
 */
#pragma once
#include "interface/buttons/YarButton.h"
#include "interface/panels/Panel.h"
#include "interface/tasks/LevelTasksViews.h"
#include "locations/panels/GlintmereM3Hand.h"
#include "match3/rules/IM3Panels.h"
#include <array>
#include <memory>

namespace Games {

class Field;

/// Goals and moves at the top of a level.
class GlintmereM3TasksPanel : public Panel, public IM3TasksPanel {
public:
    explicit GlintmereM3TasksPanel(std::string_view prefabName = "GlintmereM3TasksPanel");

    /// Before each level: its cells are drawn anew.
    void SetField(Field* to) { field = to, bgVisability = true; }
    void SetLevelName(std::string_view to) { levelName = to; }
    Engine::Vec3 GetStepsPosGlobal() const;

    void StartLastBlast() {
        if (hand) hand->StartLastBlast();
    }

    std::vector<std::string> GetIdsToLoad() override;
    void Appear(float duration) override;
    void OnAppearComplete() override;
    void Disappear(float duration) override;
    void SetMouseListening(bool on) override;
    void CreateSceneObject() override;
    // Copies the list but not the tasks, which must outlive their use here.
    void SetTasks(const std::vector<Task*>& tasks) override { this->tasks = tasks; }
    void RedrawTasks() override;

protected:
    // Null until SetField; Appear and SetMouseListening allow for that, while the debug handlers
    // rely on its being set.
    Field* field = nullptr;
    std::vector<Task*> tasks;

private:
    struct DebugButton {
        const char *name, *caption;
        void (GlintmereM3TasksPanel::*click)();
    };
    static const std::array<DebugButton, 6> debugButtonKinds;
    void OnReplay();
    void OnOneStep();
    void OnOneTask();
    void OnBg();
    void OnCells();
    void OnEditor();
    void OnActivities(int activities, int delayed);

    Engine::Ref<Engine::Text> movesView, numActivities, levelNumberView;
    Engine::Ref<LevelTasksViews> tasksViews;
    std::unique_ptr<GlintmereM3Hand> hand;  // where the template has one
    std::array<Engine::Ref<YarButton>, 6> debugButtons;
    // Flipped by OnCells; SetField puts it back, as new cells start out visible.
    bool bgVisability = true;
    std::string levelName;
};

}  // namespace Games
