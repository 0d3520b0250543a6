#pragma once
#include "match3/board/FieldPart.h"
#include <vector>

namespace Games {

class SpriteView;

/// The frame around the playable cells, and around the holes between them.
class FieldCellsBorders : public FieldPart {
public:
    using FieldPart::FieldPart;
    void Construct();
    void Clear();
    void SetBordersVisability(bool visible);

private:
    std::vector<SpriteView*> borders;
};

}  // namespace Games
