#include "engine/JsonReader.h"
#include "engine/Real.h"
#include <charconv>

namespace Engine {

static bool IsPlain(unsigned char c) { return c >= ' ' && c < 0x80 && c != '"' && c != '\\'; }

static void AddLetter(std::string& to, unsigned code) {
    if (code < 0x80) return to.push_back(char(code));
    const int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    to += char(0xff00 >> (more + 1) | code >> 6 * more);
    for (int i = more; i-- > 0;) to += char(0x80 | (code >> 6 * i & 0x3f));
}

bool JsonReader::Read(Json& to) {
    if (!ReadValue(to)) return false;
    return !Look() && at == end ? true : Fail("more follows");
}

char JsonReader::Look() {
    while (at != end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) at++;
    return at == end ? '\0' : *at;
}

bool JsonReader::ReadValue(Json& to) {
    switch (Look()) {
        case '{':
            return ReadList(to = Json::Object(), '}', &JsonReader::ReadMember);
        case '[':
            return ReadList(to = Json::Array(), ']', &JsonReader::ReadElement);
        case '"': {
            std::string text;
            return ReadText(text) && (to = Json(std::move(text)), true);
        }
        case 't':
            return to = Json(true), ReadWord("true");
        case 'f':
            return to = Json(false), ReadWord("false");
        case 'n':
            return to = Json(), ReadWord("null");
        default:
            return ReadNumber(to);
    }
}

bool JsonReader::ReadList(Json& to, char closing, bool (JsonReader::*readOne)(Json&)) {
    if (depth == MaxDepth) return Fail("nested too deep");
    depth++, at++;
    if (!Take(closing)) {
        do
            if (!(this->*readOne)(to)) return false;
        while (Take(','));
        if (!Take(closing)) return Fail(at == end ? "it ends too early" : "a comma is missing");
    }
    return depth--, true;
}

bool JsonReader::ReadMember(Json& to) {
    if (Look() != '"') return Fail("a name is missing");
    std::string name;
    Json value;
    if (!ReadText(name)) return false;
    if (!Take(':')) return Fail("a colon is missing");
    return ReadValue(value) && (to.Set(name, std::move(value)), true);
}

bool JsonReader::ReadElement(Json& to) {
    Json value;
    return ReadValue(value) && (to.Add(std::move(value)), true);
}

bool JsonReader::ReadWord(std::string_view word) {
    if (!std::string_view(at, end).starts_with(word)) return Fail("an unknown word");
    return at += word.size(), true;
}

bool JsonReader::ReadNumber(Json& to) {
    const char* next = at;
    auto take = [&](char a, char b) { return next != end && (*next == a || *next == b) && (next++, true); };
    auto takeDigits = [&] {
        const char* first = next;
        while (next != end && *next >= '0' && *next <= '9') next++;
        return next != first;
    };
    take('-', '-');
    if (!take('0', '0') && !takeDigits()) return Fail(at == end ? "it ends too early" : "a value is missing");
    const char* whole = next;
    if (take('.', '.') && !takeDigits()) return Fail("digits are missing");
    if (take('e', 'E')) {
        take('+', '-');
        if (!takeDigits()) return Fail("digits are missing");
    }
    std::int64_t integer = 0;
    double fraction = 0;
    if (next == whole && std::from_chars(at, next, integer).ec == std::errc()) to = Json(integer);
    else if (ReadReal({at, next}, fraction)) to = Json(fraction);
    else return Fail("a number is out of range");
    return at = next, true;
}

bool JsonReader::ReadText(std::string& to) {
    at++;
    while (true) {
        const char* plain = at;
        while (at != end && IsPlain(*at)) at++;
        to.append(plain, at);
        if (at == end) return Fail("a text has no end");
        if (*at == '"') return at++, true;
        if (*at == '\\' ? !ReadEscaped(to) : !ReadLetter(to)) return false;
    }
}

bool JsonReader::ReadEscaped(std::string& to) {
    static constexpr std::string_view signs = "\"\\/bfnrt", meant = "\"\\/\b\f\n\r\t";
    if (++at == end) return Fail("a text has no end");
    if (const std::size_t found = signs.find(*at); found != signs.npos) return at++, to += meant[found], true;
    unsigned code = 0, low = 0;
    if (*at++ != 'u' || !ReadHex(code)) return Fail("an unknown escape");
    if (code >= 0xd800 && code < 0xe000) {  // half of a letter; the other half follows
        if (code >= 0xdc00 || !std::string_view(at, end).starts_with("\\u")) return Fail("half a letter");
        at += 2;
        if (!ReadHex(low) || low < 0xdc00 || low >= 0xe000) return Fail("half a letter");
        code = 0x10000 + ((code & 0x3ff) << 10 | (low & 0x3ff));
    }
    return AddLetter(to, code), true;
}

bool JsonReader::ReadHex(unsigned& to) {
    if (end - at < 4 || std::from_chars(at, at + 4, to, 16).ptr != at + 4) return false;
    return at += 4, true;
}

/// One that takes several bytes, in the shortest form.
bool JsonReader::ReadLetter(std::string& to) {
    const auto first = std::uint8_t(*at);
    if (first < ' ') return Fail("a control character in a text");
    const int more = first < 0xc0 || first >= 0xf8 ? 0 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3;
    static constexpr unsigned least[] = {~0u, 0x80, 0x800, 0x10000};
    unsigned code = first & 0x3f >> more;
    for (int i = 1; i <= more; i++) {
        if (end - at <= i || (at[i] & 0xc0) != 0x80) return Fail("text that isn't UTF-8");
        code = code << 6 | (at[i] & 0x3f);
    }
    if (code < least[more] || code > 0x10ffff || (code >= 0xd800 && code < 0xe000))
        return Fail("text that isn't UTF-8");
    to.append(at, std::size_t(more) + 1);
    return at += more + 1, true;
}

}  // namespace Engine
