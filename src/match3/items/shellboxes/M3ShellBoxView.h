#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"
#include "match3/items/shellboxes/M3ShellBoxSingleView.h"
#include <array>

namespace Games {

class Field;
class ShellBox;

/// The box with its ten shells and the clasp, number 0, that holds it shut.
class M3ShellBoxView final : public SwfView {
public:
    static constexpr int ShellsCount = 10;
    Games::Field* Field = nullptr;
    ShellBox* Item = nullptr;

    void ShowShells(int count);
    /// Breaks the last shell off; `left` stay. After the last the box goes, then `onDestroyed`.
    void Hit(int left, Engine::Call<void()> onDestroyed);
    void PlayTapEffect(int power);
    bool HasFlying() const;

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;
    void Clear() override;

private:
    void PlayHideAnim();

    std::array<M3ShellBoxSingleView, ShellsCount + 1> parts;
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Call<void()> onDestroy;
};

}  // namespace Games
