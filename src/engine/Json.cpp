#include "engine/Json.h"
#include "engine/JsonReader.h"
#include "engine/Log.h"
#include "engine/Real.h"
#include <charconv>
#include <cmath>
#include <limits>

namespace Engine {

const Json none;

static void WriteText(std::string& to, std::string_view text) {
    to += '"';
    for (char c : text) switch (c) {
            case '"':
                to += "\\\"";
                break;
            case '\\':
                to += "\\\\";
                break;
            case '\n':
                to += "\\n";
                break;
            case '\r':
                to += "\\r";
                break;
            case '\t':
                to += "\\t";
                break;
            case '\b':
                to += "\\b";
                break;
            case '\f':
                to += "\\f";
                break;
            default:
                if (std::uint8_t(c) < 0x20) {
                    static constexpr char digits[] = "0123456789abcdef";
                    to += "\\u00";
                    to += digits[c >> 4];
                    to += digits[c & 15];
                } else {
                    to += c;
                }
        }
    to += '"';
}

static void NewLine(std::string& to, int indent) {
    if (indent < 0) return;
    to += '\n';
    to.append(indent * 2, ' ');
}

Json::Json(float v) {
    char text[32];
    double exact = v;
    ReadReal({text, std::to_chars(text, text + sizeof text, v).ptr}, exact);
    value = exact;
}

Json Json::Parse(std::string_view text, std::string* error, std::size_t maxSize) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    JsonReader reader(text);
    Json json;
    const bool tooLarge = text.size() > maxSize;
    if (!tooLarge && reader.Read(json)) return json;
    if (error) {
        const std::string_view before = reader.GetPlace();
        *error = Format("line {0}: {1}", std::count(before.begin(), before.end(), '\n') + 1,
            tooLarge ? "too large" : reader.GetProblem());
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
        for (bool first = true; auto& [name, v] : *members) {
            if (!std::exchange(first, false)) to += ',';
            NewLine(to, inner);
            WriteText(to, name);
            to += indent < 0 ? ":" : ": ";
            v.Write(to, inner);
        }
        if (!members->empty()) NewLine(to, indent);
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
    if (auto* members = std::get_if<Members>(&value))
        for (auto& [key, v] : *members)
            if (key == name) return v;
    return none;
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
    return members ? std::span<const Member>(*members) : std::span<const Member>();
}

Json* Json::Find(std::string_view name) {
    return const_cast<Json*>(&(*this)[name]) == &none ? nullptr : const_cast<Json*>(&(*this)[name]);
}
Json& Json::Set(std::string_view name, Json v) {
    if (!IsObject()) value = Members();
    if (Json* found = Find(name)) *found = std::move(v);
    else std::get<Members>(value).emplace_back(name, std::move(v));
    return *this;
}
Json& Json::Add(Json v) {
    if (!IsArray()) value = Elements();
    std::get<Elements>(value).push_back(std::move(v));
    return *this;
}
void Json::Remove(std::string_view name) {
    if (auto* members = std::get_if<Members>(&value))
        std::erase_if(*members, [&](const Member& m) { return m.first == name; });
}

}  // namespace Engine
