#pragma once
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemType.h"
#include "match3/board/M3View.h"

namespace Games {

class Field;
class ParticlesEffect;

/// A rake that appears where the player tapped, draws back to the row's start and runs along the row.
class M3BoosterRakeView : public M3View {
public:
    /// Seconds until it runs, in which it crosses a row.
    static constexpr float HitDelay = 1.023f, MoveDuration = .5f;

    M3BoosterRakeView() : M3BoosterRakeView(row) {}
    /// Takes places on the board.
    void Play(
        Field* field, Engine::Call<void()> onComplete, Engine::Vec3 center, Engine::Vec3 first, Engine::Vec3 last);

    void Clear() override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;

protected:
    /// What differs between rakes: the sprite, the way over one cell, and where the handle points at each turn.
    struct Line {
        const char *sprite, *otherSprite;
        ItemType settings;
        Engine::Vec2 offset;
        float appear, up, swing, back, lowered, leave;
    };
    explicit M3BoosterRakeView(const Line& line) : line(line) {}

private:
    static const Line row;
    void ShowParticles();

    const Line& line;
    Engine::Ref<Engine::SpriteRenderer> rake;
    Engine::Life<ParticlesEffect> particles;
    OwnTween tween{YarTweenGroup::Match3};
    Field* field = nullptr;
};

/// The same down a column.
class M3BoosterRakeVView final : public M3BoosterRakeView {
public:
    M3BoosterRakeVView() : M3BoosterRakeView(column) {}

private:
    static const Line column;
};

}  // namespace Games
