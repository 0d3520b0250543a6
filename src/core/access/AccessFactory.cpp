#include "core/access/AccessFactory.h"
#include "engine/Log.h"
#include <map>
#include <stdexcept>

namespace Games {

static std::map<AccessType, AccessFactory::Maker>& Makers() {
    static std::map<AccessType, AccessFactory::Maker> makers;  // kinds add themselves before main
    return makers;
}

AccessKinds::AccessKinds(std::initializer_list<Kind> kinds) {
    for (const Kind& kind : kinds) Makers()[kind.type] = kind.maker;
}

std::unique_ptr<Access> AccessFactory::Create(AccessType type) {
    auto found = Makers().find(type);
    if (found == Makers().end()) throw std::invalid_argument(Engine::Format("Unknown AccessType: {0}", type));
    return found->second();
}

}  // namespace Games
