/*
 * Lays out a comma-separated list of templates, sprites and clips on one screen and keeps them
 * playing. Start loads the atlases first, because HasPlace and Place look sprites up by name, then
 * splits the list and counts the names that need a cell. HasPlace decides between the two ways: a
 * name with its own place is put up as it is, the others share a grid over the camera's view.
 * Place builds each object and gives it a Repeater, which drives it from then on.
 */
#include "engine/Show.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Particles.h"
#include "engine/Templates.h"
#include "engine/Texture.h"
#include "engine/Time.h"

namespace Engine {

namespace {

class Repeater : public Component {
protected:
    void Update() override {
        // The remainder wraps the running count into the clip: 26.5 in a clip of 12 frames shows
        // 2.5.
        if (auto* clip = GetObject().Get<ClipRenderer>())
            if (clip->GetClip())
                clip->SetFrame(std::fmod(Time::Frame() * clip->GetClip()->GetFrameRate(), static_cast<float>(clip->GetClip()->GetFrames())));
        // A moment of rest between two times.
        if (auto* particles = GetObject().GetBelow<ParticleSystem>()) {
            // Counts only while nothing plays, so an effect is never cut short; playing sets it
            // back to 0.
            rest = particles->IsPlaying() ? 0 : rest + Time::Delta();
            if (rest > 0.3f) particles->Play();
        }
    }

private:
    float rest = 0;
};

/// Backgrounds, and panels that have a place of their own on the screen, keep it; everything else gets a part of it.
bool HasPlace(const std::string& name) {
    // A template is judged by its rectangle alone, without a look at the sprites. One anchored to
    // "top" has anchors (0.5, 1) and keeps its place; a centred one without an offset, or a plain
    // object, goes into the grid.
    if (const SceneObject* original = Templates::Find(name)) {
        const RectTransform* rect = original->GetRect();
        return rect && (rect->GetAnchorMin() != Vec2(.5f, .5f) || rect->GetAnchorMax() != Vec2(.5f, .5f) || rect->GetAnchoredPosition() != Vec2());
    }
    const Sprite* sprite = Sprites::Find(name);
    return sprite && sprite->texture->IsLarge();
}

void Place(const std::string& name, const Vec2* place, SceneObject* canvas) {
    SceneObject* holder = canvas;
    // Only templates that are rectangles go below the canvas; all else gets a plain holder in the
    // world, which stays at its default position when `place` is null.
    if (!Templates::Has(name) || !Templates::Find(name)->GetRect()) {
        holder = SceneObject::Create("Stage");
        if (place) holder->GetTransform().SetPosition(*place);
    }
    SceneObject* object;
    if (Templates::Has(name)) {
        object = Templates::Instantiate(name, holder);
        // Overrides the position that the template brings along, so that it stands in the middle
        // of its cell.
        if (place) object->GetTransform().SetPosition(*place);
    } else {
        object = SceneObject::Create(name, holder);
        if (Sprites::Has(name)) object->Add<SpriteRenderer>()->SetSprite(name);
        else object->Add<ClipRenderer>()->SetClip(name);
    }
    object->Add<Repeater>();
}

}  // namespace

void Show::Start(const std::string& names) {
    for (const std::string& atlas : Files::ListShipped("atlases", ".json")) Sprites::LoadAtlas(atlas);
    Camera::SetClearColor({0.25f, 0.5f, 0.7f, 1});
    SceneObject* canvas = SceneObject::Create("Canvas", nullptr, SceneObject::Kind::Rect);
    canvas->Add<Canvas>();

    std::vector<std::string> all;
    // Each step skips the name just taken and its comma: "a,bc" starts at 0, then 2, and ends at
    // 5. With no comma left, substr cuts the huge length down to the rest.
    for (std::size_t from = 0; from <= names.size(); from += all.back().size() + 1) all.push_back(names.substr(from, names.find(',', from) - from));
    auto count = static_cast<int>(all.size() - std::count_if(all.begin(), all.end(), HasPlace));
    Rect view = Camera::GetView();
    // Makes cells roughly square: 5 names in a 16 by 9 view give the root of 8.9, so 3 columns and
    // 2 rows. At least 1 of each keeps the divisions below valid when no name needs a cell.
    int columns = std::max(1, static_cast<int>(std::ceil(std::sqrt(count * view.width / view.height))));
    int rows = std::max(1, (count + columns - 1) / columns), next = 0;
    for (const std::string& name : all) {
        if (HasPlace(name)) {
            Place(name, nullptr, canvas);
            continue;
        }
        auto column = static_cast<float>(next % columns), row = static_cast<float>(next / columns);
        // The half picks the middle of the cell; rows count downwards from the top edge.
        Vec2 place{view.x + view.width * (column + 0.5f) / columns, view.Top() - view.height * (row + 0.5f) / rows};
        Place(name, &place, canvas);
        next++;
    }
}

}  // namespace Engine
