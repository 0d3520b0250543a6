#include "foundation/utils/SmallJson.h"
#include "foundation/utils/Utf8.h"
#include <charconv>
#include <cmath>

namespace Games {

static void WriteUnit(std::string& to, char32_t unit) {
    static constexpr char digits[] = "0123456789abcdef";
    to += "\\u";
    for (int shift = 12; shift >= 0; shift -= 4) to += digits[unit >> shift & 15];
}

static void WriteText(std::string& to, std::string_view text) {
    to += '"';
    for (std::size_t at = 0; at < text.size();) {
        char32_t c = Utf8::Take(text, at);
        // True means that the character has been written already.
        if (Engine::Json::Escape(to, c)) continue;
        if (c <= 126) {
            to += char(c);
        } else if (c < 0x10000) {
            WriteUnit(to, c);
        } else {
            WriteUnit(to, 0xD800 + ((c - 0x10000) >> 10));
            WriteUnit(to, 0xDC00 + ((c - 0x10000) & 0x3FF));
        }
    }
    to += '"';
}

static void WriteValue(std::string& to, const Engine::Json& value) {
    // Enough for the longest double in fixed form: 309 digits, a sign, a point and two decimals.
    char number[400];
    if (value.IsObject()) {
        to += '{';
        for (bool first = true; auto& [name, member] : value.Entries()) {
            if (!std::exchange(first, false)) to += ',';
            WriteText(to, name);
            to += ':';
            WriteValue(to, member);
        }
        to += '}';
    } else if (value.IsArray()) {
        to += '[';
        for (bool first = true; auto& item : value.Items()) {
            if (!std::exchange(first, false)) to += ',';
            WriteValue(to, item);
        }
        to += ']';
    } else if (value.IsText()) {
        WriteText(to, value.Text());
    } else if (value.IsInt()) {
        // Asked before IsNumber, so that whole numbers get no decimals.
        to.append(number, std::to_chars(number, std::end(number), value.Long()).ptr);
    } else if (value.IsNumber()) {
        // JSON has no infinity or NaN; they become 0.00.
        double v = std::isfinite(value.Double()) ? value.Double() : 0;
        to.append(number, std::to_chars(number, std::end(number), v, std::chars_format::fixed, 2).ptr);
    } else {
        to += value.IsNull() ? "null" : value.Bool() ? "true" : "false";
    }
}

std::string SmallJson::Write(const Engine::Json& value) {
    std::string text;
    WriteValue(text, value);
    return text;
}

}  // namespace Games
