/*
 * Tells type and name of a resource from its path, and supplies a hash and a clock. Type and name
 * are read after the version query is cut off, so a dot in the version can't pass for the one
 * before the ending.
 */
#include "foundation/resources/ResUtils.h"
#include "engine/Ascii.h"
#include "engine/Time.h"
#include "foundation/resources/Res.h"
#include <algorithm>

namespace Games {

// Without a version, find gives npos and the whole url stays. The result is a view into the
// caller's text and lives no longer than it.
std::string_view ResUtils::RemoveVersion(std::string_view url) { return url.substr(0, url.find("?version=")); }

ResFileType ResUtils::ChooseResFileType(std::string_view path) {
    path = RemoveVersion(path);
    auto dot = path.rfind('.');
    if (dot == path.npos) return ResFileType::Bundle;
    std::string ending = Engine::ToLower(std::string(path.substr(dot + 1)));
    if (ending == "png" || ending == "jpg") return ResFileType::Texture;
    if (ending == "json" || ending == "csv" || ending == "xml") return ResFileType::Text;
    return ResFileType::Unknown;
}

std::string ResUtils::GetFileName(std::string_view path) {
    path = RemoveVersion(path);
    path = path.substr(0, path.rfind('.'));
    // "ui/icon.png?version=3" gives "icon". Without a folder npos + 1 is 0, which keeps the whole
    // name.
    return std::string(path.substr(path.find_last_of("/\\") + 1));
}

bool ResUtils::IsWebUrl(std::string_view url) { return Engine::ToLower(std::string(url.substr(0, 4))) == "http"; }

std::int32_t ResUtils::Hash(std::string_view id) {
    std::uint32_t h[] = {5381, 5381};
    // Even and odd positions feed separate halves, and a zero character ends the id early. The
    // arithmetic is unsigned so that overflow wraps.
    for (std::size_t i = 0; i < id.size() && id[i]; i++) h[i % 2] = (h[i % 2] * 33) ^ std::uint8_t(id[i]);
    return std::int32_t(h[0] + h[1] * 1566083941u);
}

std::int64_t ResUtils::Now() {
    auto& clock = Res::Settings->Clock;
    return clock ? clock() : Engine::Time::Utc();
}

}  // namespace Games
