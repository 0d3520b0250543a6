#pragma once
#include "engine/Static.h"
#include <vector>

namespace Games {

/// Panels of one kind that are on screen, the first to appear first: loot flies to it.
template <class T> class ShowedPanels {
public:
    static T* AnyShowed() { return panels->empty() ? nullptr : panels->front(); }

protected:
    static void AddShowed(T* panel) {
        RemoveShowed(panel);
        panels->push_back(panel);
    }
    static void RemoveShowed(T* panel) { std::erase(*panels, panel); }

private:
    static inline Engine::Static<std::vector<T*>> panels;
};

}  // namespace Games
