/*
 * Stands in for the three kits by turning each call into one ServicesJournal line, with the
 * service's name first. Nothing is sent anywhere, and no state is kept between calls. Where a kit
 * would answer later, the answer comes here before the call returns; the attribution listener is
 * never called.
 */
#include "analytics/services/LocalSdks.h"
#include "analytics/services/ServicesJournal.h"
#include "engine/Enum.h"

namespace Games {

static constexpr std::string_view DevToDev = "DevToDev", Firebase = "Firebase", AppsFlyer = "AppsFlyer";

// The key is left unnamed and out of the journal. onReady runs inside Init, so whatever it uses
// must be set up before the call.
void LocalDevToDevSdk::Init(std::string_view, bool logsAll, Engine::Call<void()> onReady) {
    ServicesJournal::Write(DevToDev, "Init", {}, {{"logLevel", logsAll ? "Debug" : "Error"}, {"tracking", "Enable"}});
    onReady();
}
void LocalDevToDevSdk::Do(const DevToDevCall& call) {
    // The enumerator's own name becomes "call", as in "CustomEvent": renaming a Kind changes the
    // journal and what reads it.
    ServicesJournal::Write(DevToDev, Engine::EnumName(call.Type), call.Name, call.Values);
}
void LocalDevToDevSdk::SetCard(std::string_view key, const Engine::Json& value) {
    ServicesJournal::Write(DevToDev, "SetCard", {}, {{key, value}});
}
void LocalDevToDevSdk::IncrementCard(std::string_view key, int by) {
    ServicesJournal::Write(DevToDev, "IncrementCard", {}, {{key, by}});
}

void LocalFirebaseSdk::SetCollectionEnabled(bool on) {
    ServicesJournal::Write(Firebase, "SetCollectionEnabled", {}, {{"on", on}});
}
void LocalFirebaseSdk::SetUserId(std::string_view id) {
    ServicesJournal::Write(Firebase, "SetUserId", {}, {{"id", id}});
}
void LocalFirebaseSdk::LogEvent(std::string_view name, const StatParams& values) {
    ServicesJournal::Write(Firebase, "LogEvent", name, values);
}
// Reports success every time, before returning, so the caller's failure branch doesn't run with
// this kit.
void LocalFirebaseSdk::CheckDependencies(
    Engine::Call<void(std::string_view, std::string_view, std::string_view)> onChecked) {
    ServicesJournal::Write(Firebase, "CheckDependencies");
    onChecked("Available", "local", "local");
}
void LocalFirebaseSdk::SetCrashMetadata(std::string_view key, std::string_view value) {
    ServicesJournal::Write(Firebase, "SetCrashMetadata", {}, {{key, value}});
}

void LocalAppsFlyerSdk::SetDebug(bool on) { ServicesJournal::Write(AppsFlyer, "SetDebug", {}, {{"on", on}}); }
// Of the listener only its presence is noted, as "conversionData"; the key is dropped here too.
void LocalAppsFlyerSdk::Init(std::string_view, std::string_view package, AppsFlyerListener* listener) {
    ServicesJournal::Write(AppsFlyer, "Init", {}, {{"package", package}, {"conversionData", listener != nullptr}});
}
void LocalAppsFlyerSdk::Start() { ServicesJournal::Write(AppsFlyer, "Start"); }
void LocalAppsFlyerSdk::SendEvent(std::string_view name, const StatParams& texts) {
    ServicesJournal::Write(AppsFlyer, "SendEvent", name, texts);
}

}  // namespace Games
