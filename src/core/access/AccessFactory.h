#pragma once
#include "core/access/Access.h"
#include "foundation/utils/Kinds.h"

namespace Games {

using AccessKinds = Kinds<AccessType, Access>;

class AccessFactory {
public:
    /// Throws for None and unknown numbers.
    static std::unique_ptr<Access> Create(AccessType type);
};

}  // namespace Games
