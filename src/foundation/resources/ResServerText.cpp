/*
 * Fetches a text from the content server and falls back on the device's copy when there is no
 * network or the download fails. Either way ends in Complete, which reports to the caller.
 */
#include "foundation/resources/ResServerText.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResAssetsLoader.h"

namespace Games {

void ResServerText::Load(Reader read, Engine::Call<void(bool)> complete) {
    // A set reader marks a load in progress. The callback of a call left out here is dropped with
    // it.
    if (reader) return;
    reader = std::move(read);
    onComplete = std::move(complete);
    if (Engine::App::GetNetwork() == Engine::App::Network::None) return ReadCopy();
    Res::Assets->AddServerRes(id, "extended_resources/levels/" + std::to_string(Version) + '/' + File());
    auto take = [this](const std::string& text) {
        // The reader goes first: if it throws, Write isn't reached and the old copy stays.
        reader(text);
        Engine::Files::Write(File(), text);
    };
    ResAssetsLoader::Load(id, take, [this] { Complete(true); }, {this, &ResServerText::ReadCopy});
}

void ResServerText::ReadCopy() {
    auto text = Engine::Files::Read(File());
    if (!text) return Complete(false);
    try {
        reader(*text);
    } catch (const std::exception& e) {
        Engine::Log::Error("{0}: {1}", File(), e.what());
        return Complete(false);
    }
    Complete(true);
}

void ResServerText::Complete(bool found) {
    // Both members are emptied before the call, so the callback can start a new Load.
    reader = nullptr;
    if (auto call = std::exchange(onComplete, {})) call(found);
}

void ResServerText::Clear() { Engine::Files::Delete(File()); }

}  // namespace Games
