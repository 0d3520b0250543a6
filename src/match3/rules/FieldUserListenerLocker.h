#pragma once
#include "match3/board/Field.h"
#include "match3/rules/FieldUserListener.h"

namespace Games {

/// A token that keeps the player's touches from the board. Starting or stopping it twice counts once.
class FieldUserListenerLocker {
public:
    void TryStart(Field* field) {
        if (!std::exchange(active, true)) field->UserListener->Lock();
    }
    void TryStop(Field* field) {
        if (std::exchange(active, false)) field->UserListener->Unlock();
    }
    bool Active() const { return active; }

private:
    bool active = false;
};

}  // namespace Games
