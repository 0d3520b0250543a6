#pragma once

namespace Games {

class Field;

/// Base of the board's mechanics: each is made once with its board and cleared after every level.
class FieldPart {
public:
    explicit FieldPart(Games::Field* field) : Field(field) {}
    FieldPart(const FieldPart&) = delete;

    Games::Field* const Field;
};

}  // namespace Games
