#include "tutorials/CharactersController.h"
#include "engine/Log.h"

namespace Games {

using Engine::Vec2;

// The bubble's corner is at the mouth.
static constexpr float BubbleOffsetX = .15f, MouthHeight = .38f;

void CharactersController::SetData(Engine::SceneObject* container,
    const std::vector<TutorialCharacterSettings>& characters, const std::vector<TutorialStepSettings>& steps) {
    Clear();
    this->steps = steps;
    for (const TutorialCharacterSettings& settings : characters) {
        Character& added = this->characters.emplace_back(settings);
        if (settings.Type == CharacterType::Unknown) continue;
        added.view = CharacterView::Create(settings.Type, container);
        added.view->LoadSprite(settings.Sprite);
        Place(added);
    }
}

void CharactersController::Clear() {
    bubble.reset();
    characters.clear();
    steps.clear();
    currentStep = 0;
}

void CharactersController::Place(const Character& character) const {
    const TutorialCharacterSettings& settings = character.settings;
    // Pictures always have their own size, the others unless both lengths are given.
    const bool sized = settings.Type != CharacterType::Sprite && settings.Type != CharacterType::Country &&
        settings.Width != 0 && settings.Height != 0;
    character.view->Reposition({settings.X, settings.Y}, sized ? settings.Height : 0, settings.IsFlipped);
}

void CharactersController::Reposition() {
    for (const Character& character : characters)
        if (character.view) Place(character);
}

void CharactersController::NextStep() {
    if (!AreStepsCompleted()) currentStep++;
}

void CharactersController::ShowBubble(Engine::Call<void()> onComplete) {
    Engine::Log::Info("ShowBubble");
    const int head = steps.empty() ? 0 : steps[currentStep].HeadId;
    CharacterView* view = head >= 0 && head < int(characters.size()) ? characters[head].view.get() : nullptr;
    const auto& own = view ? characters[head].settings.Bubble : std::nullopt;
    if (!view || !view->GetObject() || (steps.empty() && !own)) return onComplete();

    if (characters[head].settings.Type == CharacterType::EmotionHead && !steps.empty()) {
        view->SetEmotion(steps[currentStep].Emotion);
        Place(characters[head]);
    }
    bubble = std::make_unique<BubblePresenter>(view->GetObject(), steps.empty() ? *own : steps[currentStep].Bubble);
    const Engine::Rect bounds = view->GetBounds();
    const float x =
        bubble->Direction() == BubbleDirection::Right ? bounds.Right() - BubbleOffsetX : bounds.x + BubbleOffsetX;
    bubble->SetPosition(
        view->GetObject()->GetTransform().InverseTransformPoint({x, bounds.y + bounds.height * MouthHeight}));
    bubble->SetActive(true, std::move(onComplete));
}

void CharactersController::HideBubble(Engine::Call<void()> onComplete) {
    if (bubble && bubble->IsActive()) bubble->SetActive(false, std::move(onComplete));
    else onComplete();
}

void CharactersController::FadeIn(float duration) {
    for (const Character& character : characters)
        if (character.view) character.view->FadeIn(duration);
}

void CharactersController::FadeOut(float duration) {
    for (const Character& character : characters)
        if (character.view) character.view->FadeOut(duration);
}

void CharactersController::AddTransparent(std::vector<ITransparent*>& to) const {
    for (const Character& character : characters)
        if (character.view) to.push_back(character.view.get());
}

}  // namespace Games
