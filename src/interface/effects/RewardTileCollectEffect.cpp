#include "interface/effects/RewardTileCollectEffect.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "foundation/resources/Res.h"
#include "foundation/utils/ListUtils.h"
#include "interface/InterfacesManager.h"
#include "wealth/rewards/Reward.h"
#include <algorithm>
#include <cmath>

namespace Games {

using Engine::Vec2;

RewardTileCollectEffect::RewardTileCollectEffect(const Reward& reward, Vec2 place) {
    tween.Reset();
    for (const auto& item : reward.Items) {
        const std::string icon = item->GetIconTexture();
        Engine::SceneObject* view =
            icon.empty() ? nullptr : Res::Prefabs->Instantiate("RewardTileIcon", Game::Interfaces->Panels());
        if (!view) continue;
        view->Need<Engine::Image>("Icon")->SetSprite(icon);
        view->Need<Engine::Text>("Text")->SetText(item->GetIconText());
        tiles.push_back({view, {}, {}});
    }
    ListUtils::Shuffle(tiles);

    const float count = float(tiles.size());
    for (std::size_t i = 0; i < tiles.size(); i++) {
        Tile& tile = tiles[i];
        // One alone pops out to either side, and rises straight.
        const float at = tiles.size() > 1 ? float(i) + .5f - count / 2 : Engine::Random::Range(0, 2) ? .5f : -.5f;
        tile.appear = place + Vec2(AppearSpreadX * at, -.2f + Engine::Random::Range(-AppearSpreadY, AppearSpreadY));
        tile.to = {tiles.size() > 1 ? place.x + ToSpread * at : tile.appear.x, place.y + Rise};
        Appear(tile, place);
    }
    tween->DoAfter(AppearDuration, {this, &RewardTileCollectEffect::Leave});
}
RewardTileCollectEffect::~RewardTileCollectEffect() { Clear(); }

void RewardTileCollectEffect::Clear() {
    tween.Kill();
    for (Tile& tile : tiles)
        if (tile.view) tile.view->Destroy();
    tiles.clear();
}

void RewardTileCollectEffect::Appear(const Tile& tile, Vec2 from) {
    // It dips before it rises.
    const Vec2 by{(from.x + tile.appear.x) / 2, (from.y + tile.appear.y) / 2 - std::abs(from.y - tile.appear.y)};
    tile.view->GetTransform().SetPosition(from);
    tile.view->GetTransform().SetLocalScale(.7f);
    tween->MoveBezierGlobal(tile.view, from, by, tile.appear, AppearDuration).SetEase(EaseType::CubeOut);
    tween->Scale(tile.view, .7f, 1, AppearDuration).SetEase(EaseType::BackOut);
    tween->Scale(tile.view->Need("Glow"), 0, 1, AppearDuration).SetEase(EaseType::CubeOut);
}

void RewardTileCollectEffect::Leave() {
    tween.Reset({this, &RewardTileCollectEffect::Clear});
    for (const Tile& tile : tiles) {
        tween->MoveGlobal(tile.view, tile.appear, tile.to, MoveDuration).SetEase(EaseType::SineIn);
        tween->Scale(tile.view->Need("Glow"), 0, MoveDuration).SetEase(EaseType::CubeIn);
        tween->Alpha(tile.view->Get<Engine::CanvasGroup>(), 1, 0, MoveDuration).SetEase(EaseType::CubeIn);
        tween->Scale(tile.view, 1, 1.4f, MoveDuration - MoveScaleDelay)
            .SetDelay(MoveScaleDelay)
            .SetEase(EaseType::SineInOut);
    }
}

}  // namespace Games
