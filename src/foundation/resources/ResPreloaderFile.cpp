/*
 * Fetches one file from the content server and stores it in the cache after a check that it came
 * whole. Load builds the address and starts the Download coroutine, which turns each kind of
 * failure into ErrorMessage and ends in Complete. Reload repeats this after a delay, and pausing
 * drops the request so that resuming starts a new one.
 */
#include "foundation/resources/ResPreloaderFile.h"
#include "engine/Enum.h"
#include "engine/Gzip.h"
#include "engine/Json.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResFile.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

const std::string& ResPreloaderFile::Id() const { return File->Id(); }
std::int64_t ResPreloaderFile::Size() const { return File->Size; }

void ResPreloaderFile::Load() {
    if (Loaded) throw std::logic_error("File already pre-loaded " + Id());
    Loading = true;
    lastProgress = 0;
    HasNoRoom = false;
    ErrorMessage.clear();
    Url = Res::Settings->ContentServer + File->Path() + ResSettings::AttemptVersion(File->Version, Attempt);
    if (!Paused) download = Download();
}

/// Networks that want a login answer everything with a page of their own, and some servers send half of a file.
static bool IsWhole(std::string_view bundle) {
    // A page that starts with "<" fails at the first character, without parsing. Packed data is
    // judged by whether it unpacks; what is inside isn't looked at.
    if (!Engine::Gzip::IsPacked(bundle)) return bundle.starts_with('{') && Engine::Json::Parse(bundle).IsObject();
    try {
        Engine::Gzip::Unpack(bundle);
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

Engine::Async<> ResPreloaderFile::Download() {
    request = std::make_unique<Engine::WebRequest>(Engine::WebRequest::Method::Get, Url);
    request->SetTimeout(Res::Settings->PreloadTimeout);
    request->SetLimit(ResSettings::LargestFile);
    co_await request->Send();
    std::string data = request->TakeData();
    Engine::WebResult result = request->GetResult();
    std::string reason = request->GetError();
    if (result == Engine::WebResult::Success && File->Type == ResFileType::Bundle && !IsWhole(data)) {
        result = Engine::WebResult::DataProcessingError;
        reason = "what came is no bundle";
    }
    // Keep runs only for content that passed the check, and a false from it is the one case that
    // sets HasNoRoom.
    if (result == Engine::WebResult::Success && !co_await Res::Cache->Keep(Id(), File->Version, std::move(data))) {
        HasNoRoom = true;
        result = Engine::WebResult::DataProcessingError;
        reason = "it can't be written";
    }
    if (result != Engine::WebResult::Success) {
        ErrorMessage = reason;
        if (auto& report = Res::Settings->ReportFailure)
            report({true, ResUtils::Hash(Id()), Engine::EnumName(result), reason, Attempt});
    }
    Complete();
}

void ResPreloaderFile::Complete() {
    // The state is final before the listeners run, as they may read it or destroy this object.
    // Nothing may follow the call.
    request.reset();
    Loaded = true;
    Loading = false;
    OnCompleteListeners(this);  // which may destroy it
}

void ResPreloaderFile::Reload() {
    CancelRequest();
    attemptTimer.Kill();
    // Load throws while this is set. Attempt goes up before the timer starts, since both the delay
    // and the address depend on it.
    Loaded = false;
    Loading = true;
    ErrorMessage.clear();
    Attempt++;
    attemptTimer.Reset();
    attemptTimer->DoAfter(ResSettings::CalcAttemptDelay(Attempt), [this] {
        attemptTimer.Kill();
        Load();
    });
}

void ResPreloaderFile::CancelRequest() {
    // The coroutine uses request when it resumes, so it has to end before the request is freed.
    download.Kill();
    request.reset();
    lastProgress = 0;
}

void ResPreloaderFile::SetPaused(bool state) {
    if (Paused == state || Loaded) return;
    Paused = state;
    Loading = !state;
    if (state) CancelRequest();
    else if (!attemptTimer) download = Download();
}

float ResPreloaderFile::GetProgress() {
    // After a failure the last progress seen remains; a paused file counts as 0 because it will
    // start over.
    if (LoadedSuccess()) return 1;
    if (Paused) return 0;
    if (request) lastProgress = std::clamp(request->GetProgress(), 0.f, 1.f);
    return lastProgress;
}

}  // namespace Games
