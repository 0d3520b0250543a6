#include "locations/effects/SwitchScreenBlack.h"
#include "core/Game.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void SwitchScreenBlack::Appear(Location*) {
    BlackScreen = BlackScreen::Create();
    BlackScreen->Show(AppearDuration, 1, [this] { Complete(); });
    BlackScreen->SetParent(&Game::Interfaces->CanvasLoot()->GetObject());  // over the bars too
}
void SwitchScreenBlack::Disappear() {
    BlackScreen->Hide(DisappearDuration, [this] {
        std::exchange(BlackScreen, nullptr)->Kill();
        Complete();
    });
}

}  // namespace Games
