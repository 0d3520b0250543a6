#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

/// A JSON value. Objects keep the order in which members were set; whole numbers stay whole (64 bits).
/// Reading never fails: what is missing or of another kind gives the default.
class Json {
public:
    using Member = std::pair<std::string, Json>;

    Json() = default;
    explicit Json(bool v) : value(v) {}
    explicit Json(int v) : value(std::int64_t(v)) {}
    explicit Json(std::int64_t v) : value(v) {}
    explicit Json(float v);
    explicit Json(double v) : value(v) {}
    explicit Json(std::string v) : value(std::move(v)) {}
    explicit Json(std::string_view v) : value(std::string(v)) {}
    explicit Json(const char* v) : value(std::string(v)) {}
    static Json Object() { return Json(Members()); }
    static Json Array() { return Json(Elements()); }

    /// Null, with `error` telling line and reason, when the text isn't JSON, is larger than `maxSize` or nests over 200
    /// deep.
    static Json Parse(std::string_view text, std::string* error = nullptr, std::size_t maxSize = 64 << 20);
    /// Compact, or with every member on a line of its own, indented by two spaces.
    std::string Dump(bool pretty = false) const;

    bool IsNull() const { return value.index() == 0; }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsInt() const { return std::holds_alternative<std::int64_t>(value); }
    bool IsNumber() const { return IsInt() || std::holds_alternative<double>(value); }
    bool IsText() const { return std::holds_alternative<std::string>(value); }
    bool IsArray() const { return std::holds_alternative<Elements>(value); }
    bool IsObject() const { return std::holds_alternative<Members>(value); }

    bool Bool(bool otherwise = false) const;
    int Int(int otherwise = 0) const;
    std::int64_t Long(std::int64_t otherwise = 0) const;
    float Float(float otherwise = 0) const;
    double Double(double otherwise = 0) const;
    /// Empty when it isn't a text.
    const std::string& Text() const;
    std::string Text(std::string_view otherwise) const;

    /// Null when there is no such member or element.
    const Json& operator[](std::string_view name) const;
    const Json& operator[](std::size_t index) const;
    const Json& operator[](int index) const { return (*this)[std::size_t(index)]; }
    bool Has(std::string_view name) const { return !(*this)[name].IsNull(); }
    std::size_t Size() const;
    std::span<const Json> Items() const;
    std::span<const Member> Entries() const;

    /// Sets or replaces a member; a null becomes an object first.
    Json& Set(std::string_view name, Json v);
    template <class T> Json& Set(std::string_view name, const T& v) { return Set(name, Json(v)); }
    /// Appends; a null becomes an array first.
    Json& Add(Json v);
    template <class T> Json& Add(const T& v) { return Add(Json(v)); }
    /// For changing in place; none when missing.
    Json* Find(std::string_view name);
    void Remove(std::string_view name);

    bool operator==(const Json&) const = default;

private:
    using Members = std::vector<Member>;
    using Elements = std::vector<Json>;
    explicit Json(Members v) : value(std::move(v)) {}
    explicit Json(Elements v) : value(std::move(v)) {}
    void Write(std::string& to, int indent) const;

    std::variant<std::monostate, bool, std::int64_t, double, std::string, Elements, Members> value;
};

}  // namespace Engine
