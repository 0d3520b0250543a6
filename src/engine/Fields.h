#pragma once
#include "engine/Enum.h"
#include "engine/Json.h"
#include "engine/Math.h"
#include "engine/Ref.h"
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class SceneObject;
class Component;
class Fields;

template <class T>
concept Described = requires(T& t, Fields& f) { t.Describe(f); };

/// One description of a record's fields that serves to read it from JSON, to write it, and to lead references over to a
/// clone:
///     void Describe(Fields& f) { f("Count", Count)("Reward", Reward); }
/// Reading: exact names, unknown keys are ignored, a missing or wrong value leaves the field as it was (wrong ones are
/// logged). Writing puts every field in the order of the description. Enumerations stand as their names.
class Fields {
public:
    enum class Mode { Read, Write, Copy };

    /// Reads `json` into the record.
    template <Described T> static void Read(const Json& json, T& record, std::string_view where = {}) {
        Fields f(Mode::Read, where);
        f.Source = &json;
        record.Describe(f);
    }
    template <Described T> static Json Write(const T& record) {
        Fields f(Mode::Write, {});
        f.Written = Json::Object();
        const_cast<T&>(record).Describe(f);
        return std::move(f.Written);
    }

    bool IsReading() const { return mode == Mode::Read; }
    bool IsWriting() const { return mode == Mode::Write; }

    template <class T> Fields& operator()(std::string_view name, T& value) {
        if (mode == Mode::Write) {
            Json json;
            Save(json, value);
            Written.Set(name, std::move(json));
        } else if (mode == Mode::Copy) {
            Lead(value);
        } else {
            if (Names) Names->push_back(name);
            const Json& found = (*Source)[name];
            if (!found.IsNull() && !Load(found, value)) Complain(name, found);
        }
        return *this;
    }

    // For the template reader and Clone.
    using Resolver = Object* (*)(void* context, std::string_view path);
    Fields(Mode mode, std::string_view where) : mode(mode), where(where) {}
    const Json* Source = nullptr;
    Json Written;
    std::vector<std::string_view>* Names = nullptr;  // takes those of all fields that are read
    Resolver Resolve = nullptr;
    void* Context = nullptr;
    const std::vector<std::pair<Object::Handle, Object::Handle>>* Copied = nullptr;

private:
    static bool Load(const Json& j, bool& v);
    static bool Load(const Json& j, int& v);
    static bool Load(const Json& j, std::int64_t& v);
    static bool Load(const Json& j, float& v);
    static bool Load(const Json& j, double& v);
    static bool Load(const Json& j, std::string& v);
    static bool Load(const Json& j, Vec2& v);
    static bool Load(const Json& j, Vec3& v);
    static bool Load(const Json& j, Rect& v);
    /// "#RRGGBB", "#RRGGBBAA" or [r, g, b, a].
    static bool Load(const Json& j, Color& v);
    static bool Load(const Json& j, Json& v);
    static void Save(Json& j, bool v) { j = Json(v); }
    static void Save(Json& j, int v) { j = Json(v); }
    static void Save(Json& j, std::int64_t v) { j = Json(v); }
    static void Save(Json& j, float v) { j = Json(v); }
    static void Save(Json& j, double v) { j = Json(v); }
    static void Save(Json& j, const std::string& v) { j = Json(v); }
    static void Save(Json& j, Vec2 v);
    static void Save(Json& j, Vec3 v);
    static void Save(Json& j, const Rect& v);
    static void Save(Json& j, Color v);
    static void Save(Json& j, const Json& v) { j = v; }

    template <class E>
        requires std::is_enum_v<E>
    static bool Load(const Json& j, E& v) {
        std::optional<E> found;
        if (!j.IsNumber()) found = EnumParse<E>(j.Text());
        else if (EnumIsFlags<E> || (j.Int() >= 0 && j.Int() < EnumCount<E>)) found = E(j.Int());
        if (found) v = *found;
        return found.has_value();
    }
    template <class E>
        requires std::is_enum_v<E>
    static void Save(Json& j, E v) {
        j = Json(EnumName(v));
    }
    template <Described T> bool Load(const Json& j, T& v) {
        if (!j.IsObject()) return false;
        const Json* outer = std::exchange(Source, &j);
        auto* outerNames = std::exchange(Names, nullptr);
        v.Describe(*this);
        Source = outer, Names = outerNames;
        return true;
    }
    template <Described T> void Save(Json& j, T& v) {
        Json outer = std::exchange(Written, Json::Object());
        v.Describe(*this);
        j = std::exchange(Written, std::move(outer));
    }
    template <class T> bool Load(const Json& j, std::vector<T>& v) {
        if (!j.IsArray()) return false;
        v.clear();
        bool all = true;
        for (const Json& item : j.Items()) {
            T read{};
            if (Load(item, read)) v.push_back(std::move(read));
            else all = false;
        }
        return all;
    }
    template <class T> void Save(Json& j, std::vector<T>& v) {
        j = Json::Array();
        for (auto&& item : v) {
            Json one;
            T value = item;
            Save(one, value);
            j.Add(std::move(one));
        }
    }
    template <class T> bool Load(const Json& j, std::optional<T>& v) {
        return Load(j, v.emplace()) || (v.reset(), false);
    }
    template <class T> void Save(Json& j, std::optional<T>& v) {
        if (v) Save(j, *v);
    }
    template <class T> bool Load(const Json& j, Ref<T>& v) {
        Object* found = Resolve ? Resolve(Context, j.Text()) : nullptr;
        v = Ref<T>(Fit<T>(found));
        return v.Get();
    }
    template <class T> static void Save(Json&, const Ref<T>&) {}
    template <class T> static T* Fit(Object* found);

    template <class T> void Lead(T& v) {
        if constexpr (Described<T>) v.Describe(*this);
    }
    template <class T> void Lead(std::vector<T>& v) {
        if constexpr (!std::is_arithmetic_v<T>)
            for (auto& item : v) Lead(item);
    }
    template <class T> void Lead(Ref<T>& v) { v.SetHandle(Follow(v.GetHandle())); }
    Object::Handle Follow(Object::Handle handle) const;
    void Complain(std::string_view name, const Json& value) const;
    static Component* ComponentOf(Object* object, bool (*fits)(Component*));

    Mode mode;
    std::string where;
};

template <class T> T* Fields::Fit(Object* found) {
    if (auto* fits = dynamic_cast<T*>(found)) return fits;
    if constexpr (std::is_base_of_v<Component, T>)
        return static_cast<T*>(ComponentOf(found, [](Component* c) { return dynamic_cast<T*>(c) != nullptr; }));
    return nullptr;
}

}  // namespace Engine
