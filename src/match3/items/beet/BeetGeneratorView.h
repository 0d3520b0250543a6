#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"
#include <array>

namespace Games {

class Field;

class BeetGeneratorView final : public SwfView {
public:
    Games::Field* Field = nullptr;
    Engine::Call<void(Engine::Vec2)> OnJump;  // a beet leaves the bed there
    Engine::Call<void()> OnFree;              // another has grown in its place

    void ShowFull();
    void PlayTapEffect();
    /// Pulls a beet out. The last one doesn't grow again.
    void Hit(bool last);
    /// The beets that are left.
    void Wither(float duration);
    int FreeBeetCount() const;
    /// Something moves on the bed.
    bool IsBusy() const;

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void SetAlpha(float alpha) override;

private:
    enum class State { Free, Busy, Gone };
    struct Beet {
        std::optional<AnimSwf> anim;
        OwnTween tween{YarTweenGroup::Match3};
        int order = 0;  // from below
        State state = State::Free;
    };
    void Show(Beet& beet);

    std::array<Beet, 3> beets;
    std::optional<AnimSwf> bed;
    OwnTween tapTimer{YarTweenGroup::Match3};
    bool tapEffectLocked = false;
};

}  // namespace Games
