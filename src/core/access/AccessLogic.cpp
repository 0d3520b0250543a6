#include "core/access/AccessLogic.h"
#include "core/access/AccessFactory.h"
#include "engine/Log.h"
#include <algorithm>

namespace Games {

bool AccessAnd::TryInit(const Engine::Json& json) {
    if (json["Children"].Size() == 0) {
        Engine::Log::Error("Access And has NO children!");
        return false;
    }
    for (const Engine::Json& childJson : json["Children"].Items()) {
        auto child = TryCreate(childJson);
        if (!child) {
            Engine::Log::Error("Access And has NOT VALID child!");
            return false;
        }
        children.push_back(std::move(child));
    }
    return true;
}

bool AccessAnd::IsEnabled() const {
    return std::ranges::all_of(children, [](const auto& child) { return child->IsEnabled(); });
}

bool AccessOr::IsEnabled() const {
    auto all = GetChildren();
    return std::ranges::any_of(all, [](const auto& child) { return child->IsEnabled(); });
}

using T = AccessType;
static const AccessKinds kinds{
    {T::True, New<AccessTrue>},
    {T::False, New<AccessFalse>},
    {T::And, New<AccessAnd>},
    {T::Or, New<AccessOr>},
    {T::Not, New<AccessNot>},
};

}  // namespace Games
