/*
 * Draws a bed as a piece of a joined shape: a tile for its edges, inner corners where they are
 * needed, and a clip on top. Redraw picks the tile and one of two clips from the neighbours;
 * SetStill shows that clip and PlayTap plays it. The fade runs through SetAlpha, so all the pieces
 * vanish together.
 */
#include "match3/items/butterflies/ButterflyGroundView.h"
#include "engine/Static.h"
#include "match3/board/Flags.h"
#include "match3/board/ShortName.h"
#include "match3/board/Tiles.h"
#include "match3/board/ViewDepth.h"

namespace Games {

struct GroundTiles : Tiles {
    GroundTiles() : Tiles("m3_butterfly_ground_", TilesType::BorderAll) {}
};
static Engine::Static<GroundTiles> tiles;

void ButterflyGroundView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    auto find = [this](std::string_view name) {
        Engine::SceneObject* object = SceneObject->Find(name);
        // A corner may be missing and is tested for null at each use; Bg has to be there.
        return object ? object->Get<Engine::SpriteRenderer>() : nullptr;
    };
    bg = find("Bg");
    for (int i = 0; i < 4; i++) corners[i] = find(ShortName("Corner_%d", i));
}

void ButterflyGroundView::Redraw(DirectionNeighbors neighbors, Corners joined) {
    using enum DirectionNeighbors;
    const bool up = HasAny(neighbors, Top), down = HasAny(neighbors, Bot);
    // No bed may join at the sides. Beds above and below are enough; with a bed on one side only,
    // the chain must also bend there. A lone bed below, with no corner joined, gives type 2.
    const bool vertical = !HasAny(neighbors, Left | Right) &&
        ((up && down) || (down && HasAny(joined, Corners::BotLeft | Corners::BotRight)) ||
            (up && HasAny(joined, Corners::TopLeft | Corners::TopRight)));
    bgType = vertical ? 1 : 2;
    SetStill();

    // The tile set is shared by the views and keeps its last result, so sprite and rotation are
    // read right after this call.
    tiles->CalcCurrParams(neighbors);
    bg->SetSprite(tiles->CurrSprite());
    bg->GetTransform().SetLocalRotation(tiles->CurrRotation());
    for (int i = 0; i < 4; i++)
        if (corners[i]) corners[i]->GetObject().SetActive(HasInnerCorner(neighbors, joined, i));
    SetDepth(ViewDepth::Blocks);
}

void ButterflyGroundView::SetStill() { SetAnim(ShortName("m3_butterfly_ground_%d_anim_tap", bgType)); }

void ButterflyGroundView::PlayTap() {
    if (std::exchange(lockTapAnim, true)) return;
    Play([this] {
        lockTapAnim = false;
        // Reads bgType anew, so a redraw during the tap still ends on the right clip.
        SetStill();
    });
}

void ButterflyGroundView::PlayDestroy(float duration) {
    destroyTween.Reset();
    destroyTween->FromTo({this, &ButterflyGroundView::SetAlpha}, 1, 0, duration).SetEase(EaseType::SineInOut);
}

Engine::Vec3 ButterflyGroundView::HitPlace() const {
    const Engine::SceneObject* place = SceneObject->Find("PlaceHitParticle");
    return place ? place->GetTransform().GetPosition() : PosGlobal();
}

void ButterflyGroundView::ApplyDepth(int to) {
    // The view takes three orders. At depth 10 the tile gets 10, the corners 11 and the clip 12.
    SwfView::ApplyDepth(to + 2);
    for (Engine::SpriteRenderer* corner : corners)
        if (corner) corner->SetOrder(to + 1);
    bg->SetOrder(to);
}

void ButterflyGroundView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    for (Engine::SpriteRenderer* corner : corners)
        if (corner) corner->SetAlpha(to);
    bg->SetAlpha(to);
}

void ButterflyGroundView::Clear() {
    destroyTween.Kill();
    lockTapAnim = false;
    SwfView::Clear();
}

}  // namespace Games
