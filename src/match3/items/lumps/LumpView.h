#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"
#include "match3/items/lumps/LumpViewEyes.h"
#include <array>

namespace Games {

class Field;

/// The lump's body in two layers, with its teeth between them.
class LumpView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void SetNumVisibleTeeth(int count);
    void HideRandomTooth();
    void PlayTapEffect();
    void PlayMatchAnim(Engine::Call<void()> onComplete);
    void PlayNeutralAnim();
    void PlayDestroy();

    void CreateSceneObject() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void Clear() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    /// Both layers of "Lump_Idle_", "Lump_Click_" or "Lump_Match_"; at their own length when the duration is 0.
    void PlayBody(const char* name, float duration, Engine::Call<void()> onComplete);
    void StartIdle();
    void PlayIdleAnim();
    void StopIdle();
    void ResetIdleTimer();
    void OnDestroyed();
    template <class F> void EachPart(F&& visit);

    static constexpr int teethCount = 8;
    std::optional<AnimSwf> under, over;
    std::array<std::optional<AnimSwf>, teethCount> teeth;
    LumpViewEyes angryEyes;          // from a hit until the stones fly
    std::vector<int> shuffledTeeth;  // the next to go first
    Engine::Ref<Engine::SceneObject> placeHitParticle;
    Engine::Ref<Engine::SceneObject> placeDestroyParticle;
    Engine::Call<void()> onMatched;
    OwnTween idleTimer{YarTweenGroup::Match3};
    bool clickLocked = false;  // something runs that a tap must not interrupt
};

}  // namespace Games
