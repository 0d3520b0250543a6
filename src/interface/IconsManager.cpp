#include "interface/IconsManager.h"
#include <algorithm>

namespace Games {

void IconsManager::Add(IconController* icon) {
    if (std::ranges::find(icons, icon) != icons.end()) return;
    icons.push_back(icon);
    OnChange.CastToSubscribers();
}
void IconsManager::Remove(IconController* icon) {
    if (std::erase(icons, icon) == 0) return;
    OnRemove.CastToSubscribers(icon);
    OnChange.CastToSubscribers();
}

}  // namespace Games
