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
    /// Writes a character of a text as "\n" or "\u001f". False when it may stand there as it is.
    static bool Escape(std::string& to, char32_t c);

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
    Json& Set(std::string_view name, Json v) &;
    template <class T> Json& Set(std::string_view name, const T& v) & { return Set(name, Json(v)); }
    /// Appends; a null becomes an array first.
    Json& Add(Json v) &;
    template <class T> Json& Add(const T& v) & { return Add(Json(v)); }
    // One that is made and returned in a single expression isn't copied.
    template <class T> Json&& Set(std::string_view name, T&& v) && { return std::move(Set(name, std::forward<T>(v))); }
    template <class T> Json&& Add(T&& v) && { return std::move(Add(std::forward<T>(v))); }
    /// For changing in place, and to tell a missing member from a null; none when missing.
    Json* Find(std::string_view name);
    const Json* Find(std::string_view name) const { return const_cast<Json*>(this)->Find(name); }
    void Remove(std::string_view name);

    bool operator==(const Json&) const = default;

private:
    /// In their order. However many there are, a name is found in the same time.
    struct Members {
        std::vector<Member> list;
        std::vector<std::uint32_t> table;  // of many: places in the list by their names' hashes, plus one; 0 for none

        Json* Find(std::string_view name);
        Json& FindOrAdd(std::string_view name);
        void Index();
        std::uint32_t& Slot(std::string_view name);
        bool operator==(const Members& o) const { return list == o.list; }
    };
    using Elements = std::vector<Json>;
    struct Reader;
    explicit Json(Members v) : value(std::move(v)) {}
    explicit Json(Elements v) : value(std::move(v)) {}
    void Write(std::string& to, int indent) const;

    std::variant<std::monostate, bool, std::int64_t, double, std::string, Elements, Members> value;
};

}  // namespace Engine
