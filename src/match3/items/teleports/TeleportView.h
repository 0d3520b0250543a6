#pragma once
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/ItemType.h"
#include "match3/board/SwfView.h"

namespace Games {

class Field;

/// The glow of a teleport's end, and the mask behind which passing chips vanish.
class TeleportView : public SwfView {
public:
    static constexpr int ColorsNum = 4;

    bool Visible() const { return SceneObject && SceneObject->IsActive(); }
    void DrawEffects(Field* field, ItemType end, int color);
    /// Masks what has a sorting order from there on: a chip and its riders.
    void SetMaskDepth(int depth);
    void PlayUsingEffect();

    void Clear() override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;

private:
    void SetAnim(AnimSwf& anim, const std::string& clip);

    Engine::SpriteMask* mask = nullptr;
    std::optional<AnimSwf> animBg;
    Engine::Life<ParticlesEffect> particles;
};

}  // namespace Games
