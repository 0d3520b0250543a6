#pragma once
#include <cstdint>
#include <iterator>
#include <random>
#include <string>

/// What the fuzzers draw from; each case seeds it anew, so that a finding can be repeated by its seed.
inline std::mt19937_64 generator;
inline int Draw(int count) { return int(generator() % std::uint64_t(count)); }

/// Changes bytes, takes some out, repeats some, or cuts the end off.
inline std::string DamageBytes(std::string text) {
    for (int i = Draw(8); i > 0 && !text.empty(); i--) {
        std::size_t at = generator() % text.size();
        switch (Draw(3)) {
            case 0:
                text[at] = char(Draw(256));
                break;
            case 1:
                text.erase(at, std::size_t(Draw(40)));
                break;
            case 2:
                text.insert(at, text.substr(generator() % text.size(), std::size_t(Draw(40))));
        }
    }
    if (Draw(10) == 0) text.resize(generator() % (text.size() + 1));
    return text;
}

/// Puts odd values in the place of some numbers, texts and words of a JSON text, which stays sound.
inline std::string DamageValues(std::string text) {
    static constexpr const char* odd[] = {"0", "-1", "1", "3", "0.5", "-0.001", "2147483647", "-2147483648", "1e38",
        "1e308", "9223372036854775807", "\"\"", "\"x\"", "\"-5\"", "null", "true", "false", "[]", "{}", "[[]]",
        "{\"a\": {}}", "[1, 2, 3, 4, 5]"};
    for (int i = 1 + Draw(4); i > 0; i--) {
        // A value follows a colon, a comma or a bracket.
        std::size_t at = text.find_first_of(":,[", text.empty() ? 0 : generator() % text.size());
        if (at != text.npos) at = text.find_first_not_of(" \t\r\n", at + 1);
        if (at == text.npos) continue;
        std::size_t end = text[at] == '"' ? text.find('"', at + 1) : text.find_first_of(",]} \r\n", at);
        if (end == text.npos || text[at] == '{' || text[at] == '[' || text[at] == ']') continue;
        end += text[at] == '"';
        if (end < text.size() && text[end] == ':') continue;  // a name
        text.replace(at, end - at, odd[Draw(std::size(odd))]);
    }
    return text;
}
