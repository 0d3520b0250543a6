#pragma once
#include "core/access/Access.h"

namespace Games {

class AccessTrue : public Access {
public:
    bool TryInit(const Engine::Json&) override { return true; }
    bool IsEnabled() const override { return true; }
};

class AccessFalse : public Access {
public:
    bool TryInit(const Engine::Json&) override { return true; }
    bool IsEnabled() const override { return false; }
};

/// One faulty child makes the whole faulty.
class AccessAnd : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;
    std::span<const std::unique_ptr<Access>> GetChildren() const override { return children; }

private:
    std::vector<std::unique_ptr<Access>> children;
};

class AccessOr : public AccessAnd {
public:
    bool IsEnabled() const override;
};

class AccessNot : public AccessAnd {
public:
    bool IsEnabled() const override { return !AccessAnd::IsEnabled(); }
};

}  // namespace Games
