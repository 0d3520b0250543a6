#include "foundation/effects/YarEffects.h"

namespace Games {

void YarEffects::Init(Engine::SceneObject* parent) {
    effects.clear();
    parent->Each<Engine::Component>(
        [this](Engine::Component& component) {
            if (auto* effect = dynamic_cast<IYarEffect*>(&component)) effects.push_back({&component, effect});
        },
        false);
}

void YarEffects::Reset() {
    for (Held& held : effects)
        if (held.component) held.effect->Reset();
}

void YarEffects::Execute(YarEffectEvent effectEvent) {
    for (std::size_t i = 0; i < effects.size(); i++)
        if (effects[i].component && effects[i].effect->EffectEvent() == effectEvent) effects[i].effect->Execute();
}

}  // namespace Games
