#include "interface/blackscreen/BlackBottom.h"
#include "foundation/utils/Slab.h"

namespace Games {

static Slab<BlackBottom, 4> pool;

BlackBottom* BlackBottom::Create() { return pool.Take(); }

void BlackBottom::Kill() {
    Stop();
    pool.Give(this);
}

}  // namespace Games
