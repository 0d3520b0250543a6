#include "interface/effects/LoadingIconSprite.h"
#include "foundation/utils/Slab.h"

namespace Games {

namespace {

Slab<LoadingIconSprite, 4> pool;

}  // namespace

LoadingIconSprite* LoadingIcon::CreateSprite() { return pool.Take(); }

void LoadingIconSprite::CreateSceneObject() {
    auto* sprite = sceneObject->Need<Engine::SpriteRenderer>();
    sprite->SetSprite(Texture);
    picture = sprite;
}
void LoadingIconSprite::ApplySize(float size) {
    picture->SetLayer(layer);
    picture->SetOrder(order);
    const Engine::Sprite* sprite = Engine::Sprites::Find(Texture);
    const float scale = sprite ? size / sprite->size.x : 1;
    sceneObject->GetTransform().SetLocalScale({scale, scale, 1});
}
void LoadingIconSprite::GiveBack() {
    layer = Engine::SortingLayer::Default;
    order = 0;
    pool.Give(this);
}

}  // namespace Games
