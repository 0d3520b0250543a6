#pragma once

namespace Games {

class Field;

/// The token that keeps the board busy. Starting or stopping it twice counts once, so its owner may start it with each
/// of its animations and stop it wherever one ends. A delayed one waits for the board to be still; it doesn't make it
/// busy.
class FieldActivity {
public:
    void TryStart(Field* field, bool delayed = false);
    void TryStop(Field* field);
    bool Active() const { return active; }

private:
    bool active = false, delayed = false;
};

}  // namespace Games
