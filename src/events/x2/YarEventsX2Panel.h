#pragma once
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "interface/timers/YarTimer.h"
#include <string_view>

namespace Games {

/// The double-reward period's countdown on the play button.
class YarEventsX2Panel {
public:
    static constexpr std::string_view PrefabName = "YarEventsX2Panel";
    /// It has come or gone.
    Engine::Event<> OnChangeListeners;

    YarEventsX2Panel() = default;
    YarEventsX2Panel(const YarEventsX2Panel&) = delete;
    ~YarEventsX2Panel();
    void CreateSceneObject(Engine::SceneObject* parent);
    /// Lit while the period shows.
    void SetGlowEffect(Engine::SceneObject* object) { glowEffect = object; }
    void Appear();
    void Disappear();
    bool Showed() const;

private:
    void UpdateView();
    Engine::Ref<Engine::SceneObject> container, glowEffect;
    YarTimer timer;
};

}  // namespace Games
