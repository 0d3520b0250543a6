#include "events/YarEventSharedId.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/Numbers.h"

namespace Games {

YarEventSharedId YarEventSharedId::Parse(std::string_view text) {
    auto dot = text.find('.');
    try {
        if (dot != text.npos)
            return {EnumUtils::ToEnum<YarEventType>(text.substr(0, dot)), Numbers::Parse<int>(text.substr(dot + 1))};
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
    }
    Engine::Log::Error("Can't parse YarEventSharedId from {0}", text);
    return {};
}

std::string YarEventSharedId::ToString() const { return Engine::EnumName(Type()) + "." + std::to_string(EventId()); }
std::string YarEventSharedId::To2IntString() const {
    return std::to_string(int(Type())) + "." + std::to_string(EventId());
}

}  // namespace Games
