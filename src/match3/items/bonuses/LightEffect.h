#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/SpriteView.h"

namespace Games {

class Cell;
class Field;
enum class ItemType;

/// One beam of a light: flies from its cell off the board.
class LightEffect final : public SpriteView {
public:
    /// All beams of a firing light. The additional ones fly beside, on both sides.
    static void Play(Field* field, const Cell* cell, ItemType lightType, int additionalHalfWidth);
    /// Those over that board: others may be shown beside it.
    static void StopAll(const Field* field);

    void Clear() override;

private:
    void Fly(Field* field, ItemType lightType, int col, int row, int colStep, int rowStep);

    Engine::Life<ParticlesEffect> particles;
    const Field* field = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
