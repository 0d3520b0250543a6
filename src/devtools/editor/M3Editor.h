#pragma once
#include "devtools/DevPanel.h"
#include "devtools/editor/M3EditorLevel.h"
#include "devtools/editor/M3EditorPainter.h"
#include "devtools/editor/M3EditorSettings.h"
#include "engine/Renderer.h"
#include "interface/panels/PanelsList.h"
#include "locations/Location.h"
#include <memory>

namespace Games {

class Field;
class FieldCells;
class SpriteView;

/// The level editor: a board at half size that is painted with tools, played at once, and written to a level file.
/// A running level's "Edit" button brings its level here. Only in debug builds.
class M3Editor : public Location {
public:
    M3EditorPainter Painter{*this};
    std::unique_ptr<M3EditorLevel> Level;  // with the scene object
    DevPanel Up{"M3EditorUpPanel", PanelHidingAlign::Top}, ToolsPanel{"M3EditorToolsPanel", PanelHidingAlign::Top},
        SettingsPanel{"M3EditorSettingsPanel", PanelHidingAlign::Bottom},
        Down{"M3EditorDownPanel", PanelHidingAlign::Bottom};
    M3EditorSettings Settings{*this};
    std::string FileName = "level_editor";  // offered for saving

    explicit M3Editor(LocationId id);
    ~M3Editor() override;

    void Load() override;
    void CreateSceneObject() override;
    void AddToScene() override;
    void RemoveFromScene() override;
    void Start() override;
    void Stop() override;
    void SetPause(bool paused) override;

    /// Marks a cell; none takes the mark away.
    void Select(const Cell* cell);
    /// Where that step brings the lifts of a group, until the next change.
    void ShowLifts(int group, int step);
    /// Buttons that make the chain of that group longer; none for -1.
    void ShowButterflyWays(int group);
    void FillTools();
    const FieldCells* GetCells() const;

    /// In place of the level at hand.
    void Open(FieldJson json, const std::string& name);
    /// Another file of that name; tells the reason when it can't be.
    void OpenFile(const std::string& name, bool remember = true);
    void SaveFile(const std::string& name);
    /// Whether another level would be lost.
    bool Replaces(const std::string& name) const;
    /// Since the file was read or written.
    bool VersionWasChanged() const { return Level->Ver != saved.version; }
    void Play();

private:
    void OnScreenChange();
    void Show(FieldJson json, bool keptOther);
    bool KeepUnsaved();
    void MarkSaved();
    void FillUp();
    void FillDown();
    void ChangeVersion(double by);
    void OnMouseDown(Engine::Vec2 pixels);
    void OnMouseMove(Engine::Vec2 pixels);
    void OnMouseUp(Engine::Vec2 pixels);

    PanelsList panels{"M3EditorPanels", false};
    std::unique_ptr<Field> field;
    FieldJson json;  // shown at the next start
    SpriteView* selector = nullptr;
    std::vector<Engine::Ref<Engine::SceneObject>> butterflyWays;
    struct {
        std::string file, text;  // no file for a new one
        double version = 1;
    } saved;  // the level as it was read or written
    bool leftUnsaved = false;
    int clampWarnings = 0;
    bool painting = false;
};

}  // namespace Games
