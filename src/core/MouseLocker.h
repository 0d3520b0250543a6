#pragma once
#include "engine/Call.h"
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// One holder of the input lock. While any holds it, no touch and no back key reaches anybody. Counts once however
/// often it locks.
class MouseLocker {
public:
    explicit MouseLocker(std::string_view name) : name(name) {}
    MouseLocker(const MouseLocker&) = delete;
    /// Lets go of the lock, with a line in the log: its owner should have.
    ~MouseLocker();

    void Lock();
    void Unlock();
    bool Locked() const { return locked; }
    const std::string& Name() const { return name; }
    void SetName(std::string_view to) { name = to; }

    /// What all lockers do when they take and release the lock.
    static void Init(Engine::Call<void()> lock, Engine::Call<void()> unlock);
    /// Who keeps the player waiting now.
    static std::vector<std::string> Holders();

private:
    std::string name;
    bool locked = false;
};

}  // namespace Games
