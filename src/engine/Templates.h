#pragma once
#include "engine/SceneObject.h"

namespace Engine {

/// Views described in JSON: a tree of objects with components. templates/**/ID.json and particles/**/ID.json; the
/// format stands at the top of Templates.cpp. Each is built once, hidden, and copied from then on.
class Templates {
public:
    /// A copy under the parent, its local placement as written. None when there is no such template.
    static SceneObject* Instantiate(std::string_view id, SceneObject* parent = nullptr);
    template <class T> static T* Instantiate(std::string_view id, SceneObject* parent = nullptr) {
        SceneObject* object = Instantiate(id, parent);
        return object ? object->Get<T>() : nullptr;
    }
    /// The hidden original, to read what stands in it.
    static SceneObject* Find(std::string_view id);
    static bool Has(std::string_view id);
    /// Reads one from a text, for what was downloaded and for tests; false and a log line when it is faulty.
    static bool Load(std::string_view id, std::string_view json);
    static void Unload(std::string_view id);
};

}  // namespace Engine
