#pragma once
#include "engine/Canvas.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/GrayscaleSetter.h"
#include <string_view>
#include <vector>

namespace Games {

/// A button gives way and glows while it is pressed, and is grey while it is disabled.
class YarButtonEffect {
public:
    static constexpr float DurationIn = .05f, DurationOut = .15f, RefusalDuration = .4f;

    static YarButtonEffect* Create();
    void Init(Engine::Image* image, float scale, float glow);
    void Kill();

    void SetMaterial(std::string_view id);
    void SetScale(float to);
    void SetGlowing(float to);
    void SetGrayscale(float to);
    void UpdateMaterial();
    void GoIn();
    void GoOut();
    /// The picture shakes its head.
    void Refuse();

private:
    void Turn(float angle);
    void Go(float scale, float glow, float duration);

    Engine::Ref<Engine::Image> image;
    OwnTween tween, refusal;
    float scale = 1, glowing = 0, scaleIn = 1, glowIn = 0, grayscale = 0;
    struct Setter {
        Engine::Ref<GrayscaleSetter> setter;
        Engine::Ref<Engine::Renderer> graphic;
    };
    std::vector<Setter> setters;
};

}  // namespace Games
