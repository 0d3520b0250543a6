#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Texture.h"
#include <algorithm>
#include <memory>
#include <unordered_map>

namespace Engine {

namespace {

struct Atlas {
    std::vector<std::unique_ptr<Texture>> pages;
    std::vector<Sprite> sprites;
};
struct OwnSprite {
    std::unique_ptr<Texture> page;
    Sprite sprite;
};
struct Shelf {
    std::unordered_map<std::string, std::unique_ptr<Atlas>> atlases;
    std::unordered_map<std::string, std::unique_ptr<OwnSprite>> own;
    std::unordered_map<std::string_view, const Sprite*> byName;
};
Static<Shelf> shelf;

Sprite ReadSprite(const Json& json, const Atlas& atlas) {
    Sprite s;
    s.name = json["Name"].Text();
    auto page = static_cast<std::size_t>(json["Page"].Int());
    if (page >= atlas.pages.size()) return {};
    s.texture = atlas.pages[page].get();
    auto width = static_cast<float>(s.texture->GetWidth()), height = static_cast<float>(s.texture->GetHeight());
    s.uv = {
        json["X"].Float() / width, json["Y"].Float() / height, json["W"].Float() / width, json["H"].Float() / height};
    s.size = {json["SourceWidth"].Float(), json["SourceHeight"].Float()};
    // The index counts from the top.
    s.trimmed = {json["OffsetX"].Float(), s.size.y - json["OffsetY"].Float() - json["Height"].Float(),
        json["Width"].Float(), json["Height"].Float()};
    if (json.Has("Pivot")) s.pivot = {json["Pivot"][0].Float(), json["Pivot"][1].Float()};
    const Json& slices = json["Slices"];
    s.left = slices[0].Float(), s.top = slices[1].Float(), s.right = slices[2].Float(), s.bottom = slices[3].Float();
    return s;
}

}  // namespace

const Sprite* Sprites::Find(std::string_view name) {
    auto found = shelf->byName.find(name);
    return found == shelf->byName.end() ? nullptr : found->second;
}

bool Sprites::LoadAtlas(std::string_view path) {
    std::string key(path);
    if (shelf->atlases.contains(key)) return true;
    Json index = Files::ReadShippedJson(path);
    if (!index.IsObject()) return false;
    auto atlas = std::make_unique<Atlas>();
    std::string folder = key.substr(0, key.rfind('/') + 1);
    for (const Json& page : index["Pages"].Items()) {
        atlas->pages.push_back(Texture::Load(folder + page.Text()));
        if (!atlas->pages.back()) return false;
    }
    auto items = index["Sprites"].Items();
    atlas->sprites.reserve(items.size());
    for (const Json& item : items) {
        Sprite sprite = ReadSprite(item, *atlas);
        if (!sprite.texture) {
            Log::Error("{0}: {1} stands on a page that isn't there", path, item["Name"].Text());
            return false;
        }
        atlas->sprites.push_back(std::move(sprite));
    }
    for (auto& page : atlas->pages) {
        auto stands = [&](const Sprite& s) { return s.texture == page.get(); };
        bool alone = std::count_if(atlas->sprites.begin(), atlas->sprites.end(), stands) == 1;
        if (alone && page->GetWidth() * page->GetHeight() > 1'000'000) page->SetLarge();
    }
    for (const Sprite& sprite : atlas->sprites)
        if (!shelf->byName.emplace(sprite.name, &sprite).second)
            Log::Error("{0}: there is a sprite {1} already", path, sprite.name);
    shelf->atlases.emplace(std::move(key), std::move(atlas));
    return true;
}

void Sprites::UnloadAtlas(std::string_view path) {
    auto found = shelf->atlases.find(std::string(path));
    if (found == shelf->atlases.end()) return;
    for (const Sprite& sprite : found->second->sprites)
        if (Find(sprite.name) == &sprite) shelf->byName.erase(sprite.name);
    shelf->atlases.erase(found);
}

std::vector<std::string> Sprites::Names(std::string_view path) {
    std::vector<std::string> names;
    auto found = shelf->atlases.find(std::string(path));
    if (found != shelf->atlases.end())
        for (const Sprite& sprite : found->second->sprites) names.push_back(sprite.name);
    return names;
}

const Sprite* Sprites::FromPicture(std::string_view name, std::string_view data, Vec2 pivot) {
    Picture picture = Picture::Read(data);
    if (picture.IsEmpty()) return nullptr;
    auto page = std::make_unique<Texture>(picture.width, picture.height);
    page->Write(0, 0, picture.width, picture.height, picture.pixels.data());
    auto& own = shelf->own[std::string(name)];
    // The sprite stays where it is, so whoever shows the old picture shows the new one.
    if (!own) own = std::make_unique<OwnSprite>();
    own->page = std::move(page);
    Sprite& sprite = own->sprite;
    sprite.name = name;
    sprite.texture = own->page.get();
    sprite.uv = {0, 0, 1, 1};
    sprite.size = {static_cast<float>(picture.width), static_cast<float>(picture.height)};
    sprite.trimmed = {0, 0, sprite.size.x, sprite.size.y};
    sprite.pivot = pivot;
    shelf->byName.try_emplace(sprite.name, &sprite);
    return &sprite;
}

void Sprites::Remove(std::string_view name) {
    auto found = shelf->own.find(std::string(name));
    if (found == shelf->own.end()) return;
    if (Find(name) == &found->second->sprite) shelf->byName.erase(name);
    shelf->own.erase(found);
}

}  // namespace Engine
