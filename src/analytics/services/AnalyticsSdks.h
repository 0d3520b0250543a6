#pragma once
#include "analytics/services/StatParams.h"
#include "engine/Call.h"
#include <string_view>

namespace Games {

// What the game asks of the outside services. The local ones only write down what they are told; a phone's build puts
// the services' own kits here.

/// One report to DevToDev. `Name` is the event's or the level's, where there is one.
struct DevToDevCall {
    enum class Kind {
        SendBufferedEvents,
        CustomEvent,
        RealCurrencyPayment,
        VirtualCurrencyPayment,
        CurrencyAccrual,
        LevelUp,
        Tutorial,
        StartProgressionEvent,
        FinishProgressionEvent,
    };
    Kind Type;
    std::string Name;
    StatParams Values;
};

class DevToDevSdk {
public:
    virtual ~DevToDevSdk() = default;
    /// `onReady` may come from any thread, but not after the kit is destroyed.
    virtual void Init(std::string_view key, bool logsAll, Engine::Call<void()> onReady) = 0;
    virtual void Do(const DevToDevCall& call) = 0;
    // The player's card works without Init.
    virtual void SetCard(std::string_view key, const Engine::Json& value) = 0;
    virtual void IncrementCard(std::string_view key, int by) = 0;
};

class FirebaseSdk {
public:
    virtual ~FirebaseSdk() = default;
    virtual void SetCollectionEnabled(bool on) = 0;
    virtual void SetUserId(std::string_view id) = 0;
    virtual void LogEvent(std::string_view name, const StatParams& values = {}) = 0;
    /// Gives "Available" or what is wrong, and the ids of app and project. May answer from another thread.
    virtual void CheckDependencies(
        Engine::Call<void(std::string_view status, std::string_view appId, std::string_view projectId)> onChecked) = 0;
    /// Goes with every crash report.
    virtual void SetCrashMetadata(std::string_view key, std::string_view value) = 0;
};

/// Hears of the attribution service.
class AppsFlyerListener {
public:
    virtual ~AppsFlyerListener() = default;
    virtual void OnConversionData(const Engine::Json& data) = 0;
    virtual void OnAnswer(std::string_view call, std::string_view message) = 0;
};

class AppsFlyerSdk {
public:
    virtual ~AppsFlyerSdk() = default;
    virtual void SetDebug(bool on) = 0;
    /// The listener may be none, and outlives the kit.
    virtual void Init(std::string_view key, std::string_view package, AppsFlyerListener* listener) = 0;
    virtual void Start() = 0;
    virtual void SendEvent(std::string_view name, const StatParams& texts) = 0;
};

}  // namespace Games
