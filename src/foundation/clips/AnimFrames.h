#pragma once
#include "engine/Renderer.h"
#include "foundation/clips/Anim.h"
#include <string>
#include <vector>

namespace Games {

/// Pictures that are shown one after another on a sprite renderer. Set in templates.
class AnimFramesSprites : public Engine::Component {
public:
    float Fps = 30;
    std::vector<std::string> Sprites;
    Engine::Ref<Engine::SpriteRenderer> CurrentSprite;  // that of its own object when the template names none

    int GetSpritesCount() const { return int(Sprites.size()); }
    float GetDuration() const { return float(GetSpritesCount()) / Fps; }
    void UpdateCurrentSprite(int spriteNumber);
    void Describe(Engine::Fields& f) override;
};

/// Plays them.
class AnimFrames final : public Anim {
public:
    explicit AnimFrames(AnimFramesSprites* sprites) : sprites(sprites) {}
    Tic& Play(Engine::Call<void()> onComplete);

protected:
    void Redraw(float progress) override;

private:
    Engine::Ref<AnimFramesSprites> sprites;
};

}  // namespace Games
