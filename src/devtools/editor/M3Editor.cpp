#include "devtools/editor/M3Editor.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "devtools/BoardWords.h"
#include "devtools/editor/M3EditorFiles.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "foundation/display/SpritesUtils.h"
#include "foundation/utils/Numbers.h"
#include "interface/InterfacesManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsFactory.h"
#include "locations/LocationsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3ResBridge.h"
#include "match3/board/SpriteView.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/lifts/LiftGroup.h"
#include "wealth/LevelsManager.h"
#include <cmath>

namespace Games {

static LocationsFactory::Kind<M3Editor> kind(LocationId::M3Editor);

/// The file of the level that was last left without saving.
static constexpr std::string_view Unsaved = "unsaved";

M3Editor::M3Editor(LocationId id) : Location(id, "M3Editor") {
    for (DevPanel* panel : {&Up, &Down, &ToolsPanel, &SettingsPanel}) panels.Add(panel);
}
M3Editor::~M3Editor() { Engine::Screen::OnChange().Remove(this, &M3Editor::OnScreenChange); }

// ---- Coming and going

void M3Editor::Load() {
    Game::Levels->ExtendedLevels.SetDisabled(true);
    LoadAtlases({"backgrounds", "board", "effects", "interface"});
    M3LocationData& played = Game::Locations->M3().Data;
    if (played.Json) json = *played.Json;
    else if (std::string error; auto first = M3EditorFiles::Read("level_json", error)) json = std::move(*first);
    if (!played.FromEditor) FileName = played.LevelNumber > 0 ? played.LevelFileName : "level_editor";
    Location::Load();
}

void M3Editor::CreateSceneObject() {
    Location::CreateSceneObject();
    object->GetBelow<Engine::SpriteRenderer>()->SetSprite(IM3ResBridge::Current().EditorBgSprite);
    field = std::make_unique<Field>();
    field->View->CreateSceneObject(object);
    const Engine::Vec3 at = field->View->SceneTransform->GetLocalPosition();
    field->View->SceneTransform->SetLocalScale(.5f);
    field->View->SceneTransform->SetLocalPosition(Engine::Vec3((at.x + .64f) * .5f, at.y * .5f, at.z * .5f));
    Level = std::make_unique<M3EditorLevel>(*field);
}

void M3Editor::AddToScene() {
    Engine::Camera::SetSize(Game::CameraSize);
    Location::AddToScene();
    Engine::Screen::OnChange().Add(this, &M3Editor::OnScreenChange);
    OnScreenChange();
}

void M3Editor::OnScreenChange() { SpritesUtils::StretchCenter(object->GetBelow<Engine::SpriteRenderer>()); }

void M3Editor::RemoveFromScene() {
    Engine::Screen::OnChange().Remove(this, &M3Editor::OnScreenChange);
    Location::RemoveFromScene();
}

void M3Editor::Start() {
    Location::Start();
    Painter.Selected = 0;
    const bool first = !Down.SceneObject();
    panels.Open();
    const bool back = Game::Locations->M3().Data.FromEditor;  // after a try the level is as saved or unsaved as before
    if (!back) saved.file.clear();
    Show(json, leftUnsaved && !back);
    if (!back) MarkSaved();
    FillTools();
    if (first) FillDown();  // later the number that was typed stays
    Game::Mouse->OnMouseDownListeners.Add(this, &M3Editor::OnMouseDown);
    Game::Mouse->OnMouseMoveListeners.Add(this, &M3Editor::OnMouseMove);
    Game::Mouse->OnMouseUpListeners.Add(this, &M3Editor::OnMouseUp);
    BoardWords::Add(field.get());
}

void M3Editor::Stop() {
    Game::Mouse->OnMouseDownListeners.Remove(this, &M3Editor::OnMouseDown);
    Game::Mouse->OnMouseMoveListeners.Remove(this, &M3Editor::OnMouseMove);
    Game::Mouse->OnMouseUpListeners.Remove(this, &M3Editor::OnMouseUp);
    Select(nullptr);
    ShowButterflyWays(-1);
    Painter.ForgetTeleport();
    leftUnsaved = KeepUnsaved();
    field->Clear();
    panels.Close();
    Location::Stop();
}

/// As level 0 it costs no life and counts for nothing.
void M3Editor::Play() {
    M3LocationData& data = Game::Locations->M3().Data;
    data.Reset(0);
    data.Json = Level->CreateFieldJson();
    data.Json->Parse();
    data.LevelFileName = FileName;
    data.FromEditor = true;
    Game::Locations->Goto(LocationId::M3);
}

// ---- Files

void M3Editor::Show(FieldJson level, bool keptOther) {
    Select(nullptr);
    Painter.LiftGroup = Painter.CarpetsGroup = 0;
    Painter.ButterflyGroup = -1;
    const std::vector<std::string> refused = Level->Read(std::move(level));
    Settings.SetTab(M3EditorTab::Tasks);
    FillUp();
    std::string news = keptOther ? "The level before wasn't saved: it is kept as \"unsaved\"." : "";
    if (!refused.empty()) {
        if (keptOther) news += ' ';
        news += "Left out, as the log explains: " + refused[0];
        for (std::size_t i = 1; i < std::min<std::size_t>(refused.size(), 3); i++) news += ", " + refused[i];
        if (refused.size() > 3) news += " and " + std::to_string(refused.size() - 3) + " more";
    }
    if (!news.empty()) Settings.Tell(news);
}

void M3Editor::Open(FieldJson level, const std::string& name) {
    const bool kept = KeepUnsaved();
    saved.file = name;
    Show(std::move(level), kept);
    MarkSaved();
}

void M3Editor::MarkSaved() {
    saved.version = Level->Ver;
    saved.text = saved.file == Unsaved ? "" : Level->CreateText();
}

/// The next level would take its place for ever, and who wins a try or leaves it comes home.
bool M3Editor::KeepUnsaved() {
    const std::string text = Level->CreateText();
    if (text == saved.text) return false;
    const std::string error = M3EditorFiles::Write(Unsaved, text);
    if (!error.empty()) Engine::Log::Error("LevelEditor: {0}", error);
    return error.empty();
}

/// Also when the window is closed.
void M3Editor::SetPause(bool paused) {
    if (paused && panels.Appeared() && KeepUnsaved())
        Engine::Log::Info("LevelEditor: the level isn't saved: it is kept as \"{0}\"", Unsaved);
}

void M3Editor::OpenFile(const std::string& name, bool remember) {
    std::string error;
    auto level = M3EditorFiles::Read(name, error);
    if (!level) return Settings.Tell(error);
    if (remember && name != Unsaved) FileName = name;
    Open(std::move(*level), name);
}

void M3Editor::SaveFile(const std::string& name) {
    if (name == Unsaved) return Settings.Tell("Choose another name: the next level left without saving goes there");
    if (const std::string error = M3EditorFiles::Write(name, Level->CreateText()); !error.empty())
        return Settings.Tell(error);
    FileName = saved.file = name;
    MarkSaved();
    FillUp();
    Settings.SetTab(M3EditorTab::Tasks);
    Settings.Tell("Saved: " + Engine::Files::PersistentFolder() + "/levels/" + name + ".json");
}

bool M3Editor::Replaces(const std::string& name) const { return name != saved.file && M3EditorFiles::Exists(name); }

// ---- Painting

void M3Editor::OnMouseDown(Engine::Vec2 pixels) {
    Settings.ForgetMessage();
    painting = !Game::Mouse->IsOverInteractiveObject();
    if (painting) Painter.Press(field->FindCellUnderMouse(pixels));
}
void M3Editor::OnMouseMove(Engine::Vec2 pixels) {
    // Of each place by itself: a quick stroke may reach a panel within a frame.
    if (painting && !Engine::PointerTarget::At(pixels)) Painter.Move(field->FindCellUnderMouse(pixels));
}
void M3Editor::OnMouseUp(Engine::Vec2) {
    painting = false;
    Painter.Release();
}

void M3Editor::Select(const Cell* cell) {
    if (!cell) {
        if (SpriteView* mark = std::exchange(selector, nullptr)) mark->Kill();
        return;
    }
    if (!selector) {
        selector = M3View::Create<SpriteView>(ViewType::M3SpriteView);
        selector->Draw(field->View->SceneObject, {});
        selector->SetSprite("m3_editor_selected");
        selector->SetDepth(3000);
        selector->SetScale(1.3f);
    }
    selector->SetPosition(cell->Pos);
}

void M3Editor::ShowLifts(int id, int step) {
    if (LiftGroup* group = field->Lifts->FindGroup(id)) group->DrawLiftsEditorsWithOffset(step);
}

void M3Editor::ShowButterflyWays(int group) {
    for (auto& way : std::exchange(butterflyWays, {}))
        if (way) way->Destroy();
    if (group < 0) return;
    for (const ItemJson* ground : Level->FindAll(ItemType::ButterflyGround)) {
        if (ground->Int1 != group) continue;
        const Cell* end = field->Cells->Find(ground->I, ground->J);
        for (const Cell* to : Level->GetButterflyWays(end)) {
            Engine::SceneObject* way =
                butterflyWays
                    .emplace_back(Engine::Templates::Instantiate("M3EditorAreaBuilder", Game::Interfaces->Panels()))
                    .Get();
            // Nearer to its own end, as another may lead to the same cell.
            const Engine::Vec2 at = end->Pos.XY() + (to->Pos.XY() - end->Pos.XY()) * .8f;
            way->GetTransform().SetPosition(field->View->SceneTransform->TransformPoint(at));
            way->Get<YarButton>()->OnClickListeners.Add([this, end, to] {
                Level->GrowButterfly(end, to);
                Settings.SetTab(M3EditorTab::Butterflies, to);
            });
        }
    }
}

const FieldCells* M3Editor::GetCells() const { return field->Cells.get(); }

// ---- Panels

void M3Editor::FillUp() {
    Up.Clear();
    Up.AddText(saved.file.empty() ? FileName : saved.file, 250);
    char version[32];
    std::snprintf(version, sizeof version, "v. %.2f", Level->Ver);
    Up.AddText(version, 120);
    Up.AddButton("-", 56, [this] { ChangeVersion(-.01); });
    Up.AddButton("+", 56, [this] { ChangeVersion(.01); });
    Up.AddButton("Open", 130, [this] { Settings.SetTab(M3EditorTab::Open); });
    Up.AddButton("Save", 130, [this] { Settings.OpenSave(FileName); });
    Up.AddButton("Play", 200, [this] { Play(); }, true);
}

void M3Editor::ChangeVersion(double by) {
    static constexpr const char* warnings[] = {"Циферку ниже не опускаем, 1 - это стандартный минимум",
        "Я сказал, не опускаем!", "Я какая-то шутка для тебя?", "Снова тестеры куда-то лезут",
        "Еще 1 раз, и ты вылетишь из игры"};
    Level->Ver = std::round((Level->Ver + by) * 100) / 100;
    if (Level->Ver < 1) {
        Level->Ver = 1;
        if (clampWarnings < 5) Engine::Log::Error("{0}", warnings[clampWarnings++]);
    }
    FillUp();
}

void M3Editor::FillTools() {
    ToolsPanel.Clear();
    for (int i = 0; i < int(Painter.Tools.size()); i++) {
        const M3EditorTool& tool = Painter.Tools[std::size_t(i)];
        // Several tools share the emitter's picture.
        std::string mark = tool.Power > 1 ? std::to_string(tool.Power) : "";
        if (tool.ItemType == ItemType::SimpleChip && !tool.Color) mark = "?";
        if (tool.ItemType == ItemType::None) mark = "R" + std::to_string(tool.Power);
        if (tool.ItemType == ItemType::TeleportIn) mark = "in";
        if (tool.ItemType == ItemType::TeleportOut) mark = "out";
        if (tool.ItemType == ItemType::Receiver) mark = "end";
        ToolsPanel.AddIcon(
            tool.Icon, mark,
            [this, i] {
                Painter.Select(i);
                FillTools();
            },
            i == Painter.Selected);
    }
    ToolsPanel.StartRow();
    ToolsPanel.AddText(Painter.GetTool().GetName(), 300);
    ToolsPanel.AddButton(
        "Remove layer", 240,
        [this] {
            Painter.Removing = !Painter.Removing;
            FillTools();
        },
        Painter.Removing);
}

void M3Editor::FillDown() {
    Down.Clear();
    Down.AddText("Level", 90);
    InputField* number = Down.AddField("", 150);
    number->OnChangeListeners.Add([field = Engine::Ref<InputField>(number)](std::string text) {
        std::erase_if(text, [](char c) { return c < '0' || c > '9'; });
        field->SetText(text);
    });
    auto load = [this, field = Engine::Ref<InputField>(number)] {
        if (const auto level = Numbers::TryParse<int>(field->GetText()))
            OpenFile(Game::Levels->GetLevelFileName(*level), false);
        else field->SetText("Enter LevelNumber");
    };
    number->OnReturnListeners.Add(load);
    Down.AddButton("Load", 110, load);
    Down.AddText("New:", 90);
    static constexpr int sizes[][2] = {{5, 5}, {9, 9}, {12, 9}, {9, 12}};
    for (const auto& [cols, rows] : sizes)
        Down.AddButton(std::to_string(cols) + "x" + std::to_string(rows), 130,
            [this, cols, rows] { Open(M3EditorLevel::CreateEmpty(cols, rows), ""); });
}

}  // namespace Games
