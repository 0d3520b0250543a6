/*
 * Shows one selector sprite that is created on first use, moved from cell to cell, and killed when
 * it has faded out. All motion shares one tween, so a new appearance replaces a fade still under
 * way.
 */
#include "match3/rules/CellSelectorView.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void CellSelectorView::Show(const Cell* cell) {
    showing = true;
    if (!view) {
        view = M3View::Create<SpriteView>(ViewType::M3SpriteView);
        view->Draw(cell->Field->View->SceneObject, cell->Pos);
        view->SetSprite("m3_cell_selector");
        view->SetDepth(ViewDepth::Selector);
    }
    view->SetPosition(cell->Pos);
}

void CellSelectorView::AppearFast(const Cell* cell) {
    // A fade left running would end in DisappearFast and take the sprite away from the new cell.
    tween.Kill();
    Show(cell);
    view->SetScale(1);
    view->SetAlpha(1);
}

void CellSelectorView::Appear(const Cell* cell) {
    Show(cell);
    view->SetScale(1.5f);
    view->SetAlpha(0);
    // Alpha is full after .1, while the scale still settles from 1.5 to 1 until .35.
    tween.Reset([this] { tween.Kill(); });
    tween->Scale(view->SceneTransform, 1.f, .35f).SetEase(EaseType::BackOut);
    tween->FromTo([this](float alpha) { view->SetAlpha(alpha); }, 0, 1, .1f).SetEase(EaseType::QuadIn);
}

void CellSelectorView::Disappear() {
    // The flag falls at the start of the fade, so a second call does not restart it. While it is
    // set there is a view to animate.
    if (!std::exchange(showing, false)) return;  // it may be asked for twice
    tween.Reset({this, &CellSelectorView::DisappearFast});
    tween->Scale(view->SceneTransform, 1.2f, .1f).SetEase(EaseType::QuadIn);
    tween->FromTo([this](float alpha) { view->SetAlpha(alpha); }, 1, 0, .1f).SetEase(EaseType::QuadIn);
}

void CellSelectorView::DisappearFast() {
    showing = false;
    tween.Kill();
    // Does nothing more when there is no view, so the destructor may call it at any time.
    if (SpriteView* shown = std::exchange(view, nullptr)) shown->Kill();
}

}  // namespace Games
