#include "engine/Static.h"

namespace Engine {

constinit StaticBase* StaticBase::newest = nullptr;

void StaticBase::Register(void (*clearing)(StaticBase*)) {
    clear = clearing;
    older = newest;
    newest = this;
}

void StaticBase::ClearAll() {
    // Clearing one may bring another to life again; the loop takes that one next.
    while (auto* s = newest) {
        newest = s->older;
        s->clear(s);
    }
}

}  // namespace Engine
