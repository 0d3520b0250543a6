#include "events/YarEventSharedId.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/Numbers.h"

namespace Games {

YarEventSharedId YarEventSharedId::Parse(std::string_view text)
{
    try {
        auto dot = text.find('.');
        if (dot == std::string_view::npos) throw std::invalid_argument("No event: \"" + std::string(text) + "\"");
        auto type = EnumUtils::ToEnum<YarEventType>(text.substr(0, dot));
        return {std::int64_t(Numbers::Parse<int>(text.substr(dot + 1))) << 32 | static_cast<int>(type)};
    } catch (const std::exception& e) {
        Engine::Log::Error("{0}", e.what());
        return {};
    }
}

}  // namespace Games
