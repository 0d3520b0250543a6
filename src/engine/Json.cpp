#include "engine/Json.h"
#include "engine/Log.h"
#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

namespace Engine {

const Json none;

/// Where it first nests deeper than that.
static std::size_t FindDepth(std::string_view text, std::size_t depth) {
    bool quoted = false;
    std::size_t at = 0;
    for (; at < text.size(); at++) {
        const char c = text[at];
        if (quoted && c == '\\') at++;
        else if (c == '"') quoted = !quoted;
        else if (!quoted && (c == '[' || c == '{') && depth-- == 0) break;
        else if (!quoted && (c == ']' || c == '}')) depth++;
    }
    return at;
}

/// Builds our values while the library reads, so that the depth is known before anything nests.
struct Json::Reader {
    static constexpr std::size_t MaxDepth = 200;

    std::string_view text;
    Json root;
    std::vector<Json*> open;  // each stays where it is while what it holds is read
    Json* member = &root;     // that the last name belongs to
    std::string problem;
    std::size_t place = 0;

    bool Fail(std::size_t where, std::string why) { return place = where, problem = std::move(why), false; }
    Json& Next() {
        auto* elements = open.empty() ? nullptr : std::get_if<Elements>(&open.back()->value);
        return elements ? elements->emplace_back() : *member;
    }
    template <class T> bool Put(const T& v) { return Next().value.emplace<T>(v), true; }
    template <class T> bool Open(T v) {
        if (open.size() == MaxDepth) return Fail(FindDepth(text, MaxDepth), "nested too deep");
        Json& json = Next();
        json.value.emplace<T>(std::move(v));
        return open.push_back(&json), true;
    }
    bool Close() { return open.pop_back(), true; }

    bool Read() {
        // The library takes a character 0 for the end.
        if (const std::size_t zero = text.find('\0'); zero != text.npos) return Fail(zero, "a character 0");
        return nlohmann::json::sax_parse(text, this);
    }

    // What the library calls:
    bool null() { return Put(std::monostate()); }
    bool boolean(bool v) { return Put(v); }
    bool number_integer(std::int64_t v) { return Put(v); }
    bool number_unsigned(std::uint64_t v) { return v <= INT64_MAX ? Put(std::int64_t(v)) : Put(double(v)); }
    bool number_float(double v, const std::string&) { return Put(v); }
    bool string(const std::string& v) { return Put(v); }
    bool binary(nlohmann::json::binary_t&) { return false; }
    bool start_object(std::size_t) { return Open(Members()); }
    bool key(std::string& name) { return member = &std::get<Members>(open.back()->value).FindOrAdd(name), true; }
    bool end_object() { return Close(); }
    bool start_array(std::size_t) { return Open(Elements()); }
    bool end_array() { return Close(); }
    bool parse_error(std::size_t position, const std::string&, const nlohmann::json::exception& e) {
        // "[its kind] parse error at line 1, column 5: why; last read: 'what the player wrote'", or "[its kind] why"
        std::string why = e.what();
        const std::size_t column = why.find(": ");
        why.erase(0, (column == why.npos ? why.find("] ") : column) + 2);
        return Fail(position - (position > 0), why.substr(0, why.find("; last read")));
    }
};

bool Json::Escape(std::string& to, char32_t c) {
    static constexpr std::string_view signs = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt", digits = "0123456789abcdef";
    if (c >= ' ' && c != '"' && c != '\\') return false;
    if (const std::size_t found = signs.find(char(c)); found != signs.npos) (to += '\\') += letters[found];
    else (to += "\\u00") += {digits[c >> 4], digits[c & 15]};
    return true;
}

static void WriteText(std::string& to, std::string_view text) {
    to += '"';
    for (char c : text)
        if (!Json::Escape(to, std::uint8_t(c))) to += c;
    to += '"';
}

static void NewLine(std::string& to, int indent) {
    if (indent < 0) return;
    to += '\n';
    to.append(indent * 2, ' ');
}

Json::Json(float v) {
    char text[32];
    *std::to_chars(text, text + sizeof text - 1, v).ptr = '\0';
    value = std::strtod(text, nullptr);  // as it is written: 0.1 rather than 0.10000000149
}

Json Json::Parse(std::string_view text, std::string* error, std::size_t maxSize) {
    Reader reader;
    reader.text = text;
    if (text.size() > maxSize) reader.Fail(0, "too large");
    else if (reader.Read()) return std::move(reader.root);
    if (error) {
        const std::string_view before = text.substr(0, reader.place);
        *error = Format("line {0}: {1}", std::ranges::count(before, '\n') + 1, reader.problem);
    }
    return {};
}

std::string Json::Dump(bool pretty) const {
    std::string text;
    Write(text, pretty ? 0 : -1);
    return text;
}

void Json::Write(std::string& to, int indent) const {
    int inner = indent < 0 ? -1 : indent + 1;
    if (IsNull()) {
        to += "null";
    } else if (auto* text = std::get_if<std::string>(&value)) {
        WriteText(to, *text);
    } else if (auto* elements = std::get_if<Elements>(&value)) {
        to += '[';
        for (bool first = true; auto& e : *elements) {
            if (!std::exchange(first, false)) to += ',';
            NewLine(to, inner);
            e.Write(to, inner);
        }
        if (!elements->empty()) NewLine(to, indent);
        to += ']';
    } else if (auto* members = std::get_if<Members>(&value)) {
        to += '{';
        for (bool first = true; auto& [name, v] : members->list) {
            if (!std::exchange(first, false)) to += ',';
            NewLine(to, inner);
            WriteText(to, name);
            to += indent < 0 ? ":" : ": ";
            v.Write(to, inner);
        }
        if (!members->list.empty()) NewLine(to, indent);
        to += '}';
    } else if (IsBool()) {
        to += Bool() ? "true" : "false";
    } else if (IsInt()) {
        to += std::to_string(Long());
    } else {
        double v = Double();
        std::string text = std::isfinite(v) ? ToText(v) : "0";
        to += text;
        if (text.find_first_of(".e") == text.npos) to += ".0";
    }
}

bool Json::Bool(bool otherwise) const {
    auto* v = std::get_if<bool>(&value);
    return v ? *v : otherwise;
}
std::int64_t Json::Long(std::int64_t otherwise) const {
    if (auto* v = std::get_if<std::int64_t>(&value)) return *v;
    if (auto* v = std::get_if<double>(&value); v && std::abs(*v) < 9.2e18) return std::int64_t(*v);
    return otherwise;
}
int Json::Int(int otherwise) const {
    std::int64_t v = Long(otherwise);
    return v >= std::numeric_limits<int>::min() && v <= std::numeric_limits<int>::max() ? int(v) : otherwise;
}
double Json::Double(double otherwise) const {
    if (auto* v = std::get_if<double>(&value)) return *v;
    if (auto* v = std::get_if<std::int64_t>(&value)) return double(*v);
    return otherwise;
}
float Json::Float(float otherwise) const {
    constexpr double Most = 1e9;  // sizes, seconds and speeds beyond it are mistakes, and soon overflow
    double v = Double(otherwise);
    return std::abs(v) <= Most ? float(v) : otherwise;
}
const std::string& Json::Text() const {
    static const std::string empty;
    auto* v = std::get_if<std::string>(&value);
    return v ? *v : empty;
}
std::string Json::Text(std::string_view otherwise) const { return IsText() ? Text() : std::string(otherwise); }

const Json& Json::operator[](std::string_view name) const {
    const Json* found = Find(name);
    return found ? *found : none;
}
const Json& Json::operator[](std::size_t index) const {
    auto* elements = std::get_if<Elements>(&value);
    return elements && index < elements->size() ? (*elements)[index] : none;
}
std::size_t Json::Size() const { return Items().size() + Entries().size(); }
std::span<const Json> Json::Items() const {
    auto* elements = std::get_if<Elements>(&value);
    return elements ? std::span<const Json>(*elements) : std::span<const Json>();
}
std::span<const Json::Member> Json::Entries() const {
    auto* members = std::get_if<Members>(&value);
    return members ? std::span<const Member>(members->list) : std::span<const Member>();
}

Json* Json::Find(std::string_view name) {
    auto* members = std::get_if<Members>(&value);
    return members ? members->Find(name) : nullptr;
}
Json& Json::Set(std::string_view name, Json v) & {
    if (!IsObject()) value = Members();
    std::get<Members>(value).FindOrAdd(name) = std::move(v);
    return *this;
}
Json& Json::Add(Json v) & {
    if (!IsArray()) value = Elements();
    std::get<Elements>(value).push_back(std::move(v));
    return *this;
}
void Json::Remove(std::string_view name) {
    auto* members = std::get_if<Members>(&value);
    if (members && std::erase_if(members->list, [&](const Member& m) { return m.first == name; })) members->Index();
}

// ---- Members

Json* Json::Members::Find(std::string_view name) {
    if (!table.empty()) {
        const std::uint32_t place = Slot(name);
        return place ? &list[place - 1].second : nullptr;
    }
    for (auto& [known, v] : list)
        if (known == name) return &v;
    return nullptr;
}

Json& Json::Members::FindOrAdd(std::string_view name) {
    if (Json* found = Find(name)) return *found;
    list.emplace_back(name, Json());
    if (list.size() * 2 > table.size()) Index();
    else Slot(name) = std::uint32_t(list.size());
    return list.back().second;
}

void Json::Members::Index() {
    constexpr std::size_t Few = 16;  // are compared faster one by one
    table.clear();
    if (list.size() <= Few) return;
    table.resize(std::bit_ceil(list.size() * 4));
    for (std::uint32_t place = 0; auto& [name, v] : list) Slot(name) = ++place;
}

/// Of that name, or the free one where it belongs.
std::uint32_t& Json::Members::Slot(std::string_view name) {
    std::size_t at = std::hash<std::string_view>()(name);
    while (true) {
        std::uint32_t& place = table[at++ & (table.size() - 1)];
        if (!place || list[place - 1].first == name) return place;
    }
}

}  // namespace Engine
