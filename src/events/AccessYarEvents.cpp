#include "core/Game.h"
#include "core/access/AccessShapes.h"
#include "events/YarEventsManager.h"
#include "foundation/utils/EnumUtils.h"

namespace Games {

using Engine::Json, Engine::Log;
using T = AccessType;

/// Of a whole type, or of one event: "PickingRubies.3".
class AccessYarEventActive : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    YarEventSharedId sid;
    bool useSid = false;
    YarEventType eventType = YarEventType::None;
};
using AccessYarEventNotActive = AccessNegated<AccessYarEventActive>;

/// Time since an event began or ended; an event that never ran allows.
template <AccessType Type> class AccessYarEventDelay : public AccessMinMaxLong {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;
    std::int64_t GetCurrentValue() const override { return current; }

private:
    YarEventSharedId sid;
    mutable std::int64_t current = 0;
};
using AccessYarEventDelayBetweenStart = AccessYarEventDelay<AccessType::YarEventDelayBetweenStart>;
using AccessYarEventDelayBetweenEnd = AccessYarEventDelay<AccessType::YarEventDelayBetweenEnd>;

bool AccessYarEventActive::TryInit(const Json& json) {
    std::string value = Read(json, "Value");
    if (value.empty()) {
        Log::Error("AccessYarEventActive cant parse value: {0}", Read(json, "Id"));
        return false;
    }
    useSid = YarEventSharedId::CanParse(value);
    try {
        if (useSid) sid = YarEventSharedId::Parse(value);
        else eventType = EnumUtils::ToEnum<YarEventType>(value);
    } catch (const std::exception& e) {
        Log::Error("{0}", e.what());
        return false;
    }
    return true;
}
bool AccessYarEventActive::IsEnabled() const {
    return useSid ? Game::YarEvents->Access.IsActive(sid) : Game::YarEvents->Access.IsActive(eventType);
}

template <AccessType Type> bool AccessYarEventDelay<Type>::TryInit(const Json& json) {
    if (!AccessMinMaxLong::TryInit(json)) return false;
    std::string value = Read(json, "Value");
    if (value.empty()) {
        Log::Error("Access{0} cant parse value: {1}", Type, Read(json, "Id"));
        return false;
    }
    sid = YarEventSharedId::Parse(value);
    return true;
}
template <AccessType Type> bool AccessYarEventDelay<Type>::IsEnabled() const {
    const auto& events = Game::YarEvents->Access;
    bool ran = Type == T::YarEventDelayBetweenStart ? events.GetDelayBetweenStart(sid, current)
                                                    : events.GetDelayBetweenEnd(sid, current);
    return !ran || AccessMinMaxLong::IsEnabled();
}

static const AccessKinds kinds{
    {T::YarEventActive, New<AccessYarEventActive>},
    {T::YarEventNotActive, New<AccessYarEventNotActive>},
    {T::YarEventDelayBetweenStart, New<AccessYarEventDelayBetweenStart>},
    {T::YarEventDelayBetweenEnd, New<AccessYarEventDelayBetweenEnd>},
};

}  // namespace Games
