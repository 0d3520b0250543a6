#pragma once
#include "engine/Clip.h"
#include "foundation/clips/AnimSwf.h"
#include "tutorials/ITransparent.h"
#include "tutorials/TutorialSettings.h"
#include <memory>

namespace Games {

class YarTween;

/// How a character of a tutorial looks: a picture that grows out of its place and shrinks back.
class CharacterView : public ITransparent {
public:
    static constexpr float EndScaleFactor = .2f;

    /// Throws for a type that has no view.
    static std::unique_ptr<CharacterView> Create(CharacterType type, Engine::SceneObject* parent);
    ~CharacterView() override;

    virtual void LoadSprite(std::string_view name);
    /// In pixels of the design screen from the main canvas' middle; further out on a longer screen. No height is the picture's own.
    void Reposition(Engine::Vec2 at, float height, bool flipped);
    void FadeIn(float duration);
    void FadeOut(float duration);
    /// Also while it can't be seen yet.
    Engine::Rect GetBounds() const;
    Engine::SceneObject* GetObject() const { return object.Get(); }

    void SetTransparency(float alpha) override;
    float GetTransparency() const override { return DefaultTransparency; }

protected:
    CharacterView(std::string_view prefabName, Engine::SceneObject* parent);
    virtual void Flip(bool on);

    Engine::Ref<Engine::SceneObject> object;
    Engine::Ref<Engine::Renderer> renderer;
    Engine::Ref<Engine::SpriteRenderer> sprite;

private:
    float DefaultTransparency = 1;
    YarTween* Tween = nullptr;
};

/// A clip that plays on and on. It is named by the character's sprite.
class SwfCharacterView final : public CharacterView {
public:
    explicit SwfCharacterView(Engine::SceneObject* parent);
    void LoadSprite(std::string_view name) override;

private:
    void Flip(bool on) override;
    AnimSwf Swf;
};

}  // namespace Games
