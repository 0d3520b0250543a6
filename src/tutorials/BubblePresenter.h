#pragma once
#include "engine/Renderer.h"
#include "engine/Text.h"
#include "foundation/tweens/OwnTween.h"
#include "tutorials/TutorialSettings.h"

namespace Games {

/// What a character says: a speech bubble as large as its text, that pops in and out at its corner.
class BubblePresenter {
public:
    static constexpr float ShowDuration = .35f, HideDuration = .25f;
    // Of the text, in world units.
    static constexpr float BubbleMaxWidth = 6.3f, BubbleMinWidth = 2, BubbleRatio = 4, LineSafeMargin = .05f;

    BubblePresenter(Engine::SceneObject* parent, const TutorialBubbleSettings& settings);
    BubblePresenter(const BubblePresenter&) = delete;
    ~BubblePresenter();

    /// Of the corner, under the parent.
    void SetPosition(Engine::Vec2 local);
    void SetActive(bool shown, Engine::Call<void()> onComplete);
    bool IsActive() const { return object && object->IsActive(); }
    BubbleDirection Direction() const { return bubbleData.Direction; }
    /// Width and height of the text's block: long lines are wrapped to a shape of four to one, or to the greatest
    /// width.
    static Engine::Vec2 CalcTextSize(const Engine::Text& text, float maxWidth);

private:
    void RenderText(const std::string& text);

    const TutorialBubbleSettings bubbleData;
    Engine::Ref<Engine::SceneObject> object;
    OwnTween tween;
    Engine::Call<void()> onHidden;
};

}  // namespace Games
