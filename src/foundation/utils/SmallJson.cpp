#include "foundation/utils/SmallJson.h"
#include <charconv>
#include <cmath>

namespace Games {

namespace {

void WriteUnit(std::string& to, unsigned unit) {
    static constexpr char digits[] = "0123456789abcdef";
    to += "\\u";
    for (int shift = 12; shift >= 0; shift -= 4) to += digits[unit >> shift & 15];
}

/// Reads one character of UTF-8 and moves past it; a broken one gives U+FFFD and moves by one byte.
unsigned TakeCharacter(std::string_view text, std::size_t& at) {
    auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    unsigned first = byte(at);
    int more = first < 0x80 ? 0 : first >= 0xC2 && first < 0xE0 ? 1 : first >= 0xE0 && first < 0xF0 ? 2 : first >= 0xF0 && first < 0xF5 ? 3 : -1;
    unsigned code = more <= 0 ? first : first & (0x3F >> more);
    for (int i = 1; i <= more; i++) {
        if ((byte(at + i) & 0xC0) != 0x80) more = -1;
        else code = code << 6 | (byte(at + i) & 0x3F);
    }
    static constexpr unsigned least[] = {0, 0x80, 0x800, 0x10000};
    if (more < 0 || code < least[more] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) return at++, 0xFFFD;
    at += 1 + more;
    return code;
}

void WriteText(std::string& to, std::string_view text) {
    to += '"';
    for (std::size_t at = 0; at < text.size();) {
        unsigned c = TakeCharacter(text, at);
        switch (c) {
            case '"': to += "\\\""; break;
            case '\\': to += "\\\\"; break;
            case '\b': to += "\\b"; break;
            case '\f': to += "\\f"; break;
            case '\n': to += "\\n"; break;
            case '\r': to += "\\r"; break;
            case '\t': to += "\\t"; break;
            default:
                if (c >= 32 && c <= 126) {
                    to += static_cast<char>(c);
                } else if (c < 0x10000) {
                    WriteUnit(to, c);
                } else {
                    WriteUnit(to, 0xD800 + ((c - 0x10000) >> 10));
                    WriteUnit(to, 0xDC00 + ((c - 0x10000) & 0x3FF));
                }
        }
    }
    to += '"';
}

void WriteValue(std::string& to, const Engine::Json& value) {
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
        to.append(number, std::to_chars(number, std::end(number), value.Long()).ptr);
    } else if (value.IsNumber()) {
        double v = std::isfinite(value.Double()) ? value.Double() : 0;
        to.append(number, std::to_chars(number, std::end(number), v, std::chars_format::fixed, 2).ptr);
    } else {
        to += value.IsNull() ? "null" : value.Bool() ? "true" : "false";
    }
}

}  // namespace

std::string SmallJson::Write(const Engine::Json& value) {
    std::string text;
    WriteValue(text, value);
    return text;
}

}  // namespace Games
