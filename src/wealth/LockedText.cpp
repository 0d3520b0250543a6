#include "wealth/LockedText.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "wealth/AccessWealth.h"

namespace Games {

std::string LockedText(std::string_view textId, const Access* access) {
    std::string text = Game::Texts->Get(textId);
    auto* levels = access ? access->FindFirst<AccessLevelsCompleted>() : nullptr;
    if (levels) TextsManager::Replace(text, "[level]", std::to_string(levels->Min + 1));
    return text;
}

}  // namespace Games
