#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include <charconv>

namespace Engine {

static bool Numbers(const Json& j, std::initializer_list<float*> to) {
    if (!j.IsArray() || j.Size() != to.size()) return false;
    for (int i = 0; float* v : to) *v = j[i++].Float(*v);
    return true;
}
static void Put(Json& j, std::initializer_list<float> numbers) {
    j = Json::Array();
    for (float v : numbers) j.Add(v);
}

bool Fields::Load(const Json& j, bool& v) { return v = j.Bool(v), j.IsBool(); }
bool Fields::Load(const Json& j, int& v) { return v = j.Int(v), j.IsNumber(); }
bool Fields::Load(const Json& j, std::int64_t& v) { return v = j.Long(v), j.IsNumber(); }
bool Fields::Load(const Json& j, float& v) { return v = j.Float(v), j.IsNumber(); }
bool Fields::Load(const Json& j, double& v) { return v = j.Double(v), j.IsNumber(); }
bool Fields::Load(const Json& j, std::string& v) { return j.IsText() && (v = j.Text(), true); }
bool Fields::Load(const Json& j, Json& v) { return v = j, true; }
bool Fields::Load(const Json& j, Vec2& v) { return Numbers(j, {&v.x, &v.y}); }
bool Fields::Load(const Json& j, Vec3& v) { return Numbers(j, {&v.x, &v.y, &v.z}) || Numbers(j, {&v.x, &v.y}); }
bool Fields::Load(const Json& j, Rect& v) { return Numbers(j, {&v.x, &v.y, &v.width, &v.height}); }
bool Fields::Load(const Json& j, Color& v) {
    const std::string& text = j.Text();
    if (!text.starts_with('#')) return Numbers(j, {&v.r, &v.g, &v.b, &v.a}) || Numbers(j, {&v.r, &v.g, &v.b});
    unsigned bits = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 7 && text.size() != 9))
        return false;
    if (text.size() == 7) bits = bits << 8 | 255;
    v = {(bits >> 24) / 255.f, (bits >> 16 & 255) / 255.f, (bits >> 8 & 255) / 255.f, (bits & 255) / 255.f};
    return true;
}

void Fields::Save(Json& j, Vec2 v) { Put(j, {v.x, v.y}); }
void Fields::Save(Json& j, Vec3 v) { Put(j, {v.x, v.y, v.z}); }
void Fields::Save(Json& j, const Rect& v) { Put(j, {v.x, v.y, v.width, v.height}); }
void Fields::Save(Json& j, Color v) { Put(j, {v.r, v.g, v.b, v.a}); }

Object::Handle Fields::Follow(Object::Handle handle) const {
    if (Copied->size() > 16) {
        auto found = std::ranges::lower_bound(*Copied, handle.place, {}, [](auto& pair) { return pair.first.place; });
        return found != Copied->end() && found->first == handle ? found->second : handle;
    }
    for (auto& [from, to] : *Copied)
        if (from == handle) return to;
    return handle;
}

void Fields::Complain(std::string_view name, const Json& value) const {
    Log::Error("{0}: wrong value of \"{1}\": {2}", where, name, value.Dump().substr(0, 200));
}

Component* Fields::ComponentOf(Object* object, bool (*fits)(Component*)) {
    auto* owner = dynamic_cast<SceneObject*>(object);
    if (!owner) return nullptr;
    for (Component* c : owner->GetComponents())
        if (fits(c)) return c;
    return nullptr;
}

}  // namespace Engine
