/*
 * Decodes and encodes UTF-8 one character at a time. Repair joins the two: what Take can't read
 * comes back from Add as the bytes of U+FFFD.
 */
#include "foundation/utils/Utf8.h"

namespace Games {

namespace {
constexpr char32_t Broken = 0xFFFD;
}

// The caller must make sure that `at` lies inside the text. E2 82 AC gives 2, then 0x82, then
// 0x20AC.
char32_t Utf8::Take(std::string_view text, std::size_t& at) {
    unsigned first = std::uint8_t(text[at]);
    if (first < 0x80) return at++, first;
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    static constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    // C0 and C1 could only begin overlong forms, and bytes above F4 only characters past U+10FFFF.
    // A character cut off by the end of the text is broken too.
    if (first < 0xC2 || first > 0xF4 || at + more >= text.size()) return at++, Broken;
    char32_t code = first & (0x3F >> more);
    for (int i = 1; i <= more; i++) {
        unsigned next = std::uint8_t(text[at + i]);
        if ((next & 0xC0) != 0x80) return at++, Broken;
        code = code << 6 | (next & 0x3F);
    }
    // Refuses overlong forms and surrogates, which the bit pattern alone lets through.
    if (code < least[more] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) return at++, Broken;
    at += 1 + more;
    return code;
}

void Utf8::Add(std::string& to, char32_t c) {
    auto add = [&](char32_t byte) { to += char(byte); };
    if (c < 0x80) return add(c);
    if (c < 0x800) return add(0xC0 | c >> 6), add(0x80 | (c & 0x3F));
    if (c < 0x10000) add(0xE0 | c >> 12);
    else add(0xF0 | c >> 18), add(0x80 | (c >> 12 & 0x3F));
    add(0x80 | (c >> 6 & 0x3F));
    add(0x80 | (c & 0x3F));
}

std::string Utf8::Repair(std::string text) {
    std::string repaired;
    repaired.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        while (at < text.size() && std::uint8_t(text[at]) < 0x80) at++;
        repaired.append(text, start, at - start);
        if (at < text.size()) Add(repaired, Take(text, at));
    }
    return repaired;
}

}  // namespace Games
