/*
 * Packs text with gzip and turns unpacked data into valid UTF-8. A byte-order mark at the start
 * selects the decoding and is dropped; without one the data is taken as UTF-8 and repaired.
 */
#include "foundation/utils/StringsCompressor.h"
#include "engine/Gzip.h"
#include "foundation/utils/Utf8.h"

namespace Games {

/// From UTF-16 or UTF-32.
static std::string FromWide(std::string_view data, int width, bool bigEndian) {
    auto unit = [&](std::size_t at) {
        char32_t value = 0;
        for (int i = 0; i < width; i++) value |= std::uint8_t(data[at + i]) << 8 * (bigEndian ? width - 1 - i : i);
        return value;
    };
    std::string text;
    // Bytes at the end that don't fill a whole unit are dropped.
    for (std::size_t at = 0; at + width <= data.size(); at += width) {
        char32_t c = unit(at);
        // Two UTF-16 surrogates make one character: D83D and DE00 give 0x10000 + 0xF400 + 0x200,
        // which is U+1F600.
        if (width == 2 && (c & 0xFC00) == 0xD800 && at + 4 <= data.size() && (unit(at + 2) & 0xFC00) == 0xDC00) {
            at += 2;
            c = 0x10000 + ((c & 0x3FF) << 10) + (unit(at) & 0x3FF);
        }
        // A surrogate left without its partner, or a value past Unicode's end, becomes U+FFFD.
        Utf8::Add(text, c > 0x10FFFF || (c & ~0x7FFu) == 0xD800 ? 0xFFFD : c);
    }
    return text;
}

std::string StringsCompressor::CompressString(std::string_view value) {
    return value.empty() ? "" : Engine::Gzip::Pack(value);
}

std::string StringsCompressor::DecompressString(std::string_view value) {
    if (value.empty()) return "";
    std::string text = Engine::Gzip::Unpack(value);
    std::string_view data = text;
    using namespace std::literals;
    // This must come before the UTF-16 test, whose mark is the first half of this one.
    if (data.starts_with("\xFF\xFE\0\0"sv)) return FromWide(data.substr(4), 4, false);
    if (data.starts_with("\0\0\xFE\xFF"sv)) return FromWide(data.substr(4), 4, true);
    if (data.starts_with("\xFF\xFE"sv)) return FromWide(data.substr(2), 2, false);
    if (data.starts_with("\xFE\xFF"sv)) return FromWide(data.substr(2), 2, true);
    return Utf8::Repair(data.starts_with("\xEF\xBB\xBF"sv) ? text.substr(3) : std::move(text));
}

}  // namespace Games
