#include "events/x2/YarEventsManagerX2.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"

namespace Games {

std::vector<std::string> YarEventsManagerX2::GetMultiplyItemsIcons() const {
    std::vector<std::string> icons;
    Game::YarEvents->Storage.Each([&icons](YarEvent& event) {
        if (std::string icon = event.GetMultiplyItemIcon(); !icon.empty()) icons.push_back(std::move(icon));
    });
    return icons;
}

}  // namespace Games
