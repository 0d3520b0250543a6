#pragma once
#include "engine/Event.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/effects/ShakeEffect.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/M3View.h"

namespace Games {

class Cell;
class Field;
class Item;

/// Flies from the sun to a chip, which then glows and shakes until the sun goes off.
class SunLeaf final : public M3View {
public:
    Cell* To = nullptr;
    Engine::Event<SunLeaf*> OnCompleteListeners;

    void Play(Field* field, Engine::Vec3 from, Cell* to, float delay);
    void StartGlow();
    /// Shakes the view of the chip that is in the cell now.
    void StartShake();
    void Clear() override;

private:
    void PlayReally();
    void Complete();

    Field* field = nullptr;
    Engine::Vec3 from;
    Engine::Life<ParticlesEffect> leaf, glow;
    OwnTween tween{YarTweenGroup::Match3};
    ShakeEffect shake;
    Engine::Life<Item> shaken;
};

}  // namespace Games
