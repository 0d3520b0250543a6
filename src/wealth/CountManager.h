#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <algorithm>
#include <limits>

namespace Games {

/// A balance of the player's that is saved and watched. What was credited but still flies to its panel is hidden:
/// it counts, but isn't shown yet.
class CountManager {
public:
    /// After every change of the balance or its hidden part.
    Engine::Event<> OnChangeListeners;

    virtual ~CountManager() = default;

    static constexpr int Max = std::numeric_limits<int>::max();
    /// What more would come than a balance can hold is lost.
    static int Sum(int balance, int amount) { return amount > Max - balance ? Max : balance + amount; }

    int Count() const { return count; }
    int CountVisible() const { return std::max(0, count - hidden); }
    int GetCountHidden() const { return hidden; }

    virtual void Clear() { count = 0; }
    virtual void ReadStates(const Engine::Json& data);
    virtual Engine::Json GetStates() const;
    /// Throws for a negative balance.
    virtual void SetCount(int value);
    void Add(int amount) { SetCount(Sum(count, amount)); }
    /// Test first whether there is enough.
    void Spend(int amount) { SetCount(count - amount); }

    void SetHidden(int amount);
    void AddHidden(int amount) { SetHidden(hidden + amount); }
    void RemoveHidden() { SetHidden(0); }
    void RemoveHidden(int amount) { SetHidden(hidden - amount); }
    /// An error of a panel's must not stop a purchase between its price and what it gives.
    void OnChange();

protected:
    int count = 0, hidden = 0;
};

}  // namespace Games
