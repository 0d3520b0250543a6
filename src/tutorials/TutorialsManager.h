#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <set>
#include <string_view>

namespace Games {

/// Tutorials and which the player has seen.
class TutorialsManager {
public:
    Engine::Event<> OnChangeListeners;

    void Init() {}
    /// One runs and leads the player.
    bool IsActive() const { return false; }
    /// May start one of that level.
    void OnLevelStart(int number, std::string_view name) {}
    bool IsFading() const { return false; }
    bool IsShowed(int id) const { return showedIds.contains(id); }
    void SetShowed(int id);
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    std::set<int> showedIds;
};

}  // namespace Games
