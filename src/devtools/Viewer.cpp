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

/// Plays a clip round and round, and an effect again when it has ended.
class Replay : public Engine::Component {
protected:
    void Update() override {
        if (auto* clip = GetObject().Get<Engine::ClipRenderer>(); clip && clip->GetClip()) {
            auto* shown = clip->GetClip();
            clip->SetFrame(std::fmod(Engine::Time::Frame() * shown->GetFrameRate(), static_cast<float>(shown->GetFrames())));
        }
        auto* effect = GetObject().GetBelow<Engine::ParticleSystem>();
        if (effect && !effect->IsPlaying()) effect->Play();
    }
};

/// {"do":"set","on":"Moves/Counter","Text":{"Text":"18"}}: fields as templates write them; "active" too.
Engine::Json SetWord(const Engine::Json& line) {
    const std::string& path = line["on"].Text();
    Engine::SceneObject* object = Engine::Scene::Find(path.substr(0, path.find('/')));
    if (object && path.find('/') != path.npos) object = object->Find(path.substr(path.find('/') + 1));
    if (!object) return Engine::Json::Object().Set("error", "there is no " + path);
    if (line["active"].IsBool()) object->SetActive(line["active"].Bool());
    for (auto& [key, fields] : line.Entries())
        for (Engine::Component* component : object->GetComponents())
            if (component->GetKind() == Engine::ComponentKind::Find(key)) {
                Engine::Fields f(Engine::Fields::Mode::Read, path);
                f.json = &fields;
                component->Describe(f);
            }
    return {};
}

}  // namespace

Engine::App::Game Viewer::Calls() { return {{this, &Viewer::Start}, {this, &Viewer::Update}, {this, &Viewer::Stop}, {}}; }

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
    Engine::Driver::AddWord("notch", [](const Engine::Json& line) {
        Engine::Vec2 size = Engine::Screen::GetSize();
        Engine::Screen::SetSafeArea({0, 0, size.x, size.y - line["pixels"].Float()});
        Game::Interfaces->SafeArea.Update();
        Game::Interfaces->SafeArea.Apply(*Game::Interfaces->Panels()->GetRect());
        return Engine::Json();
    });

    std::string_view names = Engine::App::Options().show;
    while (!names.empty()) {
        std::string_view name = names.substr(0, names.find(','));
        Show(name);
        names.remove_prefix(std::min(names.size(), name.size() + 1));
    }
}

void Viewer::ReadTexts() {
    std::string prefix = Game::Localization->PreparePath("", true, false);
    for (const std::string& path : Engine::Files::ListShipped(prefix + "texts", ".json"))
        try {
            Game::Texts->Read(Engine::Files::ReadShipped(path).value_or(""));
        } catch (const std::exception& e) {
            Engine::Log::Error("{0}: {1}", path, e.what());
        }
}

void Viewer::Show(std::string_view name) {
    if (Engine::Templates::Has(name)) {
        Engine::SceneObject* original = Engine::Templates::Find(name);
        if (!original) return;
        bool onCanvas = original->GetRect();
        Engine::SceneObject* made = Engine::Templates::Instantiate(name, onCanvas ? Game::Interfaces->Panels() : nullptr);
        if (onCanvas) Game::Interfaces->SafeArea.Apply(*Game::Interfaces->Panels()->GetRect());
        if (made->GetBelow<Engine::ParticleSystem>()) made->Add<Replay>();
        if (auto* background = GameObjectUtils::Find<Engine::SpriteRenderer>(made, "Bg")) SpritesUtils::StretchCenter(background);
        return;
    }
    Engine::SceneObject* object = Engine::SceneObject::Create(name);
    if (const Engine::Sprite* sprite = Engine::Sprites::Find(name)) {
        auto* renderer = object->Add<Engine::SpriteRenderer>();
        renderer->SetSprite(sprite);
        if (name.starts_with("bg_")) renderer->SetOrder(-100), SpritesUtils::StretchCenter(renderer);
        return;
    }
    if (const Engine::Clip* clip = Engine::Clip::Find(name)) {
        object->Add<Engine::ClipRenderer>()->SetClip(clip);
        object->Add<Replay>();
        object->GetTransform().SetLocalScale(3);
        return;
    }
    Engine::Log::Error("There is no template, sprite, clip or effect \"{0}\"", name);
}

void Viewer::Update() { Game::Update(); }
void Viewer::Stop() { Game::Clear(); }

}  // namespace Games
