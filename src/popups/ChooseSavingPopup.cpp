#include "popups/ChooseSavingPopup.h"
#include "core/state/GameState.h"

namespace Games {

void ChooseSavingPopup::Open(ChooseSavingData first, ChooseSavingData second)
{
    bool takesFirst = first.State->GetNumLevelsCompleted() >= second.State->GetNumLevelsCompleted();
    (takesFirst ? first : second).OnChoose();
}

}  // namespace Games
