#pragma once
#include "foundation/utils/ListUtils.h"
#include "match3/board/FieldPart.h"

namespace Games {

/// Turns touches on the board into moves.
class FieldUserListener : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Start() {}
    void Stop() {}
    /// Touches count where the playable cells are.
    void UpdateArea();
    /// The same with width and height reduced by one: from centre to centre.
    IntRect GetCellsAreaForView() const;
    void Clear() {}

private:
    IntRect enabledArea;
};

}  // namespace Games
