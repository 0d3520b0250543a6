/*
 * Offers the free interface to a fixed list of presentations, over and over. Start listens to the
 * locks and sets a repeating tween going; a lock pauses it, and the release of the last one
 * resumes it. Each round begins at the top of the list and ends with the first that has started
 * something, so a later one gets its turn only when those before it have declined.
 */
#include "locations/home/InterfaceDistributor.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "interface/slides/InterfaceLocker.h"
#include "popups/AppRatingManager.h"
#include "popups/loot/LootManager.h"
#include "store/PurchasesManager.h"
#include "tutorials/TutorialsManager.h"

namespace Games {

// In their order. Each tells whether it has started something.
static constexpr bool (*presentations[])() = {
    [] { return Game::Loot->TryDrop(); },
    [] { return Game::YarEvents->Popups.TryShowRewardEffects(); },
    [] { return Game::Purchases->TryAcceptLostPurchases(); },
    [] { return Game::AppRating->TryOpenPopup(); },
    [] { return Game::Tutorial->TryStartOnMap(); },
    [] { return Game::YarEvents->Popups.TryOpenPopup(); },
};

void InterfaceDistributor::Start() {
    if (std::exchange(started, true)) return;
    InterfaceLocker::OnChangeListeners().Add(this, &InterfaceDistributor::OnLockersChange);
    // Resume doesn't look at the locks. If one is already held, the first Distribute sees it and
    // pauses.
    Resume();
}
void InterfaceDistributor::Stop() {
    if (!std::exchange(started, false)) return;
    InterfaceLocker::OnChangeListeners().Remove(this, &InterfaceDistributor::OnLockersChange);
    Pause();
}
void InterfaceDistributor::Pause() {
    paused = true;
    tween.Kill();
}
void InterfaceDistributor::Resume() {
    // A second Resume leaves the running tween alone instead of starting its wait again. The flag
    // begins as true, so the first one gets through.
    if (!std::exchange(paused, false)) return;
    tween.Reset();
    tween->DoEvery(DistributeDelay, {this, &InterfaceDistributor::Distribute});
}
void InterfaceDistributor::OnLockersChange() {
    if (InterfaceLocker::Empty()) Resume();
    else Pause();
}

void InterfaceDistributor::Distribute() {
    if (!InterfaceLocker::Empty()) return Pause();
    for (auto tryStart : presentations)
        if (tryStart()) return;
}

}  // namespace Games
