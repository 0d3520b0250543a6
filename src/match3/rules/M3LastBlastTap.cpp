/*
 * Shows a black screen with a prompt to skip. The prompt is instantiated once and then switched on
 * and off, while the black screen is killed by Hide and created again by the next Show.
 */
#include "match3/rules/M3LastBlastTap.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Templates.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void M3LastBlastTap::Show() {
    if (!blackScreen) blackScreen = BlackScreen::Create();
    blackScreen->Show(0, 0);
    if (sceneObject) {
        sceneObject->SetActive(true);
        // SetParent only remembers the parent, so a prompt that is used again has to be moved
        // here.
        sceneObject->SetParent(parent.Get());
    } else {
        sceneObject = Engine::Templates::Instantiate(PrefabName, parent.Get());
        sceneObject->SetName(PrefabName);
        text = sceneObject->Get<Engine::Text>();
    }
    if (text) {
        text->SetText(Game::Texts->Get("LastBlast_TapToSkip"));
        tween.Reset();
        tween->Alpha(text, 0, 1, .15f);  // while the panels leave
    }
    OnShowListeners();
}

void M3LastBlastTap::Hide() {
    if (!sceneObject) return;
    if (blackScreen) std::exchange(blackScreen, nullptr)->Kill();
    tween.Kill();
    sceneObject->SetActive(false);
}

}  // namespace Games
