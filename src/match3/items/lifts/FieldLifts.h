#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

struct FieldJson;

/// The lifts.
class FieldLifts : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Moving() const { return false; }
    void Read(const FieldJson& json) {}
    void Prepare() {}
    void TryDirtyNormal() {}
    void Move() {}
    void Clear() {}
};

}  // namespace Games
