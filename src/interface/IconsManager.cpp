#include "interface/IconsManager.h"
#include <algorithm>

namespace Games {

void IconsManager::Add(IconController* icon) {
    if (std::ranges::find(icons, icon) != icons.end()) return;
    icons.push_back(icon);
    OnChange();
}
void IconsManager::Remove(IconController* icon) {
    if (std::erase(icons, icon) == 0) return;
    OnRemove(icon);
    OnChange();
}

}  // namespace Games
