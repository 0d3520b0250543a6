#pragma once

namespace Games {

class Field;

/// A token that keeps the whole board from falling. Starting or stopping it twice counts once.
class FallingLockerAll {
public:
    void TryStart(Field* field);
    void TryStop(Field* field);
    bool Active() const { return active; }

private:
    bool active = false;
};

}  // namespace Games
