#pragma once
#include "core/MouseLocker.h"
#include "engine/Async.h"
#include "foundation/tweens/OwnTween.h"
#include "tutorials/AreaPresenter.h"
#include "tutorials/CharactersController.h"
#include "tutorials/TutorialView.h"

namespace Games {

/// Shows one tutorial: its lit areas, its characters and what they say.
class TutorialPresenter {
public:
    static constexpr float ShowDuration = .3f, HideDuration = .2f;

    TutorialPresenter();
    TutorialPresenter(const TutorialPresenter&) = delete;
    ~TutorialPresenter();

    void SetSettings(const TutorialSettings& settings);
    const TutorialSettings* GetSettings() const { return settings; }
    /// Drops what it shows.
    void Reset();
    /// Ends once the first bubble stands.
    Engine::Async<> Show();
    /// A blast that the player has set off wants light at once.
    Engine::Async<> Hide(bool blasts = false);
    /// Its areas go along with what they stand at.
    void Follow();
    bool HasLostTarget() const;
    /// At once and wherever it is.
    void HideFast();

    /// The next bubble, if there is one.
    void OnActiveAreaClick();
    /// In screen pixels.
    bool IsPointInActiveAreas(Engine::Vec2 point) const;
    bool IsCellInActiveArea(int col, int row) const;
    /// What is said can't be read yet, or not any more.
    bool IsBubbleScaling() const { return bubbleScaling; }
    bool AreStepsCompleted() const { return characters.AreStepsCompleted(); }
    bool IsFading() const { return fading; }
    Engine::Event<>& OnSkipButtonClickListeners() { return view.OnSkipButtonClickListeners; }

private:
    Engine::Async<> NextFrameOfHiding();
    void UpdateBlocks();
    void OnFaded() { fading = false; }
    void OnBubbleScaled() { bubbleScaling = false; }
    void OnBubbleHidden();

    TutorialView view;
    const TutorialSettings* settings = nullptr;
    std::vector<std::unique_ptr<AreaPresenter>> areas;
    CharactersController characters;
    MouseLocker mouse{"TutorialPresenter"};
    OwnTween tween;
    Engine::Rect seen;  // by the camera, when the shade was fitted
    bool fading = false, bubbleScaling = false;
};

}  // namespace Games
