/*
 * Draws the loach's clip over a background patch whose sprite depends on its neighbours. To grow,
 * PrepareGrowEffect hides everything and shrinks the patch against the source's side, then
 * PlayGrowEffect shows it and brings the patch to the centre at full size. The tile set is shared
 * by all these views.
 */
#include "match3/items/loaches/LoachView.h"
#include "engine/Static.h"
#include "match3/board/Cell.h"
#include "match3/board/Tiles.h"
#include <optional>

namespace Games {

static Engine::Static<std::optional<Tiles>> tiles;

void LoachView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    // The first view to be created loads the tiles for the rest.
    if (!*tiles) tiles->emplace("m3_loach_bg_", TilesType::FillAll);
    bg = SceneObject->Need<Engine::SpriteRenderer>("Bg");
    // The size that growth ends at and that Clear restores.
    bgScale = bg->GetTransform().GetLocalScale();
}

void LoachView::PlayNeutralAnim() { SetAnim("m3_loach"); }

void LoachView::Redraw(DirectionNeighbors neighbors) {
    (*tiles)->CalcCurrParams(neighbors);
    bg->SetSprite((*tiles)->CurrSprite());
}

void LoachView::PrepareGrowEffect(Direction side) {
    struct Start {
        const char* clip;
        Engine::Vec3 bg;
    };
    static constexpr float half = Cell::SizeHalf;
    // Picked by the number of the Direction, so the order must match that enum. A loach to the
    // left of its source starts its patch at +half, the edge that touches the source.
    static constexpr Start starts[] = {{"m3_loach_grow_from_left", {half, 0, 0}},
        {"m3_loach_grow_from_top", {0, -half, 0}}, {"m3_loach_grow_from_right", {-half, 0, 0}},
        {"m3_loach_grow_from_bottom", {0, half, 0}}};
    const Start& start = starts[int(side)];
    SetAnim(start.clip);
    SetAlpha(0);
    bg->GetTransform().SetLocalScale(0);
    bg->GetTransform().SetLocalPosition(start.bg);
}

void LoachView::PlayGrowEffect(float duration, Engine::Call<void()> onComplete) {
    SetAlpha(1);
    // The clip gets twice the patch's time, while onComplete hangs on the patch's tween.
    Play(2 * duration);
    tween.Reset(std::move(onComplete));
    tween->Move(bg, Engine::Vec2(), duration);
    tween->Scale(bg, bgScale.XY(), duration);
}

void LoachView::ApplyDepth(int to) {
    bg->SetOrder(to);
    SwfView::ApplyDepth(to);
}

void LoachView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (bg) bg->SetAlpha(to);
}

void LoachView::Clear() {
    tween.Kill();
    // A growth cut short leaves the patch small and off centre, so both are put back.
    if (bg) {
        bg->GetTransform().SetLocalScale(bgScale);
        bg->GetTransform().SetLocalPosition(Engine::Vec3());
    }
    SwfView::Clear();
}

}  // namespace Games
