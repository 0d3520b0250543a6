#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <string_view>

namespace Games {

/// Photo albums. What is saved of them is kept as it is.
class AlbumsManager {
public:
    Engine::Event<> OnChangeListeners;

    void ReadSettings(std::string_view json) {}
    void ChooseSettings() {}
    void ReadStates(const Engine::Json& data) { states = data; }
    Engine::Json GetStates() const
    {
        if (states.IsObject()) return states;
        return Engine::Json::Object().Set("album_id", 0).Set("photos", Engine::Json::Object());
    }

private:
    Engine::Json states;
};

}  // namespace Games
