#include "match3/items/sand/SandView.h"
#include "engine/Static.h"
#include "match3/board/ShortName.h"
#include "match3/board/Tiles.h"

namespace Games {

struct SandTiles {
    std::array<Tiles, 2> layers{Tiles("m3_sand_6_1_", TilesType::FillAll), Tiles("m3_sand_6_2_", TilesType::FillAll)};
};
static Engine::Static<SandTiles> tiles;

void SandView::CreateSceneObject() {
    M3View::CreateSceneObject();
    static constexpr int cornerSprites[] = {1, 2, 4, 3};
    for (int i = 0; i < 2; i++) {
        Layer& layer = layers[i];
        layer.object = SceneObject->Find(ShortName("Power%d", i + 1));
        layer.bg = layer.object->Need<Engine::SpriteRenderer>("Bg");
        for (int corner = 0; corner < 4; corner++) {
            layer.corners[corner] = layer.object->Need<Engine::SpriteRenderer>(ShortName("Corner_2_%d", corner));
            layer.corners[corner]->SetSprite(ShortName("m3_sand_6_corner_%d_%d", i + 1, cornerSprites[corner]));
        }
    }
}

void SandView::DrawLayer(int index, DirectionNeighbors neighbors, Corners diagonals, bool visible) {
    Layer& layer = layers[index];
    layer.object->SetActive(visible);
    if (!visible) return;
    Tiles& tile = tiles->layers[index];
    tile.CalcCurrParams(neighbors);
    layer.bg->SetSprite(tile.CurrSprite());
    layer.bg->GetTransform().SetLocalRotation(tile.CurrRotation());
    for (int i = 0; i < 4; i++) layer.corners[i]->GetObject().SetActive(HasInnerCorner(neighbors, diagonals, i));
}

void SandView::Appear(float delay) {
    SetAlpha(0);
    fading.Reset();
    fading->FromTo({this, &SandView::SetAlpha}, 0, 1, .16f).SetDelay(delay);
}

void SandView::Disappear(float fromAlpha) {
    fading.Reset({static_cast<M3View*>(this), &M3View::Kill});
    fading->FromTo({this, &SandView::SetAlpha}, fromAlpha, 0, .2f);
}

template <class F> void SandView::ForRenderers(F f) {
    for (int i = 0; i < 2; i++) {
        if (!layers[i].bg) return;
        f(*layers[i].bg, 3 * i);
        for (Engine::SpriteRenderer* corner : layers[i].corners) f(*corner, 3 * i + 2);
    }
}

void SandView::ApplyDepth(int to) {
    ForRenderers([to](Engine::SpriteRenderer& part, int above) { part.SetOrder(to + above); });
}

void SandView::ApplyLayer(Engine::SortingLayer layer) {
    ForRenderers([layer](Engine::SpriteRenderer& part, int) { part.SetLayer(layer); });
}

void SandView::SetAlpha(float to) {
    M3View::SetAlpha(to);
    ForRenderers([to](Engine::SpriteRenderer& part, int) { part.SetAlpha(to); });
}

void SandView::Clear() {
    fading.Kill();
    M3View::Clear();
}

}  // namespace Games
