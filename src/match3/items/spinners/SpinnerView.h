#pragma once
#include "engine/Particles.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/SwfView.h"
#include "match3/items/bonuses/Bonus2SwingEffect.h"
#include "match3/items/spinners/SpinnerFlight.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class Cell;
class Field;
class M3BonusesUnionEffect;
enum class ItemType;

/// A spinner on the board, and in flight when the spinner itself is gone: it looks for a target, follows it, waits
/// until it can be hit, and sets off there what it carries.
class SpinnerView final : public SwfView {
public:
    enum { IconTextureRotation, ParticlesHit, ParticlesBoom, AppearAnim, FlyAnim, FlyStartAnim };  // view strings
    static const std::string& Shown(int string);

    Games::Field* Field = nullptr;
    /// The flight has ended; the view is in the pool again.
    Engine::Event<SpinnerView*> OnCompleteListeners;

    /// It comes flying.
    void PlayAppearEffect(Engine::Vec3 from, float duration);
    void PlayAppearEffect();
    /// Takes over the other bonus's view; both circle each other in flight.
    void SetUnionWith(M3View* view, ItemType unitingType);

    void SetStartDirection(Engine::Vec2 direction) { flight.StartDirection = direction; }
    void Fly(ItemType bonusType);
    /// The targets have changed.
    void UpdateTarget();
    void SetSpinnerDepth(int depth) { Moved()->SetDepth(depth); }
    float FlyingScale() const { return Moved()->SceneTransform->GetLocalScale().x; }

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;

private:
    void FlyIn(Engine::Vec3 fromGlobal, float duration);
    void OnFlyInComplete();
    void OnAppearComplete();
    void ShowAppearParticles(bool shown);
    void StopAppearing();

    M3View* Moved() const;  // this, or what holds it and its rider
    void SetTarget(const SpinnerTarget& to);
    void FlyTo(const SpinnerTarget& to);
    void Move(Engine::Vec2 to);
    void OnStartScaleOut();
    void OnMoveComplete();
    void CompleteOrWait();
    bool IsReady(Cell* cell) const;
    Cell* FindTargetCell() const;
    Engine::Vec2 FindPlace(const Cell* cell) const;
    void Complete(Cell* cell);

    SpinnerTarget target;
    ItemType bonusType{};
    FieldActivity activity;
    FallingLockerCellsArea targetLocker;
    SpinnerFlight flight;
    Engine::Vec2 movingTo;
    M3BonusesUnionEffect* unionEffect = nullptr;
    Bonus2SwingEffect swing;

    OwnTween appearTween{YarTweenGroup::Match3};
    Engine::Life<ParticlesEffect> appearEffect;
    Engine::Ref<Engine::ParticleSystem> appearParticles;
    bool appearParticlesShown = false;
};

}  // namespace Games
