#include "match3/board/FieldCellsBorders.h"

namespace Games {

void FieldCellsBorders::Construct() {}
void FieldCellsBorders::Clear() {}
void FieldCellsBorders::SetBordersVisability(bool) {}

}  // namespace Games
