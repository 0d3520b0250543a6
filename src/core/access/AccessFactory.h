#pragma once
#include "core/access/Access.h"
#include <initializer_list>

namespace Games {

class AccessFactory {
public:
    using Maker = std::unique_ptr<Access> (*)();
    /// Throws for None and unknown numbers.
    static std::unique_ptr<Access> Create(AccessType type);
};

template <class T> std::unique_ptr<Access> NewAccess() { return std::make_unique<T>(); }

/// Who owns what a condition measures declares it in a source file of its own:
///     static const AccessKinds kinds{{AccessType::CoinsBalance, NewAccess<AccessCoinsBalance>}, …};
struct AccessKinds {
    struct Kind {
        AccessType type;
        AccessFactory::Maker maker;
    };
    AccessKinds(std::initializer_list<Kind> kinds);
};

}  // namespace Games
