/*
 * Declares the clip view of a bomb, which keeps a sway and a particle effect of its own beside the
 * clip, and has separate calls for appearing, resting and burning down.
 */
#pragma once
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/SwfView.h"
#include "match3/items/bonuses/Bonus2SwingEffect.h"

namespace Games {

class Field;

/// A bomb with a burning fuse.
class BombView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void PlayAppearEffect();
    /// The fuse burns down.
    void PlayPrepareBlowEffect(Engine::Call<void()> onComplete);
    void PlayIdle();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;

private:
    void OnAppearComplete();
    const std::string& Name(int string) const;

    // Its destructor ends the sway, and as it can't be copied, neither can this view.
    Bonus2SwingEffect swing;
    Engine::Life<ParticlesEffect> particles;
};

}  // namespace Games
