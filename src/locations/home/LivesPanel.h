/*
 * Keeps a heart, its count and a timer in step with the player's lives. The panel adds itself to
 * the showed ones when it appears and leaves them when it disappears or is destroyed.
 * CreateSceneObject fills the references, so it has to come before drawing and mouse listening.
 */
#pragma once
#include "engine/Canvas.h"
#include "interface/buttons/InteractiveObject.h"
#include "interface/effects/TmpCounterEffect.h"
#include "interface/panels/Panel.h"
#include "interface/panels/ShowedPanels.h"
#include "interface/timers/YarTimerView.h"

namespace Games {

/// A heart with the lives in it, and beside it the time to the next one.
class LivesPanel final : public Panel, public ShowedPanels<LivesPanel> {
public:
    static constexpr std::string_view TextFull = "LivesPanel_Full";
    explicit LivesPanel(std::string_view prefabName);
    ~LivesPanel() override;

    // Null until the icon has been found, so the caller has to check.
    Engine::SceneObject* GetRewardIconTarget() const { return icon ? &icon->GetObject() : nullptr; }
    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;
    void OnDisappearComplete() override;
    void CreateSceneObject() override;

private:
    void UpdateIconView(bool infinite);
    void UpdateCountView(bool fast);
    // With full as false nothing is redrawn for full lives unless the timer was still running.
    void UpdateTimerView(bool full);
    void OfferLives(bool on);
    void SetTimer(std::int64_t secondsLeft);
    void StopTimer();
    void OnTick() { UpdateTimerView(false); }
    void OnLivesChange();
    void OnClick();

    Engine::Ref<InteractiveObject> interactive;
    Engine::Ref<Engine::Text> tmpCount;
    Engine::Ref<Engine::SceneObject> plus;
    Engine::Ref<Engine::Image> icon;
    TmpCounterEffect counterEffect;
    YarTimerView timerView;
    // True exactly while OnTick is subscribed to the clock. Only SetTimer and StopTimer change it,
    // which keeps the two in step.
    bool updatingTimer = false;
};

}  // namespace Games
