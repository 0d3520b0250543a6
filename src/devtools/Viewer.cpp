#include "devtools/Viewer.h"
#include "core/Game.h"
#include "core/Localization.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Clip.h"
#include "engine/Driver.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Particles.h"
#include "engine/Templates.h"
#include "engine/Time.h"
#include "foundation/display/GameObjectUtils.h"
#include "foundation/display/SpritesUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"

namespace Games {

namespace {

/// Plays a clip round and round, and an effect again after a moment of rest.
class Replay : public Engine::Component {
protected:
    void Update() override {
        if (auto* clip = GetObject().Get<Engine::ClipRenderer>(); clip && clip->GetClip()) {
            auto* shown = clip->GetClip();
            clip->SetFrame(std::fmod(Engine::Time::Frame() * shown->GetFrameRate(), float(shown->GetFrames())));
        }
        if (auto* effect = GetObject().GetBelow<Engine::ParticleSystem>()) {
            rest = effect->IsPlaying() ? 0 : rest + Engine::Time::Delta();
            if (rest > .3f) effect->Play();
        }
    }

private:
    float rest = 0;
};

}  // namespace

static std::vector<std::string_view> Split(std::string_view text, char by) {
    std::vector<std::string_view> parts;
    for (;;) {
        auto end = text.find(by);
        parts.push_back(text.substr(0, end));
        if (end == text.npos) return parts;
        text.remove_prefix(end + 1);
    }
}

/// {"do":"set","on":"Moves/Counter","Text":{"Text":"18"}}: fields as templates write them; "active" too.
static Engine::Json SetWord(const Engine::Json& line) {
    const std::string& path = line["on"].Text();
    Engine::SceneObject* object = Engine::Scene::Find(path.substr(0, path.find('/')));
    if (object && path.find('/') != path.npos) object = object->Find(path.substr(path.find('/') + 1));
    if (!object) return Engine::Json::Object().Set("error", "there is no " + path);
    if (line["active"].IsBool()) object->SetActive(line["active"].Bool());
    for (auto& [key, fields] : line.Entries())
        for (Engine::Component* component : object->GetComponents())
            if (component->GetKind() == Engine::ComponentKind::Find(key)) {
                Engine::Fields f(Engine::Fields::Mode::Read, path);
                f.Source = &fields;
                component->Describe(f);
            }
    return {};
}

Engine::App::Game Viewer::Calls() {
    return {{this, &Viewer::Start}, {this, &Viewer::Update}, {this, &Viewer::Stop}, {}};
}

void Viewer::Start() {
    Game::Create();
    for (const std::string& atlas : Engine::Files::ListShipped("atlases", ".json")) Engine::Sprites::LoadAtlas(atlas);
    Game::Localization->Init(Localization::Choose(Engine::App::GetLanguage()));
    ReadTexts();
    Engine::Templates::Instantiate("Start");
    Game::Layers->Init();
    Game::Interfaces->Init();
    Game::Interfaces->SafeArea.Update();
    Engine::Camera::SetClearColor({.35f, .55f, .68f, 1});

    Engine::Driver::AddWord("set", &SetWord);

    auto places = Split(Engine::App::Options().show, ',');
    auto count = float(places.size());
    Engine::Rect view = Engine::Camera::GetView();
    float columns = std::max(1.f, std::ceil(std::sqrt(count * view.width / view.height))),
          rows = std::ceil(count / columns);
    for (std::size_t i = 0; i < places.size(); i++) {
        auto number = float(i);
        Engine::Vec2 middle{view.x + view.width * (std::fmod(number, columns) + .5f) / columns,
            view.Top() - view.height * (std::floor(number / columns) + .5f) / rows};
        for (std::string_view name : Split(places[i], '+'))
            if (Engine::SceneObject* shown = Show(name); shown && places.size() > 1)
                shown->GetTransform().SetPosition(middle);
    }
}

void Viewer::ReadTexts() {
    std::string prefix = Game::Localization->PreparePath("", true, false);
    for (const std::string& path : Engine::Files::ListShipped(prefix + "texts", ".json")) try {
            Game::Texts->Read(Engine::Files::ReadShipped(path).value_or(""));
        } catch (const std::exception& e) {
            Engine::Log::Error("{0}: {1}", path, e.what());
        }
}

Engine::SceneObject* Viewer::Show(std::string_view name) {
    Engine::SceneObject* object;
    if (Engine::Templates::Has(name)) {
        Engine::SceneObject* original = Engine::Templates::Find(name);
        if (!original) return nullptr;
        Engine::SceneObject* canvas = name.starts_with("GlintmereM3") ? &Game::Interfaces->CanvasM3Panels()->GetObject()
                                                                      : Game::Interfaces->Panels();
        object = Engine::Templates::Instantiate(name, original->GetRect() ? canvas : nullptr);
        if (auto* background = GameObjectUtils::Find<Engine::SpriteRenderer>(object, "Bg"))
            SpritesUtils::StretchCenter(background);
    } else {
        object = Engine::SceneObject::Create(name);
        if (Engine::Sprites::Has(name)) {
            auto* renderer = object->Add<Engine::SpriteRenderer>();
            renderer->SetSprite(name);
            if (name.starts_with("bg_")) renderer->SetOrder(-100), SpritesUtils::StretchCenter(renderer);
        } else {
            object->Add<Engine::ClipRenderer>()->SetClip(name);  // logs a name that nothing has
        }
    }
    object->Add<Replay>();
    return object;
}

void Viewer::Update() { Game::Update(); }
void Viewer::Stop() { Game::Clear(); }

}  // namespace Games
