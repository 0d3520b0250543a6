#include "foundation/clips/AnimFrames.h"
#include "engine/Fields.h"
#include "engine/SceneObject.h"

namespace Games {

void AnimFramesSprites::Describe(Engine::Fields& f) {
    f("Fps", Fps)("Sprites", Sprites)("CurrentSprite", CurrentSprite);
}

void AnimFramesSprites::UpdateCurrentSprite(int spriteNumber) {
    if (!CurrentSprite) CurrentSprite = GetObject().Get<Engine::SpriteRenderer>();
    if (CurrentSprite && !Sprites.empty())
        CurrentSprite->SetSprite(Sprites[std::clamp(spriteNumber, 0, GetSpritesCount() - 1)]);
}

Tic& AnimFrames::Play(Engine::Call<void()> onComplete) {
    return Start(0, 1, sprites ? sprites->GetDuration() : 0, std::move(onComplete));
}

void AnimFrames::Redraw(float progress) {
    if (!sprites) return;
    int count = sprites->GetSpritesCount();
    sprites->UpdateCurrentSprite(progress >= 1 ? count - 1 : int(float(count) * std::max(progress, 0.f)));
}

static Engine::Registered<AnimFramesSprites> registered("AnimFramesSprites");

}  // namespace Games
