#include "foundation/utils/QueryUtils.h"

namespace Games {

std::string QueryUtils::Escape(std::string_view text) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (unsigned char c : text) {
        bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '.' || c == '_' || c == '~';
        if (plain) escaped += static_cast<char>(c);
        else (escaped += '%') += {digits[c >> 4], digits[c & 15]};
    }
    return escaped;
}

std::string QueryUtils::MakeQueryString(const Engine::Json& values) {
    std::string query;
    for (auto& [key, value] : values.Entries()) {
        if (!query.empty()) query += '&';
        query += Escape(key) + '=' + Escape(value.IsText() ? value.Text() : value.IsNull() ? "" : value.Dump());
    }
    return query;
}

}  // namespace Games
