#pragma once
#include "engine/Canvas.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class LoadingIconSprite;
class ResLoader;

/// The spinner while something is fetched. It shows only when that takes longer than the given delay. Pooled:
///     icon = LoadingIcon::CreateImage()->Show(parent, {}, .25f);   …   icon->Kill();  or  icon->HideAndKill();
class LoadingIcon {
public:
    static constexpr std::string_view Texture = "loading_icon", PrefabName = "Image";
    static constexpr float AppearDuration = .35f, DisappearDuration = .15f, SizeDefault = 175;

    static LoadingIcon* CreateImage();
    static LoadingIconSprite* CreateSprite();
    LoadingIcon() : LoadingIcon(PrefabName) {}
    virtual ~LoadingIcon() = default;
    LoadingIcon* Show(Engine::SceneObject* parent, Engine::Vec2 position, float delay);
    /// In pixels, from the next time it shows.
    LoadingIcon* SetSize(float to) {
        size = to;
        return this;
    }
    /// Fades out first.
    void HideAndKill();
    void Kill();

protected:
    explicit LoadingIcon(std::string_view prefabName) : ids{std::string(prefabName), std::string(Texture)} {}
    virtual void CreateSceneObject();
    virtual void ApplySize(float size);
    virtual void GiveBack();
    Engine::Ref<Engine::SceneObject> sceneObject;
    Engine::Ref<Engine::Renderer> picture;

private:
    void OnLoaded();
    void OnWaited();
    void TryShow();
    void SetAlpha(float to);
    void SetTurn(float progress);

    std::vector<std::string> ids;  // its template and picture
    Engine::Ref<Engine::SceneObject> parent;
    Engine::Vec2 position;
    float size = SizeDefault, alpha = 1;
    ResLoader* loader = nullptr;
    OwnTween tween;
};

}  // namespace Games
