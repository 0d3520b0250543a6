#pragma once
#include "engine/Json.h"

namespace Games {

/// What is saved of the events: kept as it is until there are any.
class YarEventsManagerStates {
public:
    Engine::Json GetStates() const { return states; }
    /// Gets the whole save.
    void ReadStates(const Engine::Json& save) { states = save["yar_events"].IsObject() ? save["yar_events"] : Empty(); }
    void Clear() { states = Empty(); }

private:
    static Engine::Json Empty() { return Engine::Json::Object().Set("events", Engine::Json::Object()).Set("x2", Engine::Json::Object()); }
    Engine::Json states = Empty();
};

}  // namespace Games
