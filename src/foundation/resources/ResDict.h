#pragma once
#include "engine/Json.h"
#include "engine/SceneObject.h"
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {
class Clip;
class Material;
class Sound;
struct Sprite;
}  // namespace Engine

namespace Games {

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};
template <class T> using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

class IResDict {
public:
    virtual ~IResDict() = default;
    virtual bool Has(std::string_view id) const = 0;
    virtual void Remove(std::string_view id) = 0;
    bool Has(const std::vector<std::string>& ids) const {
        for (auto& id : ids)
            if (!Has(id)) return false;
        return true;
    }
};

/// Loaded resources of one kind by id. The first under an id stays.
/// What ships with the game is found also when nobody has loaded it: then it is loaded on the spot.
template <class T> class ResDict : public IResDict {
public:
    TextMap<T> Items;

    bool Has(std::string_view id) const override { return Items.contains(id); }
    using IResDict::Has;
    void Remove(std::string_view id) override {
        if (auto found = Items.find(id); found != Items.end()) Items.erase(found);
    }
    void Add(std::string_view id, T item) { Items.try_emplace(std::string(id), std::move(item)); }
    /// None when there is no such resource.
    const T* Find(std::string_view id);
};

/// Resources that the engine keeps by name: the dictionary knows which were loaded.
class ResNames : public IResDict {
public:
    bool Has(std::string_view id) const override { return names.contains(id); }
    using IResDict::Has;
    void Remove(std::string_view id) override {
        if (auto found = names.find(id); found != names.end()) names.erase(found);
    }
    void Add(std::string_view id) { names.try_emplace(std::string(id)); }

private:
    TextMap<char> names;
};

/// View templates.
class ResPrefabs : public ResNames {
public:
    static constexpr std::string_view Empty = "Empty", Image = "Image", Sprite = "Sprite";

    /// The hidden original; none when there is no such template.
    Engine::SceneObject* Find(std::string_view id);
    /// A new view; none when there is no such template.
    Engine::SceneObject* Instantiate(std::string_view id, Engine::SceneObject* parent = nullptr);
    /// The part of that type of a new view.
    template <class T> T* Instantiate(std::string_view id, Engine::SceneObject* parent = nullptr) {
        auto* view = Instantiate(id, parent);
        return view ? view->Get<T>() : nullptr;
    }
    void Remove(std::string_view id) override;
};

class ResSprites : public ResNames {
public:
    bool Has(std::string_view id) const override;
    using IResDict::Has;
    const Engine::Sprite* Find(std::string_view id);
    void Remove(std::string_view id) override;
    /// From a whole picture in memory; false when it is none. The first under an id stays, but a sprite of an atlas
    /// goes before one of its name.
    bool Add(std::string_view id, std::string_view picture, float pivotX, float pivotY);
    /// All sprites of an atlas, by the path of its index; false when it can't be loaded.
    bool AddAtlas(std::string_view id, std::string_view path);

private:
    TextMap<std::string> atlases;  // path by id
};

/// Texts: settings, levels and the like.
class ResTextFiles : public ResDict<std::string> {
public:
    /// Null, with a line in the log, when there is no such text or it is no JSON.
    Engine::Json ReadJson(std::string_view id);
};

class ResSwfClips : public ResNames {
public:
    const Engine::Clip* Find(std::string_view id);
};

class ResMaterials : public ResNames {
public:
    /// None, with a line in the log, when there is no such material.
    const Engine::Material* Find(std::string_view id);
};

class ResAudioClips : public ResNames {
public:
    const Engine::Sound* Find(std::string_view id);
    void Remove(std::string_view id) override;
};

}  // namespace Games
