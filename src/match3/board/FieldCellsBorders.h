#pragma once
#include "match3/board/FieldPart.h"
#include "match3/board/Tiles.h"
#include <optional>
#include <vector>

namespace Games {

class SpriteView;

/// The frame around the playable cells and around the holes between them: a piece at each corner point where they meet.
class FieldCellsBorders : public FieldPart {
public:
    using FieldPart::FieldPart;
    void Construct();
    void Clear() override;
    void SetBordersVisability(bool visible);
    int Count() const { return int(borders.size()); }

private:
    std::optional<Tiles> tiles;
    std::vector<SpriteView*> borders;
};

}  // namespace Games
