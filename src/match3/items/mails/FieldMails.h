#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The mail and its boxes.
class FieldMails : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void Close() {}
    void Clear() {}
};

}  // namespace Games
