/*
 * Declares a swf view that carries further parts of its own: two more swf animations, a Unity
 * animation, a text and a particle effect. Colour, power and direction come in through separate
 * setters, and the overrides let drawing, depth, alpha and clearing reach beyond what the base
 * view covers.
 */
#pragma once
#include "foundation/clips/AnimUnity.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/SwfView.h"

namespace Engine {
class Text;
}

namespace Games {

class Field;
enum class ItemDirection;

/// Lies with its face in the view's cell and its body behind.
class CaterpillarView final : public SwfView {
public:
    // Not owned, and null by default; no setter or constructor here takes it, so it is assigned
    // from outside.
    Games::Field* Field = nullptr;

    void SetColor(int color);
    void SetPower(int count);
    void SetDirection(ItemDirection direction);
    void PlayTapEffect();
    void PlayHit();
    /// Off the board.
    void StartMove(Engine::Vec2 step, float duration);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    void StartIdle();
    void StartRound();
    void StartLeaf();
    void SetBody(const char* clip);
    void PlayClick(float fromPart);
    void ShakeLeaf(bool hit, float duration);

    int color = 0;
    float angle = 0;
    std::optional<AnimSwf> leaf, shadow;
    std::optional<AnimUnity> counterAnim;
    Engine::Ref<Engine::Text> counter;
    Engine::Vec2 bodyPlace, counterPlace;  // facing down
    OwnTween blinkTween{YarTweenGroup::Match3}, moveTween{YarTweenGroup::Match3};
    Engine::Life<ParticlesEffect> trail;
    // Two locks, so a tap and a hit can be held off independently.
    bool tapEffectLocked = false, hitEffectLocked = false;
};

}  // namespace Games
