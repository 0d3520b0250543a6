#include "foundation/resources/Res.h"
#include "engine/Assets.h"
#include "engine/Audio.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/Templates.h"
#include "foundation/resources/ResFile.h"
#include "foundation/resources/ResLoader.h"

namespace Games {

namespace {
constexpr std::string_view Catalogue = "resources_common";
}

void Res::Init(std::string resourcesPath, std::string resourcesVersion) {
    Settings->Init(std::move(resourcesPath), std::move(resourcesVersion));
    Cache->Init();
}

bool Res::Loaded(std::string_view id, bool includingCompletedWithError) {
    return Assets->Loaded(id, includingCompletedWithError);
}
bool Res::Loaded(const std::vector<std::string>& ids, bool includingCompletedWithError) {
    for (auto& id : ids)
        if (!Loaded(id, includingCompletedWithError)) return false;
    return true;
}

void Res::Preload(const std::vector<std::string>& ids) {
    auto* loader = ResLoader::Create();
    loader->Add(ids);
    loader->Load({loader, &ResLoader::Kill});
}

bool Res::Require(std::string_view id) {
    if (!Assets->Has(Catalogue)) {
        Assets->AddNew(Catalogue, std::string(Catalogue) + ".json", false);
        if (auto text = Engine::Files::ReadShipped(std::string(Catalogue) + ".json")) Assets->ReadSettings(*text);
    }
    ResAsset* asset = Assets->Find(id);
    if (!asset) return false;
    for (ResFile* file : asset->Files()) file->TakeNow();
    return true;
}

Engine::SceneObject* ResPrefabs::Find(std::string_view id) {
    if (!Has(id)) Res::Require(id);
    return Engine::Templates::Find(id);
}
Engine::SceneObject* ResPrefabs::Instantiate(std::string_view id, Engine::SceneObject* parent) {
    if (!Has(id)) Res::Require(id);
    return Engine::Templates::Instantiate(id, parent);
}
void ResPrefabs::Remove(std::string_view id) {
    ResNames::Remove(id);
    Engine::Templates::Unload(id);
}

bool ResSprites::Has(std::string_view id) const { return Engine::Sprites::Has(id) || atlases.contains(id); }
const Engine::Sprite* ResSprites::Find(std::string_view id) {
    auto* sprite = Engine::Sprites::Find(id);
    return !sprite && Res::Require(id) ? Engine::Sprites::Find(id) : sprite;
}
void ResSprites::Remove(std::string_view id) {
    if (auto found = atlases.find(id); found != atlases.end()) {
        const std::string path = std::move(found->second);
        atlases.erase(found);
        // Several bundles may name one atlas: the last takes it away.
        if (std::ranges::none_of(atlases, [&](const auto& other) { return other.second == path; }))
            Engine::Sprites::UnloadAtlas(path);
    } else if (ResNames::Has(id)) {
        ResNames::Remove(id);
        Engine::Sprites::Remove(id);
    }
}
bool ResSprites::Add(std::string_view id, std::string_view picture, float pivotX, float pivotY) {
    if (ResNames::Has(id)) return true;
    if (!Engine::Sprites::FromPicture(id, picture, {pivotX, pivotY})) return false;
    ResNames::Add(id);
    return true;
}
bool ResSprites::AddAtlas(std::string_view id, std::string_view path) {
    if (!Engine::Sprites::LoadAtlas(path)) return false;
    atlases.try_emplace(std::string(id), path);
    return true;
}

Engine::Json ResTextFiles::ReadJson(std::string_view id) {
    const std::string* text = Find(id);
    if (!text || text->empty()) {
        Engine::Log::Error("Can't find {0}", id);
        return {};
    }
    std::string error;
    Engine::Json json = Engine::Json::Parse(*text, &error);
    if (!error.empty()) Engine::Log::Error("{0}: {1}", id, error);
    return json;
}

const Engine::Clip* ResSwfClips::Find(std::string_view id) {
    if (!Has(id)) Res::Require(id);
    return Engine::Clip::Find(id);
}

const Engine::Material* ResMaterials::Find(std::string_view id) {
    if (!Has(id)) Res::Require(id);
    return Engine::Material::Find(id);
}

const Engine::Sound* ResAudioClips::Find(std::string_view id) { return Engine::Sound::Find(id); }
void ResAudioClips::Remove(std::string_view id) {
    ResNames::Remove(id);
    Engine::Sound::Unload(id);
}

}  // namespace Games
