/*
 * Keeps one waiting flag for the whole class, which Work lowers.
 */
#include "engine/Transform.h"

namespace Engine {

constinit bool LayoutQueue::waiting = false;

void LayoutQueue::Work() { waiting = false; }

}  // namespace Engine
