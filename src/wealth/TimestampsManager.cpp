#include "wealth/TimestampsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"

namespace Games {

bool TimestampsManager::HasCooldown(int id, float duration) const {
    auto found = times.find(id);
    std::int64_t time = found == times.end() ? 0 : found->second, now = Game::ServerTime->Now();
    return time <= now && now <= time + std::int64_t(duration);
}

void TimestampsManager::Set(int id, std::int64_t time) {
    times[id] = time;
    OnChangeListeners();
}

void TimestampsManager::Set(int id) { Set(id, Game::ServerTime->Now()); }

void TimestampsManager::Remove(int id) {
    if (times.erase(id)) OnChangeListeners();
}

void TimestampsManager::Clear() {
    times.clear();
    OnChangeListeners();
}

void TimestampsManager::ReadStates(const Engine::Json& data) {
    times.clear();
    for (const auto& [id, value] : data.Entries()) {
        const int number = std::stoi(id);
        if (const std::int64_t time = ServerTime::Read(data, id)) times[number] = time;
    }
}

Engine::Json TimestampsManager::GetStates() const {
    Engine::Json states = Engine::Json::Object();
    for (auto [id, time] : times) states.Set(std::to_string(id), time);
    return states;
}

}  // namespace Games
