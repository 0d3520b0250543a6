#pragma once
#include "engine/Clip.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "tutorials/ITransparent.h"
#include "tutorials/TutorialSettings.h"
#include <memory>

namespace Games {

/// Points at an area and bobs towards it. At rotation 0 it points down, its tip on its own place.
class Arrow : public ITransparent {
public:
    ~Arrow() override;
    static std::unique_ptr<Arrow> Create(ArrowType type, Engine::SceneObject* parent);

    void SetPositionAndDirection(Engine::Vec2 world, ArrowDirection direction);
    void SetLocalScale(Engine::Vec2 to);
    /// Degrees about z.
    static float GetAngle(ArrowDirection direction);
    virtual void PlayEffect() {}

protected:
    Arrow(std::string_view prefabName, Engine::SceneObject* parent);
    Engine::Ref<Engine::SceneObject> object;
};

/// One arrow.
class ArrowSingle final : public Arrow {
public:
    explicit ArrowSingle(Engine::SceneObject* parent);
    void SetTransparency(float alpha) override;
    float GetTransparency() const override { return defaultTransparency; }
    void PlayEffect() override;

private:
    Engine::Ref<Engine::SpriteRenderer> spriteRenderer;
    float defaultTransparency = 1;
    OwnTween tween;
};

/// Two, whose clips move by themselves.
class ArrowDouble final : public Arrow {
public:
    explicit ArrowDouble(Engine::SceneObject* parent);
    void SetTransparency(float alpha) override;
    float GetTransparency() const override { return defaultTransparency; }

private:
    Engine::Ref<Engine::ClipRenderer> clips[2];
    float defaultTransparency = 1;
};

}  // namespace Games
