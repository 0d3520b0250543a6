#pragma once
#include "engine/Async.h"
#include "events/YarEvent.h"
#include <map>
#include <string_view>

namespace Games {

class ResLoader;

/// The settings of all events by their ids.
class YarEventsManagerSettings {
public:
    static constexpr std::string_view SalesStartersFile = "sales_starters_settings",
                                      MiniEventsStartersFile = "mini_events_starters_settings",
                                      PickingRubiesFile = "picking_rubies_settings",
                                      SaleRainbowPassFile = "sale_rainbow_pass_settings";
    /// Files of new kinds of events are added here.
    static constexpr std::string_view StartersFiles[]{SalesStartersFile, MiniEventsStartersFile},
        EventsFiles[]{PickingRubiesFile, SaleRainbowPassFile};

    void FillSettingsLoader(ResLoader& loader);
    /// Reads one file of events. A faulty entry is logged and left out; a later one replaces an earlier one of its id.
    void ReadEventSettings(const std::string& json);
    /// Every file has been read, or there is none: events that waited for their settings go on.
    void SetLoaded() { loadCompleteTask.Set(); }
    bool Loaded() const { return loadCompleteTask.IsOver(); }

    const YarEventSettings* Find(YarEventSharedId sid) const;
    /// Waits until all are loaded; none when there are no such settings.
    Engine::Async<const YarEventSettings*> GetSettings(YarEventSharedId sid);
    const std::map<YarEventSharedId, std::unique_ptr<YarEventSettings>>& GetSettings() const { return dict; }

private:
    std::map<YarEventSharedId, std::unique_ptr<YarEventSettings>> dict;
    Engine::Source<> loadCompleteTask;
};

}  // namespace Games
