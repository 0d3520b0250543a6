#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/bars/HorizontalFillBar.h"
#include "locations/effects/LocationSwitchEffect.h"
#include <array>
#include <optional>

namespace Games {

/// Between home and levels: a loading bar, and a picture that explains one of the bonuses.
class SwitchScreenGuide final : public LocationSwitchEffect {
public:
    static constexpr float FadeDuration = .35f, PollPeriod = .5f, FastFill = .55f, SlowFill = 120, SlowFillEnd = .98f;

    SwitchScreenGuide() : LocationSwitchEffect(LocationSwitchEffectType::Guide) {}
    void Appear(Location* next) override;
    void Disappear() override;
    void Clear() override;

private:
    void CreateSceneObject();
    void FillScreen();
    void ShowHelp();
    void Fade(float from, float to, Engine::Call<void()> then);
    void PollProgress();
    void FillFast();
    void FillSlowly();
    void OnFilled();

    Location* nextLocation = nullptr;
    Engine::Ref<Engine::SceneObject> sceneObject;
    std::array<Engine::Ref<Engine::SceneObject>, 4> helps;
    std::optional<HorizontalFillBar> bar;
    float progress = 0;
    bool disappearing = false;
    OwnTween tween, progressUpdater, helpTween;
};

}  // namespace Games
