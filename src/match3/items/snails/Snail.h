#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"

namespace Engine {
class Clip;
}

namespace Games {

class SwfView;

/// Falls like a chip, never matches. A hit makes it fire two homing petards; then it leaves.
class Snail final : public Chip {
public:
    static constexpr int PetardsCount = 2;

    void Clear() override;
    void SetColor(int color) override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    const Engine::Clip* FindClip(const char* name) const;
    void RedrawByColor();
    void StartIdle();
    void PlayIdleAnim();
    void StopIdle();
    void Shoot(int number, float delay);
    void Destroy();
    void OnFlyComplete();

    SwfView* swfView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    OwnTween idleTimer{YarTweenGroup::Match3};
    Engine::Life<Task> task;  // it flies there
    int taskId = 0;
    bool playingIdle = false;
};

}  // namespace Games
