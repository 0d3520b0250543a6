/*
 * Shows a dragon on the board through the base class's clip, a smoke view and two particle objects
 * of its own. Both kinds share the class, and Kind supplies the word that tells them apart.
 */
#pragma once
#include "match3/board/ItemType.h"
#include "match3/board/SwfView.h"
#include "match3/items/dragons/DragonSmokeView.h"

namespace Games {

class Field;

/// Both dragons' view: clips and effects differ by name.
class DragonView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void SetSmokeLength(int length);
    void SetDirection(ItemDirection direction);
    void PlayTapEffect();
    /// A segment goes; so many stay.
    void PlayHitEffect(int smokeLength);
    void PlayDestroyEffect();

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;
    void Clear() override;

private:
    // Type decides, with no third case: whatever isn't the stone dragon's view type counts as
    // metal.
    const char* Kind() const { return Type == ViewType::M3StoneDragonView ? "stone" : "metal"; }
    void PlayIdleAnim();

    DragonSmokeView smoke;
    Engine::Ref<Engine::SceneObject> placeHitParticle;
    Engine::Ref<Engine::SceneObject> placeDestroyParticle;
    bool lockTapAnim = false;
};

}  // namespace Games
