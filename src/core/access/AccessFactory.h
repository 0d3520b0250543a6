#pragma once
#include "core/access/Access.h"

namespace Games {

class AccessFactory {
public:
    /// Throws for None and unknown numbers.
    static std::unique_ptr<Access> Create(AccessType type);
};

}  // namespace Games
