#pragma once
#include "engine/Clip.h"
#include "foundation/clips/AnimSwf.h"
#include "foundation/tweens/OwnTween.h"
#include "tutorials/ITransparent.h"
#include "tutorials/TutorialSettings.h"
#include <memory>

namespace Games {

/// How a character of a tutorial looks: a picture that grows out of its place and shrinks back.
class CharacterView : public ITransparent {
public:
    static constexpr float EndScaleFactor = .2f;

    /// Throws for a type that has no view.
    static std::unique_ptr<CharacterView> Create(CharacterType type, Engine::SceneObject* parent);
    ~CharacterView() override;

    virtual void LoadSprite(std::string_view name);
    /// For a head with several faces; others keep the one they have.
    virtual void SetEmotion(std::string_view name) {}
    /// In pixels of the design screen from the main canvas' middle; further out on a longer screen. No height is the
    /// picture's own.
    void Reposition(Engine::Vec2 at, float height, bool flipped);
    void FadeIn(float duration);
    void FadeOut(float duration);
    /// Also while it can't be seen yet.
    Engine::Rect GetBounds() const;
    Engine::SceneObject* GetObject() const { return object.Get(); }

    void SetTransparency(float alpha) override;
    float GetTransparency() const override { return defaultTransparency; }

protected:
    CharacterView(std::string_view prefabName, Engine::SceneObject* parent);
    virtual void Flip(bool on);
    /// From its place, in design pixels.
    virtual Engine::Vec2 GetOffset() const { return {}; }

    Engine::Ref<Engine::SceneObject> object;
    Engine::Ref<Engine::Renderer> renderer;
    Engine::Ref<Engine::SpriteRenderer> sprite;

private:
    float defaultTransparency = 1;
    OwnTween tween;
};

/// A clip that plays on and on. It is named by the character's sprite.
class SwfCharacterView : public CharacterView {
public:
    explicit SwfCharacterView(Engine::SceneObject* parent);
    void LoadSprite(std::string_view name) override;

protected:
    AnimSwf swf;

private:
    void Flip(bool on) override;
};

/// A head that plays its clips one after another, over and over.
class AnimHeadCharacterView final : public SwfCharacterView {
public:
    using SwfCharacterView::SwfCharacterView;
    void LoadSprite(std::string_view name) override;

private:
    void PlayAnim();
    std::vector<std::string> anims;
    std::size_t next = 0;
};

/// A head that changes its face.
class EmotionCharacterView final : public CharacterView {
public:
    explicit EmotionCharacterView(Engine::SceneObject* parent) : CharacterView("Character", parent) {}
    void LoadSprite(std::string_view name) override;
    void SetEmotion(std::string_view name) override;

private:
    Engine::Vec2 GetOffset() const override { return offset; }
    std::string set;
    Engine::Vec2 offset;
};

}  // namespace Games
