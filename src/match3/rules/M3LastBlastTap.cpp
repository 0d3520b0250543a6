#include "match3/rules/M3LastBlastTap.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Templates.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void M3LastBlastTap::Show() {
    if (!BlackScreen) BlackScreen = BlackScreen::Create();
    BlackScreen->Show(0, 0);
    if (sceneObject) {
        sceneObject->SetActive(true);
        sceneObject->SetParent(Parent.Get());
    } else {
        sceneObject = Engine::Templates::Instantiate(PrefabName, Parent.Get());
        sceneObject->SetName(PrefabName);
        Text = sceneObject->Get<Engine::Text>();
    }
    if (Text) Text->SetText(Game::Texts->Get("LastBlast_TapToSkip"));
    OnShowListeners();
}

void M3LastBlastTap::Hide() {
    if (!sceneObject) return;
    if (BlackScreen) std::exchange(BlackScreen, nullptr)->Kill();
    sceneObject->SetActive(false);
}

}  // namespace Games
