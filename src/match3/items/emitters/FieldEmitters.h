#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

struct FieldJson;

/// The emitters' rules.
class FieldEmitters : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Read(const FieldJson& json) {}
    void Prepare() {}
    void OnStep() {}
    void TryShoot() {}
    void Clear() {}
};

}  // namespace Games
