#pragma once
#include "engine/SceneObject.h"

namespace Games {

/// Adds a value to a property of an object that others may move meanwhile.
class YarEffectVector3Setter {
public:
    virtual ~YarEffectVector3Setter() = default;
    /// Takes the present value as the one to go back to.
    void Init(Engine::Vec3 startAdditionalValue, Engine::Vec3 endAdditionalValue);
    void Reset();
    /// Replaces what it added last by the value between start (0) and end (1).
    void SoftAddValue(float percent);

    Engine::Vec3 DefaultValue, StartAdditionalValue, EndAdditionalValue, LastAppliedValue;
    bool HasLastAppliedValue = false;

protected:
    explicit YarEffectVector3Setter(Engine::SceneObject* target) : targetTransform(target) {}
    virtual Engine::Vec3 GetCurrentValue() const = 0;
    virtual void ApplyValue(Engine::Vec3 value) = 0;
    Engine::Ref<Engine::SceneObject> targetTransform;
};

class YarEffectPositionSetter final : public YarEffectVector3Setter {
public:
    explicit YarEffectPositionSetter(Engine::SceneObject* target) : YarEffectVector3Setter(target) {}

protected:
    Engine::Vec3 GetCurrentValue() const override;
    void ApplyValue(Engine::Vec3 value) override;
};

class YarEffectScaleSetter final : public YarEffectVector3Setter {
public:
    explicit YarEffectScaleSetter(Engine::SceneObject* target) : YarEffectVector3Setter(target) {}

protected:
    Engine::Vec3 GetCurrentValue() const override;
    void ApplyValue(Engine::Vec3 value) override;
};

}  // namespace Games
