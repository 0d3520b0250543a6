#pragma once
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/SpriteView.h"
#include "match3/items/snails/SnailPetardMoving.h"

namespace Games {

class Cell;
class Field;
class ParticlesEffect;
enum class ItemType;

/// A rocket that looks for the cell most worth a blast.
class SnailPetardView final : public SpriteView {
public:
    void DrawColor(int color);
    void Init(Field* field, const Cell* from);
    /// It blasts like this light or bomb; else it hits one cell.
    void SetBonusType(ItemType type) { bonusType = type; }
    /// It waits by itself: its snail may be gone by then.
    void FlyAfter(float delay);

    void CreateSceneObject() override;
    void Clear() override;

private:
    void Fly();
    void UpdateParticles();
    void UpdateTarget();
    void SetTarget(Cell* cell);
    void FlyComplete();

    Field* field = nullptr;
    Cell* targetCell = nullptr;
    ItemType bonusType{};
    Engine::Life<ParticlesEffect> particles;
    Engine::Transform* particlesTransform = nullptr;
    SnailPetardMoving moving;
    FieldActivity activity;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
