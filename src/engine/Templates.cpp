// A template is a tree of objects in JSON. Keys that begin with a small letter tell of the object, the others are its
// components:
//
//   {
//     "is": "ButtonGreen",                  starts as a copy of that template; what stands here changes or adds to it
//     "name": "PlayButton",                 default: the template's id; of included ones the name there
//     "anchor": "bottom", "at": [0, 180], "size": [500, 190],
//     "Image": {"Sprite": "btn_green", "Mode": "Sliced"},
//     "YarButton": {"PushedScale": 0.9},
//     "children": [
//       {"name": "Text", "margins": [40, 20, 40, 50], "Text": {"Text": "Play", "Size": 80, "Style": "Button"}},
//       {"name": "Mark", "active": false, "anchor": "top right", "size": [64, 64], "Image": {"Sprite": "icon_plus"}}
//     ]
//   }
//
// Placement of a rectangle (in pixels; y grows upwards):
//   "anchor"    a name ("center", "top", "bottom left" …), [x, y], or [x, y, right, top] to span a part of the parent
//   "pivot"     [x, y]; default: the middle. With a named anchor "pivot": "same" holds the object by that very place
//   "at"        from the anchor to the pivot;   "size"  width and height (what is added to the span when it spans)
//   "margins"   fills the parent but for [left, top, right, bottom], or one number for all four
//   "corner"    [x, y] from the parent's upper left corner, y downwards, to the object's own upper left corner
// Placement of a plain object: "at": [x, y] or [x, y, z] in units.
// Both: "scale" (number, [x, y] or [x, y, z]), "angle" (degrees).
// An object is a rectangle when its parent is one or when it says any of the words for rectangles; "plain": true makes
// it plain.
//
// Further: "active": false; "first": true puts it before its siblings; "children" named as one of an included template
// change that one, "Bg/Title" reaches deeper; "remove": ["Bg/Mark", ".YarButton"] takes children and components away. A
// second component of a kind is written "Image 2". Fields that refer to others take a path of names, looked for below
// the object itself ("" is the object), then below the template's root, then anywhere by its first name. Every
// component takes "Enabled": false. "//" begins a remark: {"//": "why"}.
#include "engine/Templates.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <map>

namespace Engine {

namespace {

struct Read {
    Json json;
    std::string file;
    SceneObject* original = nullptr;  // loose: never in the scene
    bool faulty = false;
};

struct Store {
    Store() { Scene::CountObjects(); }  // so that the scene outlives it
    std::map<std::string, std::string, std::less<>> files;
    std::map<std::string, Read, std::less<>> read;
    bool listed = false;

    ~Store() {
        for (auto& [id, read] : read)
            if (read.original) read.original->Destroy();
    }
    std::string_view FileOf(std::string_view id) {
        if (!std::exchange(listed, true))
            for (std::string_view folder : {"templates", "particles"})
                for (std::string& path : Files::ListShipped(folder, ".json")) {
                    std::string name = path.substr(path.rfind('/') + 1);
                    name.resize(name.size() - 5);
                    auto [known, added] = files.emplace(name, path);
                    if (!added) Log::Error("Template {0} stands twice: {1} and {2}", name, known->second, path);
                }
        auto found = files.find(id);
        return found == files.end() ? std::string_view() : std::string_view(found->second);
    }
};
Static<Store> store;

/// Builds the objects of one template and of those it includes.
class Builder {
public:
    explicit Builder(std::string_view file) : file(file) {}

    SceneObject* Build(std::string_view id, const Json& json) {
        SceneObject* root = MakeIncluding(id, json, nullptr, std::string(id));
        if (root) ReadFields(root);
        return root;
    }
    bool Faulty = false;

private:
    static constexpr int mostIncluded = 20;  // one in another
    struct Pending {
        Component* component;
        const Json* fields;
        std::string where;
    };

    void Fault(std::string_view where, std::string_view what) {
        Log::Error("{0}: {1}: {2}", file, where, what);
        Faulty = true;
    }

    static bool IsRect(const Json& json, const SceneObject* parent, int depth = 0) {
        if (json["plain"].Bool()) return false;
        if (parent && parent->GetRect()) return true;
        for (const char* word : {"size", "anchor", "pivot", "margins", "corner"})
            if (json.Has(word)) return true;
        if (!json.Has("is") || depth > mostIncluded) return false;
        auto found = store->read.find(json["is"].Text());
        return found != store->read.end() && IsRect(found->second.json, nullptr, depth + 1);
    }

    SceneObject* MakeIncluding(std::string_view name, const Json& json, SceneObject* parent, const std::string& where) {
        if (!json.IsObject()) return Fault(where, "an object is wanted"), nullptr;
        if (!json.Has("is")) {
            SceneObject* object = Start(json["name"].Text(name), json, parent);
            Fill(object, json, where, false);
            return object;
        }
        const std::string& base = json["is"].Text();
        if (depth > mostIncluded) return Fault(where, "templates include one another in a circle"), nullptr;
        const Json* included = Source(base);
        if (!included) return Fault(where, Format("there is no template \"{0}\"", base)), nullptr;
        SceneObject* object;
        {
            // Its references are looked for in itself alone.
            Builder inner(std::string(store->read.find(base)->second.file));
            inner.depth = depth + 1;
            bool rect = IsRect(json, parent);
            object = inner.MakeIncluding(base, *included, parent, base);
            if (object && !parent && rect != !!object->GetRect())
                Fault(where, "an included root stays plain or a rectangle as it is");
            if (object) inner.ReadFields(object);
            Faulty |= inner.Faulty;
        }
        if (!object) return nullptr;
        if (json.Has("name") || !parent) object->SetName(json["name"].Text(name));
        Fill(object, json, where, true);
        return object;
    }

    const Json* Source(const std::string& id);

    static SceneObject* Start(const std::string& name, const Json& json, SceneObject* parent) {
        auto kind = IsRect(json, parent) ? SceneObject::Kind::Rect : SceneObject::Kind::Plain;
        SceneObject* object = SceneObject::CreateLoose(name, kind);
        if (parent) object->SetParent(parent, Keep::Local);
        return object;
    }

    /// `changes`: the object is there already, with children that may be meant.
    void Fill(SceneObject* object, const Json& json, const std::string& where, bool changes) {
        Place(object, json, where);
        if (json["active"].IsBool()) object->SetActive(json["active"].Bool());
        for (auto& [key, value] : json.Entries())
            if (key[0] >= 'A' && key[0] <= 'Z') AddComponent(object, key, value, where);
            else if (!Knows(key)) Fault(where, Format("unknown word \"{0}\"", key));
        for (const Json& path : json["remove"].Items())
            if (path.Text().starts_with('.')) {
                const ComponentKind* kind = ComponentKind::Find(path.Text().substr(1));
                auto components = object->GetComponents();
                auto found = std::ranges::find_if(components, [&](Component* c) { return c->GetKind() == kind; });
                if (found != components.end()) object->Remove(*found);
                else Fault(where, Format("no component to remove: \"{0}\"", path.Text()));
            } else if (SceneObject* gone = object->Find(path.Text())) gone->Destroy();
            else Fault(where, Format("nothing to remove at \"{0}\"", path.Text()));
        int number = 0;
        for (const Json& child : json["children"].Items()) {
            std::string name = child["name"].Text(Format("{0}", number++)), inner = where + "/" + name;
            SceneObject* present = changes ? object->Find(name) : nullptr;
            if (!present && name.find('/') != std::string::npos)
                Fault(inner, "the included template has no such child");
            else if (present && !child.Has("is")) Fill(present, child, inner, true);
            else present = MakeIncluding(name, child, object, inner);
            if (present && child["first"].Bool()) present->SetAsFirstSibling();
        }
    }

    static bool Knows(std::string_view key) {
        for (const char* word : {"is", "name", "children", "active", "plain", "remove", "anchor", "pivot", "at", "size",
                 "margins", "corner", "scale", "angle", "first", "//"})
            if (key == word) return true;
        return false;
    }

    void AddComponent(SceneObject* object, const std::string& key, const Json& fields, const std::string& where) {
        std::string name = key.substr(0, key.find(' '));
        int wanted = name.size() == key.size() ? 1 : std::atoi(key.c_str() + name.size());
        const ComponentKind* kind = ComponentKind::Find(name);
        if (!kind) return Fault(where, Format("unknown component \"{0}\"", name));
        if (!fields.IsObject()) return Fault(where, Format("\"{0}\" takes an object", key));
        Component* component = nullptr;
        for (Component* present : object->GetComponents())
            if (present->GetKind() == kind && --wanted == 0) component = present;
        if (!component) component = object->Add(kind);
        if (fields["Enabled"].IsBool()) component->SetEnabled(fields["Enabled"].Bool());
        pending.push_back({component, &fields, where + "." + key});
    }

    static SceneObject* FindReferred(std::string_view path, SceneObject* own, SceneObject* root) {
        if (path.empty()) return own;
        for (const SceneObject* above : {own, root})
            if (SceneObject* found = above->Find(path)) return found;
        const std::string_view first = path.substr(0, path.find('/'));
        SceneObject* found = root->GetName() == first ? root : root->FindDeep(first);
        return found && first.size() < path.size() ? found->Find(path.substr(first.size() + 1)) : found;
    }

    void ReadFields(SceneObject* root) {
        std::vector<std::string_view> names;
        for (Pending& one : pending) {
            struct Context {
                Builder* builder;
                SceneObject *root, *own;
                const std::string* where;
            } context{this, root, &one.component->GetObject(), &one.where};
            Fields f(Fields::Mode::Read, one.where);
            f.Source = one.fields;
            f.Context = &context;
            f.Resolve = [](void* c, std::string_view path) -> Object* {
                auto& it = *static_cast<Context*>(c);
                SceneObject* found = FindReferred(path, it.own, it.root);
                if (!found) it.builder->Fault(*it.where, Format("nothing stands at \"{0}\"", path));
                return found;
            };
            names.assign({"//", "Enabled"});
            f.Names = &names;
            one.component->Describe(f);
            for (auto& [key, value] : one.fields->Entries())
                if (std::ranges::find(names, key) == names.end())
                    Fault(one.where, Format("unknown field \"{0}\"", key));
        }
        pending.clear();
    }

    void Place(SceneObject* object, const Json& json, const std::string& where);
    void PlaceRect(RectTransform& rect, const Json& json, Vec2 at, const std::string& where);
    Vec2 ReadAnchor(const std::string& name, const std::string& where);

    std::string file;
    std::vector<Pending> pending;
    int depth = 0;
};

}  // namespace

static bool Numbers(const Json& json, std::initializer_list<float*> to) {
    if (json.Size() < to.size()) return false;
    for (int i = 0; float* v : to) *v = json[i++].Float(*v);
    return true;
}

namespace {

void Builder::Place(SceneObject* object, const Json& json, const std::string& where) {
    Transform& transform = object->GetTransform();
    if (const Json& scale = json["scale"]; scale.IsNumber()) {
        transform.SetLocalScale(scale.Float());
    } else if (scale.IsArray()) {
        Vec3 v{1, 1, 1};
        if (!Numbers(scale, {&v.x, &v.y, &v.z}) && !Numbers(scale, {&v.x, &v.y})) Fault(where, "wrong \"scale\"");
        transform.SetLocalScale(v);
    }
    if (json.Has("angle")) transform.SetLocalRotation(json["angle"].Float());
    Vec3 at;
    const Json& atJson = json["at"];
    if (!atJson.IsNull() && !Numbers(atJson, {&at.x, &at.y, &at.z}) && !Numbers(atJson, {&at.x, &at.y}))
        Fault(where, "wrong \"at\"");
    if (RectTransform* rect = object->GetRect()) PlaceRect(*rect, json, at.XY(), where);
    else if (!atJson.IsNull()) transform.SetLocalPosition(at);
}

/// "top right" and the like: a place in the parent.
Vec2 Builder::ReadAnchor(const std::string& name, const std::string& where) {
    Vec2 place{.5f, .5f};
    std::size_t known = 0;
    auto has = [&](std::string_view word) {
        return name.find(word) != std::string::npos ? known += word.size(), true : false;
    };
    if (has("left")) place.x = 0;
    if (has("right")) place.x = 1;
    if (has("top")) place.y = 1;
    if (has("bottom")) place.y = 0;
    has("center");
    if (known + (name.find(' ') != std::string::npos) != name.size())
        Fault(where, Format("unknown anchor \"{0}\"", name));
    return place;
}

void Builder::PlaceRect(RectTransform& rect, const Json& json, Vec2 at, const std::string& where) {
    Vec2 min = rect.GetAnchorMin(), max = rect.GetAnchorMax(), pivot = rect.GetPivot(), named{.5f, .5f};
    if (const Json& anchor = json["anchor"]; anchor.IsText()) {
        min = max = named = ReadAnchor(anchor.Text(), where);
    } else if (anchor.Size() == 4) {
        Numbers(anchor, {&min.x, &min.y, &max.x, &max.y});
    } else if (anchor.Size() == 2) {
        Numbers(anchor, {&min.x, &min.y});
        max = min;
    } else if (!anchor.IsNull()) {
        Fault(where, "wrong \"anchor\"");
    }
    if (json["pivot"].Text() == "same") pivot = named;
    else if (json.Has("pivot") && !Numbers(json["pivot"], {&pivot.x, &pivot.y})) Fault(where, "wrong \"pivot\"");
    rect.SetPivot(pivot);

    if (const Json& margins = json["margins"]; !margins.IsNull()) {
        float l = margins.Float(), t = l, r = l, b = l;
        if (!margins.IsNumber() && !Numbers(margins, {&l, &t, &r, &b})) Fault(where, "wrong \"margins\"");
        rect.SetAnchors({0, 0}, {1, 1});
        rect.SetOffsets({l, b}, {-r, -t});
        return;
    }
    rect.SetAnchors(min, max);
    Vec2 size = rect.GetSizeDelta();
    if (json.Has("size") && !Numbers(json["size"], {&size.x, &size.y})) Fault(where, "wrong \"size\"");
    rect.SetSizeDelta(size);
    if (Vec2 corner; json.Has("corner")) {
        if (!Numbers(json["corner"], {&corner.x, &corner.y})) Fault(where, "wrong \"corner\"");
        rect.PlaceFromTopLeft(corner, size);
    } else if (json.Has("at")) {
        rect.SetAnchoredPosition(at);
    }
}

const Json* Builder::Source(const std::string& id) {
    auto found = store->read.find(id);
    if (found != store->read.end()) return found->second.json.IsNull() ? nullptr : &found->second.json;
    std::string path(store->FileOf(id));
    if (path.empty()) return nullptr;
    Read& read = store->read[id];
    read.file = path;
    read.json = Files::ReadShippedJson(path);
    return read.json.IsNull() ? nullptr : &read.json;
}

}  // namespace

SceneObject* Templates::Find(std::string_view id) {
    auto found = store->read.find(id);
    if (found == store->read.end()) {
        std::string path(store->FileOf(id));
        if (path.empty()) return nullptr;
        found = store->read.emplace(std::string(id), Read{Files::ReadShippedJson(path), path}).first;
    }
    Read& read = found->second;
    if (!read.original && !read.faulty && !read.json.IsNull()) {
        Builder builder(read.file);
        SceneObject* made = builder.Build(id, read.json);
        // Including others may have moved nothing here: a map keeps its places.
        read.original = made;
        read.faulty = !made;
    }
    return read.original;
}

SceneObject* Templates::Instantiate(std::string_view id, SceneObject* parent) {
    SceneObject* original = Find(id);
    if (!original) {
        if (!Has(id)) Log::Warning("There is no template \"{0}\"", id);
        return nullptr;
    }
    return original->Clone(parent);
}

bool Templates::Has(std::string_view id) {
    auto found = store->read.find(id);
    return found != store->read.end() ? !found->second.json.IsNull() : !store->FileOf(id).empty();
}

bool Templates::Load(std::string_view id, std::string_view text) {
    std::string error;
    Json json = Json::Parse(text, &error);
    if (json.IsNull()) {
        Log::Error("Template {0}: {1}", id, error);
        return false;
    }
    Unload(id);
    Read& read = store->read[std::string(id)];
    read.json = std::move(json);
    read.file = id;
    Builder builder(id);
    read.original = builder.Build(id, read.json);
    read.faulty = !read.original;
    return read.original && !builder.Faulty;
}

void Templates::Unload(std::string_view id) {
    auto found = store->read.find(id);
    if (found == store->read.end()) return;
    if (found->second.original) found->second.original->Destroy();
    store->read.erase(found);
}

}  // namespace Engine
