#include "match3/items/butterflies/ButterflyGroundView.h"
#include "engine/Static.h"
#include "foundation/tweens/YarTween.h"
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
        return object ? object->Get<Engine::SpriteRenderer>() : nullptr;
    };
    bg = find("Bg");
    for (int i = 0; i < 4; i++) corners[i] = find(ShortName("Corner_%d", i));
}

void ButterflyGroundView::Redraw(DirectionNeighbors neighbors, Corners joined) {
    using enum DirectionNeighbors;
    auto joins = [&](DirectionNeighbors side) { return (unsigned(neighbors) & unsigned(side)) != 0; };
    auto bends = [&](Corners side) { return (unsigned(joined) & unsigned(side)) != 0; };
    const bool up = joins(Top), down = joins(Bot), left = joins(Left), right = joins(Right);
    const bool vertical = !left && !right &&
                          ((up && down) || (down && (bends(Corners::BotLeft) || bends(Corners::BotRight))) ||
                           (up && (bends(Corners::TopLeft) || bends(Corners::TopRight))));
    bgType = vertical ? 1 : 2;
    SetStill();

    tiles->CalcCurrParams(neighbors);
    bg->SetSprite(tiles->CurrSprite());
    bg->GetTransform().SetLocalRotation(tiles->CurrRotation());
    // Inner corners.
    const bool shown[] = {up && left && !bends(Corners::TopLeft), up && right && !bends(Corners::TopRight),
                          right && down && !bends(Corners::BotRight), down && left && !bends(Corners::BotLeft)};
    for (int i = 0; i < 4; i++)
        if (corners[i]) corners[i]->GetObject().SetActive(shown[i]);
    SetDepth(ViewDepth::Blocks);
}

void ButterflyGroundView::SetStill() { SetAnim(ShortName("m3_butterfly_ground_%d_anim_tap", bgType)); }

void ButterflyGroundView::PlayTap() {
    if (std::exchange(lockTapAnim, true)) return;
    Play([this] {
        lockTapAnim = false;
        SetStill();
    });
}

void ButterflyGroundView::PlayDestroy(float duration) {
    destroyTween = YarTween::Reset(destroyTween, YarTweenGroup::Match3);
    destroyTween->FromTo({this, &ButterflyGroundView::SetAlpha}, 1, 0, duration).SetEase(EaseType::SineInOut);
}

Engine::Vec3 ButterflyGroundView::HitPlace() const {
    const Engine::SceneObject* place = SceneObject->Find("PlaceHitParticle");
    return place ? place->GetTransform().GetPosition() : PosGlobal();
}

void ButterflyGroundView::ApplyDepth(int to) {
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
    if (YarTween* done = std::exchange(destroyTween, nullptr)) done->Kill();
    lockTapAnim = false;
    SwfView::Clear();
}

}  // namespace Games
