#include "tutorials/CharactersController.h"
#include "engine/Log.h"

namespace Games {

using Engine::Vec2;

// The bubble's corner is at the mouth.
static constexpr float BubbleOffsetX = .15f, MouthHeight = .38f;

void CharactersController::SetData(Engine::SceneObject* container,
    const std::vector<TutorialCharacterSettings>& characters, const std::vector<TutorialStepSettings>& steps) {
    Clear();
    Steps = steps;
    for (const TutorialCharacterSettings& settings : characters) {
        Character& added = Characters.emplace_back(settings);
        if (settings.Type == CharacterType::Unknown) continue;
        added.view = CharacterView::Create(settings.Type, container);
        added.view->LoadSprite(settings.Sprite);
        Place(added);
    }
}

void CharactersController::Clear() {
    Bubble.reset();
    Characters.clear();
    Steps.clear();
    CurrentStep = 0;
}

void CharactersController::Place(const Character& character) const {
    character.view->Reposition(
        {character.settings.X, character.settings.Y}, character.settings.Height, character.settings.IsFlipped);
}

void CharactersController::Reposition() {
    for (const Character& character : Characters)
        if (character.view) Place(character);
}

void CharactersController::NextStep() {
    if (!AreStepsCompleted()) CurrentStep++;
}

void CharactersController::ShowBubble(Engine::Call<void()> onComplete) {
    const int head = Steps.empty() ? 0 : Steps[CurrentStep].HeadId;
    CharacterView* view =
        head >= 0 && head < static_cast<int>(Characters.size()) ? Characters[head].view.get() : nullptr;
    const auto& own = view ? Characters[head].settings.Bubble : std::nullopt;
    if (!view || !view->GetObject() || (Steps.empty() && !own)) return onComplete();

    if (Characters[head].settings.Type == CharacterType::EmotionHead && !Steps.empty()) {
        view->SetEmotion(Steps[CurrentStep].Emotion);
        Place(Characters[head]);
    }
    Bubble = std::make_unique<BubblePresenter>(view->GetObject(), Steps.empty() ? *own : Steps[CurrentStep].Bubble);
    const Engine::Rect bounds = view->GetBounds();
    const float x =
        Bubble->Direction() == BubbleDirection::Right ? bounds.Right() - BubbleOffsetX : bounds.x + BubbleOffsetX;
    Bubble->SetPosition(
        view->GetObject()->GetTransform().InverseTransformPoint({x, bounds.y + bounds.height * MouthHeight}));
    Bubble->SetActive(true, std::move(onComplete));
}

void CharactersController::HideBubble(Engine::Call<void()> onComplete) {
    if (Bubble && Bubble->IsActive()) Bubble->SetActive(false, std::move(onComplete));
    else onComplete();
}

void CharactersController::FadeIn(float duration) {
    for (const Character& character : Characters)
        if (character.view) character.view->FadeIn(duration);
}

void CharactersController::FadeOut(float duration) {
    for (const Character& character : Characters)
        if (character.view) character.view->FadeOut(duration);
}

void CharactersController::AddTransparent(std::vector<ITransparent*>& to) const {
    for (const Character& character : Characters)
        if (character.view) to.push_back(character.view.get());
}

}  // namespace Games
