#include "core/access/Access.h"
#include "core/access/AccessFactory.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"

namespace Games {

std::unique_ptr<Access> Access::TryCreate(const Engine::Json& json, AccessType otherwise) {
    if (std::string name = Read(json, "Type"); !name.empty()) {
        auto type = EnumUtils::TryParseAnyCase<AccessType>(name);
        if (!type) {
            Engine::Log::Error("Unknown AccessType: {0}", name);
        } else {
            auto access = AccessFactory::Create(*type);
            if (access->TryInit(json)) return access;
        }
    }
    return otherwise == AccessType::None ? nullptr : AccessFactory::Create(otherwise);
}

std::string Access::Read(const Engine::Json& json, std::string_view name) {
    const Engine::Json& value = json[name];
    return value.IsNumber() ? value.Dump() : value.Text();
}

}  // namespace Games
