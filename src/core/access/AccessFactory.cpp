#include "core/access/AccessFactory.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

std::unique_ptr<Access> AccessFactory::Create(AccessType type) {
    auto access = AccessKinds::Create(type);
    if (!access) throw std::invalid_argument(Engine::Format("Unknown AccessType: {0}", type));
    return access;
}

}  // namespace Games
