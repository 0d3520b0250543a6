#pragma once
#include "engine/Event.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldPart.h"

namespace Games {

class Item;
class SimpleChip;

/// What all simple chips of a board share: who hears of their end, and the blink of one of them now and then.
class FieldSimpleChip : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// A chip was destroyed by a hit or replaced by a bonus.
    Engine::Event<Item*> OnDestroy;

    void StartCycle();
    void Clear() override;

private:
    void RandomBlink();
    SimpleChip* FindChip() const;
    OwnTween cycleTween{YarTweenGroup::Match3};
};

}  // namespace Games
