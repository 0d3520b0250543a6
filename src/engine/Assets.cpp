#include "engine/Assets.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Graphics.h"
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
    std::vector<std::string> names;  // of its sprites
};
struct Place {
    Sprite shown;
    const Atlas* atlas = nullptr;  // that it comes from
    Sprite picture;                // a single one of that name; shown while there is no atlas with one
    std::unique_ptr<Texture> page;

    void ShowPicture() {
        if (page) shown = picture;
        else shown.texture = nullptr;
    }
};
struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};
struct Shelf {
    std::unordered_map<std::string, std::unique_ptr<Atlas>> atlases;
    std::unordered_map<std::string, Place, NameHash, std::equal_to<>> places;  // keeps them where they are
};
Static<Shelf> shelf;

}  // namespace

static Sprite ReadSprite(const Json& json, const Atlas& atlas) {
    Sprite s;
    s.name = json["Name"].Text();
    auto page = std::size_t(json["Page"].Int());
    if (page >= atlas.pages.size()) return {};
    s.texture = atlas.pages[page].get();
    auto width = float(s.texture->GetWidth()), height = float(s.texture->GetHeight());
    s.uv = {
        json["X"].Float() / width, json["Y"].Float() / height, json["W"].Float() / width, json["H"].Float() / height};
    if (const Json& o = json["Opaque"]; o.Size() == 4) {
        constexpr float edge = 8;  // smaller copies of the page mix it with what is beside
        s.opaque = {(json["X"].Float() + o[0].Float() + edge) / width,
            (json["Y"].Float() + o[1].Float() + edge) / height, (o[2].Float() - 2 * edge) / width,
            (o[3].Float() - 2 * edge) / height};
    }
    s.size = {json["SourceWidth"].Float(), json["SourceHeight"].Float()};
    // The index counts from the top.
    s.trimmed = {json["OffsetX"].Float(), s.size.y - json["OffsetY"].Float() - json["Height"].Float(),
        json["Width"].Float(), json["Height"].Float()};
    if (json.Has("Pivot")) s.pivot = {json["Pivot"][0].Float(), json["Pivot"][1].Float()};
    const Json& slices = json["Slices"];
    s.left = slices[0].Float(), s.top = slices[1].Float(), s.right = slices[2].Float(), s.bottom = slices[3].Float();
    return s;
}

const Sprite* Sprites::Find(std::string_view name) {
    auto found = shelf->places.find(name);
    return found != shelf->places.end() && found->second.shown.texture ? &found->second.shown : nullptr;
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
    std::vector<Sprite> sprites;
    for (const Json& item : index["Sprites"].Items()) {
        Sprite sprite = ReadSprite(item, *atlas);
        if (!sprite.texture) {
            Log::Error("{0}: {1} stands on a page that isn't there", path, item["Name"].Text());
            return false;
        }
        atlas->names.push_back(sprite.name);
        sprites.push_back(std::move(sprite));
    }
    for (auto& page : atlas->pages) {
        auto stands = [&](const Sprite& s) { return s.texture == page.get(); };
        bool alone = std::ranges::count_if(sprites, stands) == 1;
        if (alone) page->SetAlone();
        if (alone && page->GetWidth() * page->GetHeight() > 1'000'000) page->SetLarge();
    }
    for (Sprite& sprite : sprites) {
        Place& place = shelf->places[sprite.name];
        if (place.atlas) {
            Log::Error("{0}: there is a sprite {1} already", path, sprite.name);
            continue;
        }
        place.atlas = atlas.get();
        place.shown = std::move(sprite);
    }
    shelf->atlases.emplace(std::move(key), std::move(atlas));
    return true;
}

void Sprites::UnloadAtlas(std::string_view path) {
    auto found = shelf->atlases.find(std::string(path));
    if (found == shelf->atlases.end()) return;
    for (const std::string& name : found->second->names)
        if (Place& place = shelf->places[name]; place.atlas == found->second.get()) {
            place.atlas = nullptr;
            place.ShowPicture();
        }
    shelf->atlases.erase(found);
}

void Sprites::Prepare(std::string_view name) {
    if (App::Options().driven) return;  // scripts draw little
    if (const Sprite* sprite = Find(name); sprite && sprite->texture) sprite->texture->StartReading();
}

void Sprites::TendPages() {
    if (!Graphics::CountDraws()) return;  // what the first picture needs comes first
    constexpr unsigned Unseen = 600;      // pictures: ten seconds
    bool busy = Graphics::BuildAhead();
    for (const auto& [path, atlas] : shelf->atlases)
        for (const auto& page : atlas->pages) {
            if (page->IsAlone()) Graphics::ForgetUnseen(*page, Unseen);
            else busy = busy || page->IsReading() || page->StartReading() || Graphics::SendAhead(*page);
        }
}

std::vector<std::string> Sprites::Names(std::string_view path) {
    auto found = shelf->atlases.find(std::string(path));
    return found == shelf->atlases.end() ? std::vector<std::string>() : found->second->names;
}

const Sprite* Sprites::FromPicture(std::string_view name, std::string_view data, Vec2 pivot) {
    Picture picture = Picture::Read(data);
    if (picture.IsEmpty()) return nullptr;
    auto page = std::make_unique<Texture>(picture.width, picture.height);
    page->Write(0, 0, picture.width, picture.height, picture.pixels.data());
    Place& place = shelf->places[std::string(name)];
    place.page = std::move(page);
    place.picture = {};
    place.picture.name = name;
    place.picture.texture = place.page.get();
    place.picture.uv = {0, 0, 1, 1};
    place.picture.size = {float(picture.width), float(picture.height)};
    place.picture.trimmed = {0, 0, place.picture.size.x, place.picture.size.y};
    place.picture.pivot = pivot;
    if (!place.atlas) place.ShowPicture();
    return &place.shown;
}

void Sprites::Remove(std::string_view name) {
    auto found = shelf->places.find(name);
    if (found == shelf->places.end()) return;
    found->second.page.reset();
    if (!found->second.atlas) found->second.ShowPicture();
}

}  // namespace Engine
