#include "tutorials/BubblePresenter.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "interface/MobileAdaptationScreen.h"

namespace Games {

using Engine::Vec2;

namespace {

// Of the picture around the text, in world units; the corner's tip is the bubble's own place.
constexpr float Left = .72f, Right = .46f, Top = .32f, Bottom = .46f;
constexpr Vec2 Tip{.05f, .41f};

}  // namespace

BubblePresenter::BubblePresenter(Engine::SceneObject* parent, const TutorialBubbleSettings& settings)
    : bubbleData(settings) {
    object =
        Res::Prefabs->Instantiate(settings.Direction == BubbleDirection::Right ? "BubbleRight" : "BubbleLeft", parent);
    if (!object) return;
    // However large the one who speaks is, letters are as large as everywhere.
    object->Need("SpeechCorner")
        ->GetTransform()
        .SetLocalScale(MobileAdaptationScreen::RelativeScale() / parent->GetTransform().GetWorldScale().x);
    const std::string& text = Game::Texts->Get(settings.Text);
    Engine::Log::Info("SetText");
    Engine::Log::Info("{0}", settings.Text);
    Engine::Log::Info("{0}", text);
    RenderText(text);
    object->SetActive(false);
}

BubblePresenter::~BubblePresenter() {
    if (object) object->Destroy();
}

void BubblePresenter::SetPosition(Vec2 local) {
    if (object) object->GetTransform().SetLocalPosition(local);
}

Vec2 BubblePresenter::CalcTextSize(const Engine::Text& text, float maxWidth) {
    const float widest = std::abs(maxWidth) > .0001f ? maxWidth : BubbleMaxWidth;
    Vec2 size = text.GetPreferredSize() / 100;
    if (size.x / size.y > BubbleRatio && text.GetText().find('\n') == std::string::npos) {
        float width = std::min(widest, std::sqrt(size.x * size.y * BubbleRatio));
        size = text.GetPreferredSize(width * 100) / 100;
        // As narrow as the lines allow: no single word is left for the last one.
        for (Vec2 next; width > BubbleMinWidth; size = next) {
            next = text.GetPreferredSize((width -= .1f) * 100) / 100;
            if (next.y > size.y + .01f || next.x > width + .01f) break;
        }
    }
    return {std::max(BubbleMinWidth, size.x + LineSafeMargin), size.y};
}

void BubblePresenter::RenderText(const std::string& content) {
    auto* text = object->Need<Engine::Text>("Text");
    auto* body = object->Need<Engine::SpriteRenderer>("Body");
    text->SetText(content);
    const Vec2 size = CalcTextSize(*text, bubbleData.MaxWidth), whole = size + Vec2(Left + Right, Top + Bottom);
    text->GetObject().GetRect()->SetSize(size * 100);
    body->SetSize(whole);
    const float side = bubbleData.Direction == BubbleDirection::Right ? 1 : -1;
    body->GetTransform().SetLocalPosition(Vec2(side * (whole.x / 2 - Tip.x), whole.y / 2 - Tip.y));
    text->GetTransform().SetLocalPosition(Vec2(side * (Left + size.x / 2 - Tip.x), Bottom + size.y / 2 - Tip.y));
}

void BubblePresenter::SetActive(bool shown, Engine::Call<void()> onComplete) {
    if (!object) return onComplete();
    if (shown) {
        object->GetTransform().SetLocalScale(0);
        object->SetActive(true);
        tween.Reset(std::move(onComplete));
        tween->Scale(object.Get(), 0, 1, ShowDuration).SetEase(EaseType::BackOut);
    } else {
        onHidden = std::move(onComplete);
        tween.Reset([this] {
            object->SetActive(false);
            if (auto done = std::move(onHidden)) done();
        });
        tween->Scale(object.Get(), 1, 0, HideDuration).SetEase(EaseType::BackIn);
    }
}

}  // namespace Games
