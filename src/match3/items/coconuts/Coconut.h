/*
 * Declares a chip that keeps, beside its view, what one hit holds: the field's activity, a lock on
 * falling and its timer.
 */
#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include "match3/board/FieldActivity.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class SwfView;

/// Falls like any chip, never matches, and takes up to three hits.
class Coconut final : public Chip {
public:
    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    void Redraw();
    void OnCracked();
    void Break();
    void PlayClip(int power, Engine::Call<void()> onComplete);

    // The view CreateView returns, kept in its own type; null without one, so callers test it.
    SwfView* coconutView = nullptr;
    FieldActivity activity;
    FallingLockerCellsArea fallerCellLocker;
    OwnTween lockTimer;
};

}  // namespace Games
