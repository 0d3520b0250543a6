#pragma once
#include "engine/Text.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/effects/ShineEffect.h"
#include "interface/slides/InterfaceLocker.h"
#include <string>
#include <vector>

namespace Games {

struct PhotoSettings;

struct HomeScreenPhotoData {
    std::string PrefabName, PhotoImage, Caption;
};

/// The newest photo of the album, in its frame. A newer one fades in over the old one and is celebrated; until it has
/// been seen nothing else asks for attention.
class HomeScreenPhoto {
public:
    static constexpr float SwitchPhotoDuration = .5f, CelebrationDuration = 1.9f;
    HomeScreenPhotoData PhotoData;

    HomeScreenPhoto() = default;
    HomeScreenPhoto(const HomeScreenPhoto&) = delete;
    ~HomeScreenPhoto() { DestroyTween(); }
    void CreateSceneObject(Engine::SceneObject* parent);
    void AddToScene(Engine::SceneObject* parent);
    void Redraw();
    void Stop();
    /// Lets others ask for attention before the celebration ends; false when there is none.
    bool TryHurry();
    void SetData(const HomeScreenPhotoData& data) { PhotoData = data; }
    void DestroyTween();
    bool HasSceneObject() const { return static_cast<bool>(sceneObject); }

private:
    void OnSwitched();
    void WriteCaption();
    void Celebrate();
    void OnFrameLanded();

    Engine::Ref<Engine::SceneObject> sceneObject, border;
    Engine::Ref<Engine::SpriteRenderer> photoRender, tmpPhotoRender, flash;
    Engine::Ref<Engine::Text> caption;
    ShineEffect shineEffect;
    OwnTween tween, celebration;
    InterfaceLocker locker{"HomeScreenPhoto"};
};

/// Chooses the photo.
class HomeScreenPhotoController {
public:
    static constexpr std::string_view PrefabName = "HomeScreenSectionPhoto";
    void Prepare();
    void AddToScene(Engine::SceneObject* parent);
    void Redraw() { photo.Redraw(); }
    void Close() { photo.Stop(); }
    bool TryHurry() { return photo.TryHurry(); }

private:
    static const PhotoSettings* FindPhoto();
    HomeScreenPhotoData data;
    HomeScreenPhoto photo;
};

}  // namespace Games
