#pragma once
#include "events/YarEvent.h"

namespace Games {

/// Makes events with their settings and saved states. Each kind adds itself in its own source file:
///     static YarEventsFactory::Kind<PickingRubies, PickingRubiesSettings, PickingRubiesStates>
///     kind(YarEventType::PickingRubies);
class YarEventsFactory {
public:
    struct Maker {
        std::unique_ptr<YarEventSettings> (*settings)(const Engine::Json&);
        std::unique_ptr<YarEventStates> (*states)(YarEventSharedId, const Engine::Json&);
        std::unique_ptr<YarEvent> (*event)(YarEventSharedId, const YarEventSettings&, YarEventStates&);
    };
    /// None, with a line in the log, for a type that nobody makes.
    static std::unique_ptr<YarEvent> Create(
        YarEventSharedId sid, const YarEventSettings& settings, YarEventStates& states);
    static std::unique_ptr<YarEventSettings> CreateSettings(YarEventType type, const Engine::Json& json);
    static std::unique_ptr<YarEventStates> CreateStates(YarEventSharedId sid, const Engine::Json& record);

    template <class Event, class Settings, class States> struct Kind {
        explicit Kind(YarEventType type) {
            Add(type,
                {[](const Engine::Json& json) -> std::unique_ptr<YarEventSettings> {
                     return std::make_unique<Settings>(json);
                 },
                    [](YarEventSharedId sid, const Engine::Json& record) -> std::unique_ptr<YarEventStates> {
                        return std::make_unique<States>(sid, record);
                    },
                    [](YarEventSharedId sid, const YarEventSettings& settings,
                        YarEventStates& states) -> std::unique_ptr<YarEvent> {
                        return std::make_unique<Event>(
                            sid, static_cast<const Settings&>(settings), static_cast<States&>(states));
                    }});
        }
    };

private:
    static void Add(YarEventType type, Maker maker);
};

}  // namespace Games
