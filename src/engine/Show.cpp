#include "engine/Show.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Particles.h"
#include "engine/Templates.h"
#include "engine/Time.h"

namespace Engine {

namespace {

class Repeater : public Component {
protected:
    void Update() override {
        if (auto* clip = GetObject().Get<ClipRenderer>())
            if (clip->GetClip())
                clip->SetFrame(std::fmod(Time::Frame() * clip->GetClip()->GetFrameRate(), static_cast<float>(clip->GetClip()->GetFrames())));
        // A moment of rest between two times.
        if (auto* particles = GetObject().GetBelow<ParticleSystem>()) {
            rest = particles->IsPlaying() ? 0 : rest + Time::Delta();
            if (rest > 0.3f) particles->Play();
        }
    }

private:
    float rest = 0;
};

void Place(const std::string& name, Vec2 place, SceneObject* canvas) {
    SceneObject* object;
    if (Templates::Has(name)) {
        // It starts where it stands, so that no trail leads there.
        SceneObject* holder = canvas;
        if (!Templates::Find(name)->GetRect()) {
            holder = SceneObject::Create("Stage");
            holder->GetTransform().SetPosition(place);
        }
        object = Templates::Instantiate(name, holder);
    } else {
        object = SceneObject::Create(name);
        if (Sprites::Has(name)) object->Add<SpriteRenderer>()->SetSprite(name);
        else object->Add<ClipRenderer>()->SetClip(name);
    }
    object->GetTransform().SetPosition(place);
    object->Add<Repeater>();
}

}  // namespace

void Show::Start(const std::string& names) {
    for (const std::string& atlas : Files::ListShipped("atlases", ".json")) Sprites::LoadAtlas(atlas);
    Camera::SetClearColor({0.25f, 0.5f, 0.7f, 1});
    SceneObject* canvas = SceneObject::Create("Canvas", nullptr, SceneObject::Kind::Rect);
    canvas->Add<Canvas>();

    int count = 1 + static_cast<int>(std::count(names.begin(), names.end(), ','));
    Rect view = Camera::GetView();
    int columns = std::max(1, static_cast<int>(std::ceil(std::sqrt(count * view.width / view.height))));
    int rows = (count + columns - 1) / columns;
    for (std::size_t i = 0, from = 0; from <= names.size(); i++) {
        std::size_t end = std::min(names.find(',', from), names.size());
        auto column = static_cast<float>(i % columns), row = static_cast<float>(i / columns);
        Place(names.substr(from, end - from), {view.x + view.width * (column + 0.5f) / columns, view.Top() - view.height * (row + 0.5f) / rows},
              canvas);
        from = end + 1;
    }
}

}  // namespace Engine
