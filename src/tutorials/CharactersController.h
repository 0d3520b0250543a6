#pragma once
#include "tutorials/BubblePresenter.h"
#include "tutorials/CharacterView.h"
#include <memory>
#include <vector>

namespace Games {

/// The characters of a tutorial, who speak one after another.
class CharactersController {
public:
    CharactersController() = default;
    CharactersController(const CharactersController&) = delete;

    void SetData(Engine::SceneObject* container, const std::vector<TutorialCharacterSettings>& characters,
        const std::vector<TutorialStepSettings>& steps);
    void Clear();
    /// Puts them where they belong on the present screen.
    void Reposition();

    /// The last one has spoken, or there was nothing to say.
    bool AreStepsCompleted() const { return steps.empty() || currentStep >= int(steps.size()) - 1; }
    void NextStep();
    /// The actions always come, at once when there is nothing to show or hide.
    void ShowBubble(Engine::Call<void()> onComplete);
    void HideBubble(Engine::Call<void()> onComplete);
    void FadeIn(float duration);
    void FadeOut(float duration);
    void AddTransparent(std::vector<ITransparent*>& to) const;

private:
    struct Character {
        TutorialCharacterSettings settings;
        std::unique_ptr<CharacterView> view;
    };
    void Place(const Character& character) const;

    std::vector<Character> characters;
    std::vector<TutorialStepSettings> steps;
    int currentStep = 0;
    std::unique_ptr<BubblePresenter> bubble;  // of whoever speaks
};

}  // namespace Games
