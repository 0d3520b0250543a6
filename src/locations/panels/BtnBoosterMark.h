#pragma once
#include "engine/SceneObject.h"
#include "engine/Text.h"
#include <cstdint>

namespace Games {

/// The mark in the corner of a booster's button: one of free, selected, number, plus, endless, or none.
class BtnBoosterMark {
public:
    static constexpr std::string_view FreeTextId = "Booster_Free";

    /// Finds its parts under the button's child "Mark".
    explicit BtnBoosterMark(Engine::SceneObject* button);

    void ShowSceneObject(const Engine::Ref<Engine::SceneObject>& part);
    void ShowFree() { ShowSceneObject(free); }
    void ShowSelected() { ShowSceneObject(selected); }
    void ShowPlus() { ShowSceneObject(plus); }
    /// Of a booster that is neither free nor endless.
    void Show(bool isSelected, int count, bool usable);
    /// Grey like its button where these can't be used yet.
    void ShowCount(int count, bool usable);
    /// A padlock on the button itself.
    void SetLocked(bool on);
    void ShowInfin();
    void SetInfinTimer(std::int64_t seconds);
    void Hide();

private:
    Engine::Ref<Engine::SceneObject> free, selected, plus, infin, counter, lock;
    Engine::Ref<Engine::Text> infinText, counterText;
};

}  // namespace Games
