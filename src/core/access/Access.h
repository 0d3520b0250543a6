#pragma once
#include "core/access/AccessType.h"
#include "engine/Json.h"
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Games {

/// A condition of a settings file: {"Type": "And", "Children": [{"Type": "LevelsCompleted", "Min": "10"}, …]}. It is
/// read once and asks the running game each time. Whoever may lack a condition allows without it: `!access ||
/// access->IsEnabled()`.
class Access {
public:
    /// None, or a fresh condition of the other kind, when there is nothing or something faulty in it.
    static std::unique_ptr<Access> TryCreate(const Engine::Json& json, AccessType otherwise = AccessType::None);

    virtual ~Access() = default;
    /// False when the parameters can't be used.
    virtual bool TryInit(const Engine::Json& json) = 0;
    virtual bool IsEnabled() const = 0;

    /// All conditions of that class in the tree, parents first; the operators between them don't matter.
    template <class T> std::vector<const T*> Find() const {
        std::vector<const T*> found;
        Collect(found);
        return found;
    }
    template <class T> const T* FindFirst() const {
        if (auto* self = dynamic_cast<const T*>(this)) return self;
        for (const auto& child : GetChildren())
            if (const T* found = child->FindFirst<T>()) return found;
        return nullptr;
    }
    virtual std::span<const std::unique_ptr<Access>> GetChildren() const { return {}; }

protected:
    /// A parameter; numbers may stand without quotes too.
    static std::string Read(const Engine::Json& json, std::string_view name);

private:
    template <class T> void Collect(std::vector<const T*>& found) const {
        if (auto* self = dynamic_cast<const T*>(this)) found.push_back(self);
        for (const auto& child : GetChildren()) child->Collect(found);
    }
};

}  // namespace Games
