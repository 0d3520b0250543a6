#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <set>

namespace Games {

/// Tutorials and which the player has seen.
class TutorialsManager {
public:
    Engine::Event<> OnChangeListeners;

    void Init() {}
    bool IsFading() const { return false; }
    bool IsShowed(int id) const { return showedIds.contains(id); }
    void SetShowed(int id);
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    std::set<int> showedIds;
};

}  // namespace Games
