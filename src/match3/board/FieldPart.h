#pragma once

namespace Games {

class Field;

/// Base of the board's mechanics: each is made once with its board, enters itself there and is cleared after every
/// level.
class FieldPart {
public:
    explicit FieldPart(Field* field);
    FieldPart(const FieldPart&) = delete;
    virtual ~FieldPart() = default;

    /// The level is built; play begins.
    virtual void Prepare() {}
    /// The player has spent a move.
    virtual void OnStep() {}
    virtual void Clear() {}

    Games::Field* const Field;
};

}  // namespace Games
