#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldPart.h"
#include <memory>

namespace Games {

class FieldUpdater;
class ParticlesEffect;
class ParticlesManager;
class ShakeEffectMono;
struct ChipDeformByBlowSettings;

/// The board's own scene object and its coordinates: cell (c, r) stands at (1.28 c, -1.28 r, -0.128 r), so lower rows
/// are nearer.
class FieldView : public FieldPart {
public:
    Engine::SceneObject* SceneObject = nullptr;  // none on a board that only tells what a level holds
    Engine::Transform* SceneTransform = nullptr;
    std::unique_ptr<ParticlesManager> Particles;  // with the scene object
    FieldUpdater* Updater = nullptr;
    ShakeEffectMono* ShakeEffect = nullptr;

    explicit FieldView(Games::Field* field);
    ~FieldView();

    void CreateSceneObject(Engine::SceneObject* parent);
    /// Centres the used cells about that point of the world.
    void Center(float offsetX, float offsetY);
    /// Slides in from beside the screen to where it stands now.
    void SlideIn(float duration);
    /// What is seen now stays when the board is cleared, until DropPicture: the screen covers it meanwhile.
    void KeepPicture();
    void DropPicture();
    static Engine::Vec3 CalcPos(int col, int row) { return {1.28f * col, -1.28f * row, -.128f * row}; }
    Engine::Vec3 CalcPosGlobal(int col, int row) const { return CalcPosGlobal(CalcPos(col, row)); }
    Engine::Vec3 CalcPosGlobal(Engine::Vec3 local) const;
    void PlayShakeEffect(float duration, float strength);
    /// Pushes the chips near a blast away.
    void PlayBlowEffect(Engine::Vec2 center, const ChipDeformByBlowSettings& settings);
    /// Plays an effect at a place of the world, under the board or another object; none when the board isn't shown.
    /// It serves others once it has ended: keep a Life of it.
    ParticlesEffect* PlayParticles(
        std::string_view id, Engine::Vec3 global, int depth = -1, Engine::SceneObject* parent = nullptr);
    void Clear() override;

private:
    Engine::Vec3 place;  // where it slides to
    OwnTween slide;
    Engine::Ref<Engine::SceneObject> picture;
};

}  // namespace Games
