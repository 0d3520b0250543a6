#pragma once
#include "engine/Canvas.h"
#include "engine/Event.h"
#include "foundation/tweens/OwnTween.h"
#include "tutorials/ITransparent.h"
#include <vector>

namespace Games {

class YarButton;

/// The overlay's own parts: a shadow over the whole screen, the skip button, and four panels that keep touches from the
/// interface everywhere but in one rectangle.
class TutorialView {
public:
    Engine::Event<> OnSkipButtonClickListeners;

    TutorialView();
    TutorialView(const TutorialView&) = delete;
    ~TutorialView();

    Engine::SceneObject* Container() const { return object.Get(); }
    void SetActive(bool on);
    /// What fades with the shadow from now on.
    void SetGroup(std::vector<ITransparent*> children);
    void FadeIn(bool showSkipButton, float duration);
    void FadeOut(float duration);
    /// Ends a fade where it is; nothing shows any more.
    void HideFast();
    /// After the screen has changed.
    void Fit();
    bool IsOverSkipButton(Engine::Vec2 canvasPoint) const;

    /// Touches pass only inside that rectangle of the canvas; nowhere when it is empty.
    void SetOpening(const Engine::Rect& opening);

private:
    void ChangeAlpha(float alpha);
    void MoveSkipButton(bool show, float duration);
    void OnSkipClick() { OnSkipButtonClickListeners(); }

    struct Fading {
        ITransparent* child;
        float alpha;  // when it is fully there
    };
    std::vector<Fading> group;
    Engine::Ref<Engine::SceneObject> object;
    Engine::Ref<Engine::SpriteRenderer> shadow;
    Engine::RectTransform* panels[4] = {};
    Engine::RectTransform* skipPanel = nullptr;
    float shadowAlpha = 1;
    bool skipVisible = false;
    OwnTween tween;
};

}  // namespace Games
