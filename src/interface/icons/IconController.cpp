/*
 * Enters each controller in the shared icons manager for its lifetime and lets it announce
 * changes.
 */
#include "interface/icons/IconController.h"
#include "core/Game.h"
#include "interface/IconsManager.h"

namespace Games {

IconController::IconController(std::string_view prefabName, IconOptions options)
    : PrefabName(prefabName), Options(options) {
    // The derived class isn't built yet here, so its Enabled can't be called during Add.
    if (Game::Icons) Game::Icons->Add(this);
}
IconController::~IconController() {
    if (Game::Icons) Game::Icons->Remove(this);
}
void IconController::Change() { Game::Icons->OnChange.CastToSubscribers(); }

}  // namespace Games
