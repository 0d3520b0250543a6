/*
 * Loads a bundle and spreads its contents over the dictionaries of Res. StartLoading takes the
 * content from the cache or leaves the request to the base class; Arrive then opens the JSON and
 * starts UnpackInTurn. That coroutine waits for the bundles this one depends on, unpacks asset by
 * asset and calls Complete. The arrived flag is set from opening until unpacking ends, and other
 * bundles read it through IsWaitingFor to break circular waits.
 */
#include "foundation/resources/ResFileBundle.h"
#include "engine/Audio.h"
#include "engine/Base64.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/Templates.h"
#include "foundation/resources/Res.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

using Engine::Json;

ResFileBundle::~ResFileBundle() { unpacking.Kill(); }

void ResFileBundle::Init(ResAsset& asset, const Json& node) {
    ResFile::Init(asset, node);
    for (const Json& id : node["Dependencies"].Items()) dependencies.push_back(id.Text());
}

void ResFileBundle::AddTextReader(std::string_view id, Reader reader) {
    if (!textReaders.try_emplace(std::string(id), std::move(reader)).second)
        throw std::logic_error("There is a reader already for " + std::string(id));
}

void ResFileBundle::StartLoading() {
    // Here no content is fetched: an empty bundle goes through UnpackInTurn, so dependencies still
    // load first and completion comes the same way.
    if (Res::Settings->LoadBundlesFromEditor) {
        arrived = true;
        unpacking = UnpackInTurn({});
        return;
    }
    if (IsCached())
        if (auto data = Res::Cache->Read(Id(), Version)) return Arrive(std::move(*data));
    ResFile::StartLoading();
}

Json ResFileBundle::Open(std::string_view data) {
    std::string unpacked, error;
    // data is only a view, so unpacked must live until Parse is through with it.
    if (Engine::Gzip::IsPacked(data)) data = unpacked = Engine::Gzip::Unpack(data);
    Json bundle = Json::Parse(data, &error);
    if (!bundle["Assets"].IsArray())
        throw std::runtime_error("no bundle: " + (error.empty() ? "it lists no assets" : error));
    return bundle;
}

void ResFileBundle::Arrive(std::string data) {
    Json bundle;
    try {
        bundle = Open(data);
    } catch (const std::exception& e) {
        // Without this a later start would read the same unusable copy from the cache again.
        if (IsCached()) Res::Cache->ClearBundleVersion(Id(), Version);
        return FailTry(Engine::WebResult::DataProcessingError, e.what());
    }
    // What just came from the cache isn't written again. Nobody waits for Keep, so unpacking
    // doesn't depend on the write. data is given away only after Open has read it.
    if (IsCached() && !Res::Cache->IsCachedVersion(Id(), Version))
        Res::Cache->Keep(Id(), Version, std::move(data)).Forget();
    arrived = true;
    unpacking = UnpackInTurn(std::move(bundle));
}

/// Bundles that need one another don't wait for one another.
bool ResFileBundle::IsWaitingFor(const ResFile* file) const {
    if (!arrived || Loaded) return false;
    auto files = Asset->Files();
    return std::ranges::find(files, file) != files.end();
}

Engine::Async<> ResFileBundle::UnpackInTurn(Json bundle) {
    for (const std::string& id : dependencies) {
        ResAsset* asset = Res::Assets->Find(id);
        ResFile* needed = asset ? asset->File : nullptr;
        if (!needed || needed == this) continue;
        auto* other = dynamic_cast<ResFileBundle*>(needed);
        // Loaded is also true for a dependency that failed, so its error doesn't block this
        // bundle. Say A and B need each other: A arrives and loads B; when B arrives, it finds A
        // waiting for it, goes on and unpacks first, and A follows once B is loaded.
        while (!needed->Loaded && !(other && other->IsWaitingFor(this))) {
            if (!needed->Loading) needed->Load();
            if (!needed->Loaded) co_await Engine::NextFrame();
        }
    }
    UnpackAll(bundle);
    // Readers serve one unpacking; for a load after Unload they must be added again.
    textReaders.clear();
    arrived = false;
    Complete();
}

void ResFileBundle::Unload() {
    // Kill comes first, or the coroutine could go on and complete a file that is already unloaded.
    unpacking.Kill();
    arrived = false;
    ResFile::Unload();
}

void ResFileBundle::Unpack(std::string_view data) { UnpackAll(Open(data)); }

void ResFileBundle::UnpackAll(const Json& bundle) {
    for (const Json& asset : bundle["Assets"].Items()) {
        const std::string &name = asset["Name"].Text(), &kind = asset["Kind"].Text();
        // An asset that fails is logged and the rest still unpack, so a bundle can complete
        // without an error though something in it is missing.
        try {
            UnpackAsset(name, kind, asset);
        } catch (const std::exception& e) {
            Engine::Log::Error("{0} in bundle {1}: {2}", name, Id(), e.what());
        }
    }
}

void ResFileBundle::UnpackAsset(std::string_view name, std::string_view kind, const Json& asset) {
    const std::string& file = asset["File"].Text();
    const Json& data = asset["Data"];
    bool shipped = !file.empty();
    auto text = [&] {
        if (!shipped) return data.IsText() ? data.Text() : data.Dump();
        auto content = Engine::Files::ReadShipped(file);
        if (!content) throw std::runtime_error("there is no file " + file);
        return std::move(*content);
    };
    auto json = [&] {
        std::string error;
        Json read = Json::Parse(text(), &error);
        if (!error.empty()) throw std::runtime_error(error);
        return read;
    };
    auto check = [](bool good) {
        if (!good) throw std::runtime_error("it can't be read");
    };

    // What ships, the engine reads by itself at its first use. Of two under one name the first stays.
    auto take = [&](auto& names, auto load) {
        // Shipped content is only registered by name. For the rest, load runs unless the name is
        // known, and a false from it throws before the name is added.
        check(shipped || names->Has(name) || load());
        names->Add(name);
    };

    if (kind == "Template" || kind == "Particles") {
        take(Res::Prefabs, [&] { return Engine::Templates::Load(name, text()); });
    } else if (kind == "Clip") {
        take(Res::SwfClips, [&] { return Engine::Clip::Load(name, text()); });
    } else if (kind == "Sound") {
        take(Res::AudioClips, [&] { return Engine::Sound::FromData(name, Engine::Base64::Decode(data.Text())); });
    } else if (kind == "Material") {
        take(Res::Materials, [&] { return Engine::Material::Load(name, text()); });
    } else if (kind == "Atlas") {
        check(shipped && Res::Sprites->AddAtlas(name, file));
    } else if (kind == "Sprite") {
        if (!shipped) check(Res::Sprites->Add(name, Engine::Base64::Decode(data.Text()), .5f, .5f));
        else check(Res::Sprites->AddAtlas(name, file));
    } else if (kind == "Text") {
        UnpackText(name, text());
    } else if (kind == "Data") {
        Res::ScriptableObjects->Add(name, json());
    } else {
        Engine::Log::Error("Unknown asset: {0} in bundle: {1}", name, Id());
    }
}

void ResFileBundle::UnpackText(std::string_view name, const std::string& text) {
    // Texts that the catalogue doesn't know are dropped. A reader for exactly this name goes
    // first, then ReadTexts for names containing "_texts"; what is left goes to TextFiles.
    if (!Res::Assets->Has(name)) return;
    if (auto found = textReaders.find(name); found != textReaders.end()) found->second(text);
    else if (name.find("_texts") != name.npos && Res::Settings->ReadTexts) Res::Settings->ReadTexts(text);
    else Res::TextFiles->Add(name, text);
}

}  // namespace Games
