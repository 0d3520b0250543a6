/*
 * Adds two access kinds that look up a tutorial by its id: one is open when Game::Tutorial says it
 * was showed, the other is its negation.
 */
#include "core/Game.h"
#include "core/access/AccessShapes.h"
#include "tutorials/TutorialsManager.h"

namespace Games {

using T = AccessType;

using AccessTutorialShowed = AccessFlagOf<AccessType::TutorialShowed, int>;
using AccessTutorialNotShowed = AccessNegated<AccessTutorialShowed>;
template <> bool AccessTutorialShowed::IsEnabled() const { return Game::Tutorial->IsShowed(Id); }

static const AccessKinds kinds{
    {T::TutorialShowed, New<AccessTutorialShowed>},
    {T::TutorialNotShowed, New<AccessTutorialNotShowed>},
};

}  // namespace Games
