/*
 * Runs a ResLoader for a single text file, hands the text to a reader and then calls one of two
 * callbacks.
 */
#include "foundation/resources/ResAssetsLoader.h"
#include "engine/Async.h"
#include "foundation/resources/ResLoader.h"

namespace Games {

// The id and the callbacks are taken by value because they must live in the coroutine until the
// load ends, after Load has returned.
static Engine::Async<> LoadFile(std::string id, Engine::Call<void(const std::string&)> reader,
    Engine::Call<void()> onComplete, Engine::Call<void()> onError) {
    ResLoader* loader = ResLoader::Create();
    loader->AddTextFileWithReader(id, std::move(reader));
    co_await loader->Load();
    auto& call = loader->Error() ? onError : onComplete;
    loader->Kill();
    if (call) call();
}

void ResAssetsLoader::Load(std::string_view id, Engine::Call<void(const std::string&)> reader,
    Engine::Call<void()> onComplete, Engine::Call<void()> onError) {
    LoadFile(std::string(id), std::move(reader), std::move(onComplete), std::move(onError)).Forget();
}

}  // namespace Games
