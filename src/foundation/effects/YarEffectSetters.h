#pragma once
#include "engine/SceneObject.h"

namespace Games {

/// Adds a value to a property that others may change meanwhile.
template <class T> class YarEffectSetter {
public:
    virtual ~YarEffectSetter() = default;
    /// Takes the present value as the one to go back to.
    void Init(T startAdditionalValue, T endAdditionalValue) {
        DefaultValue = GetCurrentValue();
        StartAdditionalValue = startAdditionalValue;
        EndAdditionalValue = endAdditionalValue;
    }
    void Reset() {
        LastAppliedValue = {};
        HasLastAppliedValue = false;
        ApplyValue(DefaultValue);
    }
    /// Replaces what it added last by the value between start (0) and end (1).
    void SoftAddValue(float percent) {
        const T others = HasLastAppliedValue ? GetCurrentValue() - LastAppliedValue : GetCurrentValue();
        LastAppliedValue = StartAdditionalValue - (StartAdditionalValue - EndAdditionalValue) * percent;
        HasLastAppliedValue = true;
        ApplyValue(others + LastAppliedValue);
    }

    T DefaultValue{}, StartAdditionalValue{}, EndAdditionalValue{}, LastAppliedValue{};
    bool HasLastAppliedValue = false;

protected:
    virtual T GetCurrentValue() const = 0;
    virtual void ApplyValue(T value) = 0;
};

class YarEffectVector3Setter : public YarEffectSetter<Engine::Vec3> {
protected:
    explicit YarEffectVector3Setter(Engine::SceneObject* target) : targetTransform(target) {}
    Engine::Ref<Engine::SceneObject> targetTransform;
};

/// For a number, such as one of those by which a picture is painted.
class YarEffectFloatSetter : public YarEffectSetter<float> {
public:
    /// The property becomes what this adds, whatever others have given it.
    void ApplyValueAndSave(float value) {
        LastAppliedValue = value;
        HasLastAppliedValue = true;
        ApplyValue(value);
    }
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
