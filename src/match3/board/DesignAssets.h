#pragma once
#include "engine/Fields.h"
#include <string_view>

namespace Games {

/// What was tuned by hand, by name: the members of the files in settings/board.
class DesignAssets {
public:
    static bool Has(std::string_view name) { return !Find(name).IsNull(); }
    static const Engine::Json& Find(std::string_view name);
    /// False when there is none of that name; the record then stays as it is.
    template <class T> static bool Read(std::string_view name, T& record) {
        const Engine::Json& json = Find(name);
        if (!json.IsObject()) return false;
        Engine::Fields::Read(json, record, name);
        return true;
    }
};

}  // namespace Games
