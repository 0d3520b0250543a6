/*
 * Declares a chip that keeps its picture in step with its power and holds the field busy while a
 * hit plays.
 */
#pragma once
#include "match3/board/Chip.h"
#include "match3/board/FieldActivity.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class SwfView;

/// Falls, never matches, and takes up to two hits.
class TinCan final : public Chip {
public:
    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    void Redraw();
    void RedrawAfterHit();

    // Null until CreateView and after Clear; hits then finish at once, without animation.
    SwfView* tinCanView = nullptr;
    FieldActivity activity;
    FallingLockerCellsArea fallerCellLocker;
};

}  // namespace Games
