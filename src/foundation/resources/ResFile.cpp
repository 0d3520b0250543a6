/*
 * Takes a resource file through loading, unpacking, repeated tries and unloading. Load sets the
 * state and the address; data from the web or the disk goes to Arrive, which unpacks it into the
 * dictionaries of Res and calls Complete. A failure goes to TryReloadAfterError, which waits and
 * calls Load again or gives up through CompleteWithError. Listeners are told in Complete, on
 * success and on final failure alike. TakeNow is a side path that unpacks at once and leaves this
 * state alone.
 */
#include "foundation/resources/ResFile.h"
#include "engine/Enum.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResCache.h"
#include "foundation/resources/ResFileBundle.h"
#include "foundation/utils/Numbers.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

using Engine::Json;

// The number of files that now have an ErrorMessage: CompleteWithError adds a file when its
// message was empty, and ResetError takes it off again.
int ResFile::CountErrors = 0;

std::unique_ptr<ResFile> ResFile::Create(ResFileType type) {
    switch (type) {
        case ResFileType::Text:
            return std::make_unique<ResFileText>();
        case ResFileType::Texture:
            return std::make_unique<ResFileTexture>();
        case ResFileType::Bundle:
            return std::make_unique<ResFileBundle>();
        case ResFileType::Unknown:
            break;
    }
    throw std::runtime_error("Unknown ResFileType " + Engine::EnumName(type));
}

// Kills the retry timer, whose callback holds this file, and takes a failed file out of
// CountErrors.
ResFile::~ResFile() { StopLoading(); }

const std::string& ResFile::Id() const { return Asset->Id; }
const std::string& ResFile::Path() const { return Asset->Path; }
bool ResFile::IsExtendedOrOnServer() const {
    return Asset->HasTag(ResAssetTag::Extended) || Asset->HasTag(ResAssetTag::OnServer);
}
bool ResFile::IsCached() const { return Asset->HasTag(ResAssetTag::Cached) || Asset->HasTag(ResAssetTag::Extended); }
const std::vector<std::string>& ResFile::GetDependencies() const {
    static const std::vector<std::string> none;
    return none;
}

void ResFile::Init(ResAsset& asset, const Json& node) {
    // The throw leaves the entry unregistered when it comes from a child node, as ResAsset::Init
    // catches it there.
    if (!Engine::Files::IsSafe(asset.Path)) throw std::runtime_error("'" + asset.Path + "' is no path of a resource");
    Asset = &asset;
    Version = node["Version"].Text();
    const std::string& size = node["Size"].Text();
    const auto bytes = Numbers::TryParse<std::int64_t>(size);
    if (!bytes && !size.empty()) Engine::Log::Error("Catalogue: {0}: '{1}' is no size", asset.Id, size);
    // Text that gives no number counts as 0, and a negative size becomes 0. With the limit of
    // 2^40, several million sizes still fit into a signed 64-bit sum.
    Size = std::clamp<std::int64_t>(bytes.value_or(0), 0, std::int64_t(1) << 40);  // sums of them are shown
}

std::string ResFile::MakeUrl() const {
    if (!IsExtendedOrOnServer() || Res::Settings->LoadServerFilesFromLocal)
        return Res::Settings->ResourcesPath + Path();
    // Attempt is part of the address, so Load builds it anew on each try.
    return Res::Settings->ContentServer + Path() + ResSettings::AttemptVersion(Version, Attempt);
}

void ResFile::Load() {
    if (Loaded) throw std::logic_error("File already Loaded " + Id());
    Loading = true;
    ResetError();
    lastProgress = 0;
    // All state is set before the start, since LoadFromDisk doesn't wait and may get as far as
    // Complete before it returns.
    Url = MakeUrl();
    StartLoading();
}

Engine::Async<> ResFile::LoadFromWeb() {
    request = std::make_unique<Engine::WebRequest>(Engine::WebRequest::Method::Get, Url);
    request->SetTimeout(Res::Settings->LoadTimeout);
    request->SetLimit(ResSettings::LargestFile);
    co_await request->Send();
    if (request->GetResult() == Engine::WebResult::Success) {
        // The data is moved out of the request first, because Complete destroys the request.
        Arrive(request->TakeData());
        co_return;
    }
    const std::string reason = request->GetError();  // the next try has a request of its own
    FailTry(request->GetResult(), reason);
}

// Failed requests and data that can't be unpacked both come here, so both are logged and reported
// before the next try.
void ResFile::FailTry(Engine::WebResult result, const std::string& reason) {
    Engine::Log::Error("ResFile.LoadingFromWeb error. Id: {0}. Reason: {1}", Id(), reason);
    if (auto& report = Res::Settings->ReportFailure)
        report({false, ResUtils::Hash(Id()), Engine::EnumName(result), reason, Attempt});
    TryReloadAfterError(reason);
}

void ResFile::LoadFromDisk() {
    // Files that ship with the game go first; the same path among ordinary files is the second
    // choice.
    auto data = Engine::Files::ReadShipped(Url);
    if (!data) data = Engine::Files::Read(Url);
    if (data) return Arrive(std::move(*data));
    TryReloadAfterError((Type == ResFileType::Bundle ? "Cant load Bundle from disk: " : "File not exists: ") + Url);
}

void ResFile::Arrive(std::string data) {
    try {
        Unpack(data);
    } catch (const std::exception& e) {
        return FailTry(Engine::WebResult::DataProcessingError, e.what());
    }
    // Outside the try block, so that an exception from a listener isn't taken for bad data and
    // doesn't cause another load.
    Complete();
}

void ResFile::TryReloadAfterError(const std::string& message) {
    // Counted from the 0 that Unload sets, a maximum of 3 would give four tries, with Attempt at
    // 0, 1, 2 and 3.
    if (Attempt >= ResSettings::MaxAttemptsCount) return CompleteWithError(message);
    StopLoading();
    Loading = true;  // who listens goes on waiting
    Attempt++;
    attemptTimer.Reset();
    attemptTimer->DoAfter(ResSettings::CalcAttemptDelay(Attempt), [this] {
        attemptTimer.Kill();
        Load();
    });
}

void ResFile::CompleteWithError(std::string message) {
    if (ErrorMessage.empty()) CountErrors++;
    // The message must not be empty, because a non-empty ErrorMessage is what marks the file as
    // failed for CountErrors.
    ErrorMessage = message.empty() ? "unknown error" : std::move(message);
    Complete();
}

void ResFile::Complete() {
    if (Loaded) throw std::logic_error("File already Loaded " + Id());
    request.reset();
    Loaded = true;
    Loading = false;
    // Called last, when the request is gone and both flags have their final values, so listeners
    // see a finished file.
    OnCompleteListeners(this);
}

// Leaves Attempt as it is, because TryReloadAfterError also calls this between tries; resetting it
// here would make the tries endless. Unload is the one that sets it back to 0.
void ResFile::StopLoading() {
    attemptTimer.Kill();
    request.reset();
    Loaded = Loading = taken = false;
    ResetError();
    lastProgress = 0;
}

void ResFile::ResetError() {
    if (!ErrorMessage.empty()) CountErrors--;
    ErrorMessage.clear();
}

void ResFile::Unload() {
    Attempt = 0;
    StopLoading();
}

float ResFile::GetProgress() {
    if (LoadedSuccess()) return 1;
    // Without a request the last known value is given: 0 while waiting for the next try, or where
    // the download stood when it finally failed.
    if (request) lastProgress = std::clamp(request->GetProgress(), 0.f, 1.f);
    return lastProgress;
}

void ResFile::TakeNow() {
    if (taken || LoadedSuccess()) return;
    const bool shipped = !IsExtendedOrOnServer();
    if (!shipped && !Res::Cache->IsCached(*this)) return;
    // Set before reading, so a missing or broken file is tried and logged once, not at every call,
    // until StopLoading clears it. Loaded stays untouched, so a regular Load is still possible
    // afterwards.
    taken = true;
    auto data =
        shipped ? Engine::Files::ReadShipped(Res::Settings->ResourcesPath + Path()) : Res::Cache->Read(Id(), Version);
    if (!data) return Engine::Log::Error("{0}: there is no file {1}", Id(), Path());
    try {
        Unpack(*data);
    } catch (const std::exception& e) {
        Engine::Log::Error("{0}: {1}", Id(), e.what());
    }
}

void ResFileText::Arrive(std::string data) {
    try {
        // A reader gets the text instead of Res::TextFiles, which then doesn't store it.
        if (ContentReaderFunc) ContentReaderFunc(data);
        else Unpack(data);
    } catch (const std::exception& e) {
        Engine::Log::Error("{0}: {1}", Id(), e.what());
        // Unlike the base class, text that can't be read fails at once, with no further tries.
        return CompleteWithError(e.what());
    }
    Complete();
}
void ResFileText::Unpack(std::string_view data) { Res::TextFiles->Add(Id(), std::string(data)); }

void ResFileTexture::Init(ResAsset& asset, const Json& node) {
    ResFile::Init(asset, node);
    PivotX = node["Pivot"]["x"].Float();
    PivotY = node["Pivot"]["y"].Float();
}
void ResFileTexture::Unpack(std::string_view data) {
    // Add reports a bad picture by false; the throw lets Arrive treat it as a failed try.
    if (!Res::Sprites->Add(Id(), data, PivotX, PivotY)) throw std::runtime_error("Cant read image from file: " + Url);
}

}  // namespace Games
