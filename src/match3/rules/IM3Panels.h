/*
 * Abstract interfaces through which rules drive the panels of goals, boosters and options and hear
 * their events, without knowing the concrete widgets.
 */
#pragma once
#include "engine/Event.h"
#include "wealth/BoosterId.h"
#include <vector>

namespace Games {

class Task;

/// What the board's rules know of the level's panels.
class IM3TasksPanel {
public:
    virtual void SetTasks(const std::vector<Task*>& tasks) = 0;
    virtual void RedrawTasks() = 0;

protected:
    // Protected and not virtual, so a panel can't be deleted through this interface.
    ~IM3TasksPanel() = default;
};

class IM3BoostersPanel {
public:
    Engine::Event<BoosterId> OnBoosterSelectListeners;
    virtual void SetSelectedBooster(BoosterId id) = 0;

protected:
    ~IM3BoostersPanel() = default;
};

class IM3OptionsPanel {
public:
    Engine::Event<> OnExitClickListeners, OnChangeOpenedListeners;
    virtual bool Opened() const = 0;
    virtual void Close() = 0;

protected:
    ~IM3OptionsPanel() = default;
};

}  // namespace Games
