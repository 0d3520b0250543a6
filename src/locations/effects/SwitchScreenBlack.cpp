#include "locations/effects/SwitchScreenBlack.h"
#include "core/Game.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void SwitchScreenBlack::Appear(Location*) {
    blackScreen = BlackScreen::Create();
    blackScreen->Show(AppearDuration, 1, [this] { Complete(); });
    blackScreen->SetParent(&Game::Interfaces->CanvasLoot()->GetObject());  // over the bars too
}
void SwitchScreenBlack::Disappear() {
    blackScreen->Hide(DisappearDuration, [this] {
        std::exchange(blackScreen, nullptr)->Kill();
        Complete();
    });
}

}  // namespace Games
