#include "foundation/effects/YarEffects.h"

namespace Games {

void YarEffects::Init(Engine::SceneObject* parent) {
    Effects.clear();
    parent->Each<Engine::Component>(
        [this](Engine::Component& component) {
            if (auto* effect = dynamic_cast<IYarEffect*>(&component)) Effects.push_back({&component, effect});
        },
        false);
}

void YarEffects::Reset() {
    for (Held& held : Effects)
        if (held.component) held.effect->Reset();
}

void YarEffects::Execute(YarEffectEvent effectEvent) {
    for (std::size_t i = 0; i < Effects.size(); i++)
        if (Effects[i].component && Effects[i].effect->EffectEvent() == effectEvent) Effects[i].effect->Execute();
}

}  // namespace Games
