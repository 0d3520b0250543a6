#pragma once
#include "engine/SceneObject.h"
#include <vector>

namespace Games {

enum class YarEffectEvent { Appear, Disappear, AfterAppear };

/// A small animation that a template's part plays when the view is shown or hidden.
class IYarEffect {
public:
    virtual YarEffectEvent EffectEvent() const = 0;
    virtual void Reset() = 0;
    virtual void Execute() = 0;

protected:
    ~IYarEffect() = default;
};

/// The effects of one view.
class YarEffects {
public:
    /// Collects those on the object and below whose objects are active now.
    void Init(Engine::SceneObject* parent);
    void Reset();
    /// Starts those that answer the event.
    void Execute(YarEffectEvent effectEvent);

private:
    struct Held {
        Engine::Ref<Engine::Component> component;  // the effect may go with its object
        IYarEffect* effect;
    };
    std::vector<Held> effects;
};

}  // namespace Games
