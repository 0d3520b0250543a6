/*
 * Local versions of the three service kits, which need no network and no setup. The statistics
 * classes make them in their constructors and hold them by the abstract interface, so another kit
 * can take their place.
 */
#pragma once
#include "analytics/services/AnalyticsSdks.h"

namespace Games {

// Do, SetCard and IncrementCard work before Init as well, since there is no state to prepare.
class LocalDevToDevSdk : public DevToDevSdk {
public:
    void Init(std::string_view key, bool logsAll, Engine::Call<void()> onReady) override;
    void Do(const DevToDevCall& call) override;
    void SetCard(std::string_view key, const Engine::Json& value) override;
    void IncrementCard(std::string_view key, int by) override;
};

// Records the collection switch without obeying it: events are still written after it is turned
// off.
class LocalFirebaseSdk : public FirebaseSdk {
public:
    void SetCollectionEnabled(bool on) override;
    void SetUserId(std::string_view id) override;
    void LogEvent(std::string_view name, const StatParams& values) override;
    void CheckDependencies(Engine::Call<void(std::string_view, std::string_view, std::string_view)> onChecked) override;
    void SetCrashMetadata(std::string_view key, std::string_view value) override;
};

class LocalAppsFlyerSdk : public AppsFlyerSdk {
public:
    void SetDebug(bool on) override;
    void Init(std::string_view key, std::string_view package, AppsFlyerListener* listener) override;
    void Start() override;
    void SendEvent(std::string_view name, const StatParams& texts) override;
};

}  // namespace Games
