#include "locations/GlintmereM3Location.h"
#include "core/Game.h"
#include "devtools/BoardWords.h"
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "foundation/display/SpritesUtils.h"
#include "interface/InterfacesManager.h"
#include "locations/GlintmereM3CameraUtils.h"
#include "locations/LocationsFactory.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"
#include <charconv>
#include <fstream>
#include <sstream>

namespace Games {

static LocationsFactory::Kind<GlintmereM3Location> kind(LocationId::M3);

GlintmereM3Location::GlintmereM3Location(LocationId id) : Location(id, "GlintmereM3Location", "match3_music") {
    // From the command line: a number, or a file that is played as number 0.
    const std::string& asked = Engine::App::Options().level;
    int number = 1;
    auto [end, error] = std::from_chars(asked.data(), asked.data() + asked.size(), number);
    Data.Reset(number);
    if (asked.empty() || (error == std::errc() && end == asked.data() + asked.size())) return;
    Data.Reset(0);
    std::ostringstream text;
    text << std::ifstream(asked).rdbuf();
    Data.Json = FieldJson::Load(text.str(), asked);
}

GlintmereM3Location::~GlintmereM3Location() {
    Engine::Screen::OnChange().Remove(this, &GlintmereM3Location::OnScreenChange);
}

void GlintmereM3Location::Load() {
    if (!Data.Json) {
        std::string file = "levels/" + Data.LevelFileName + ".json";
        Data.Json = FieldJson::Load(Engine::Files::ReadShipped(file).value_or(""), file);
    }
    for (const char* atlas : {"backgrounds", "board", "effects", "interface"}) Engine::Sprites::LoadAtlas(std::string("atlases/") + atlas + ".json");
    Location::Load();
}

void GlintmereM3Location::CreateSceneObject() {
    Location::CreateSceneObject();
    Field = std::make_unique<Games::Field>();
    Field->View->CreateSceneObject(object);
    bg = object->GetBelow<Engine::SpriteRenderer>();
    Shadow.SetParent(object.Get());
    Panels.Boosters.SetShadow(&Shadow);
    Panels.SetParent(&Game::Interfaces->CanvasM3Panels()->GetObject());
    Field->UserListener->SetPanel(&Panels.Options);
    BoardWords::Add(Field.get());
}

void GlintmereM3Location::AddToScene() {
    Location::AddToScene();
    Engine::Screen::OnChange().Add(this, &GlintmereM3Location::OnScreenChange);
    OnScreenChange();
}

void GlintmereM3Location::OnScreenChange() {
    Engine::Camera::SetSize(Game::CameraSizeM3());
    if (!bg) return;
    // The picture's middle is as large as the design screen and shows whole; the rest is for other shapes of screens.
    SpritesUtils::StretchCenter(bg.Get());
    Engine::Rect view = Engine::Camera::GetView();
    float middle = std::min(view.width / 10.8f, view.height / 19.2f);
    if (bg->GetTransform().GetLocalScale().x < middle) bg->GetTransform().SetLocalScale({middle, middle, 1});
}

void GlintmereM3Location::Start() {
    Location::Start();
    Field->Statistics->SetUsedCheats(Data.FromEditor);
    Field->SetLevelNumber(Data.LevelNumber);
    Field->Draw(Data.Json ? *Data.Json : FieldJson());
    Engine::Vec2 center = GlintmereM3CameraUtils::GetFieldCenterOffset() + FieldOffset;
    Field->View->Center(center.x, center.y);
    OpenPanels();
}

void GlintmereM3Location::OpenPanels() {
    Panels.Tasks.SetField(Field.get());
    Panels.Tasks.SetLevelName("file: " + Data.LevelFileName);
    Panels.Tasks.SetTasks(Field->Tasks->List);
    Panels.Boosters.SetLevelNumber(Data.LevelNumber);
    Panels.OnAppearCompleteListeners.Add(this, &GlintmereM3Location::OnPanelsAppearComplete);
    Panels.Open();
    Shadow.SetPanelsTransform(Panels.SceneObject());
    Panels.SetExitButtonBlocked(Data.LevelNumber == 1);
}

void GlintmereM3Location::OnPanelsAppearComplete() {
    Panels.OnAppearCompleteListeners.Remove(this, &GlintmereM3Location::OnPanelsAppearComplete);
    Field->Play();
    Field->Statistics->OnLevelStart();
}

void GlintmereM3Location::ChangeBgVisability() { bg->GetObject().SetActive(!bg->GetObject().IsActive()); }

void GlintmereM3Location::Stop() {
    Panels.OnAppearCompleteListeners.Remove(this, &GlintmereM3Location::OnPanelsAppearComplete);
    Panels.Close();
    Field->Clear();
    Location::Stop();
}

void GlintmereM3Location::RemoveFromScene() {
    Engine::Screen::OnChange().Remove(this, &GlintmereM3Location::OnScreenChange);
    Engine::Camera::SetSize(Game::CameraSize);
    Location::RemoveFromScene();
}

}  // namespace Games
